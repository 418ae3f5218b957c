import { settings } from '@settings';

/** A point in degrees of BD-09, the coordinates of the web map. */
export interface MapPoint {
  lng: number;
  lat: number;
}

export interface MapOptions {
  centre: MapPoint;
  zoom: number;
  /** Again and again while a finger moves the map. */
  dragging: () => void;
  dragEnd: () => void;
  tap: (point: MapPoint) => void;
}

export interface MapView {
  centre(): MapPoint;
  /** Puts the map's one marker here. */
  mark(point: MapPoint): void;
  destroy(): void;
}

/** What the app needs of a web map service. */
export interface WebMap {
  /** Draws a map into an element; it can be dragged, tapped, and zoomed with the scroll wheel. */
  open(area: HTMLElement, options: MapOptions): MapView;
  /** The address of a point. */
  lookUp(point: MapPoint): Promise<{ address?: string }>;
}

declare global {
  interface Window {
    /** The script of the settings puts the service here. */
    webMap?: WebMap;
  }
}

let loading: Promise<WebMap> | undefined;

/** The map service, loaded when it is first needed. Without a key a plain map plays it. */
export function webMap(): Promise<WebMap> {
  loading ??= settings.mapKey ? loadScript() : import('./stand-ins/map').then(it => it.webMap);
  loading.catch(() => (loading = undefined));
  return loading;
}

function loadScript() {
  return new Promise<WebMap>((resolve, reject) => {
    const script = document.createElement('script');
    script.src = settings.mapScript.replace('{key}', encodeURIComponent(settings.mapKey));
    script.onload = () =>
      window.webMap ? resolve(window.webMap) : reject(new Error('The map script brought no map'));
    script.onerror = () => reject(new Error('The map script did not load'));
    document.head.append(script);
  });
}

const EARTH_RADIUS_KM = 6371;

/** The length of the line between two points, each a longitude and a latitude, in kilometres. */
export function polylineDistanceKm([lng1, lat1]: [number, number], [lng2, lat2]: [number, number]) {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const chord = half(lat1, lat2) + Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * half(lng1, lng2);
  return 2 * EARTH_RADIUS_KM * Math.asin(Math.min(1, Math.sqrt(chord)));
}
