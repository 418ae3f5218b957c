/*
 * Draws a movable map without any map service and makes up addresses for its points. All drawing
 * starts from `middle` and `zoom`: a drag or the wheel changes one of them, and `draw` then places
 * the roads, names and pin anew. A press that hardly moves ends as a tap, any other as a drag.
 */
import type { MapPoint, MapView, WebMap } from '../map';
import { PLACES } from './location';
import { played } from './phone';
import { make } from './sheet';

const ROADS = `
  linear-gradient(90deg, #fff 14px, transparent 14px),
  linear-gradient(#fff 10px, transparent 10px),
  linear-gradient(90deg, transparent 96px, #f8f9fb 96px, #f8f9fb 101px, transparent 101px),
  linear-gradient(transparent 70px, #f8f9fb 70px, #f8f9fb 75px, transparent 75px)`;
/**
 * The size of one tile of the road pattern, which the background repeats.
 */
const BLOCK = { width: 180, height: 140 };
const PIN = `<svg viewBox="0 0 32 42" width="32" height="42"><path fill="#ec1e1e" stroke="#fff" stroke-width="2"
  d="M16 1a15 15 0 0 0-15 15c0 11 15 25 15 25s15-14 15-25A15 15 0 0 0 16 1Z"/><circle cx="16" cy="16" r="6" fill="#fff"/></svg>`;
/** A finger that moved less has tapped. */
const TAP_PX = 8;

/** A plain map of white roads on which the stores' surroundings have their names. */
function open(
  area: HTMLElement,
  { centre, zoom, dragging, dragEnd, tap }: Parameters<WebMap['open']>[1],
): MapView {
  // Replaced, not changed in place: a drag keeps the old object as its starting point.
  let middle = { ...centre };
  let marked: MapPoint | undefined;
  const names = PLACES.map(({ name, longitude: lng, latitude: lat }) => {
    const element = make('span', {}, name);
    element.style.cssText = 'position: absolute; translate: -50% 4px; white-space: nowrap;';
    return { element, point: { lng, lat } };
  });
  const pin = make('div', { innerHTML: PIN, hidden: true });
  const ground = make('div', {}, ...names.map(name => name.element), pin);
  ground.style.cssText = `position: absolute; inset: 0; overflow: hidden; touch-action: none; user-select: none;
    background: ${ROADS}, #e4e8ef; color: #666a7e; font-size: 12px;`;
  pin.style.cssText = 'position: absolute; translate: -50% -100%; line-height: 0;';

  /** Pixels in a degree. Northern degrees of longitude are shorter. */
  const scale = () => {
    // The world is 256 pixels wide at zoom 0 and doubles with each step. Zoom 16 gives about
    // 46,603 pixels per degree of longitude and, at latitude 31, about 54,369 per degree of
    // latitude.
    const lng = (256 * 2 ** zoom) / 360;
    return { lng, lat: lng / Math.cos((middle.lat * Math.PI) / 180) };
  };
  const place = (element: HTMLElement, { lng, lat }: MapPoint) => {
    const x = (lng - middle.lng) * scale().lng + ground.clientWidth / 2;
    // Latitude grows upwards but pixels count downwards, hence the reversed difference.
    const y = (middle.lat - lat) * scale().lat + ground.clientHeight / 2;
    element.style.left = `${x}px`;
    element.style.top = `${y}px`;
  };
  const draw = () => {
    const { width, height } = BLOCK;
    ground.style.backgroundSize = `${width}px ${height}px`;
    // The pattern repeats, so the remainder within one tile is enough to shift the roads along
    // with the names.
    ground.style.backgroundPosition = `${(-middle.lng * scale().lng) % width}px ${(middle.lat * scale().lat) % height}px`;
    if (marked) place(pin, marked);
    for (const { element, point } of names) place(element, point);
  };

  let from: { x: number; y: number; middle: MapPoint } | undefined;
  let moved = false;
  ground.onpointerdown = ({ clientX: x, clientY: y, pointerId }) => {
    ground.setPointerCapture(pointerId);
    from = { x, y, middle };
    moved = false;
  };
  ground.onpointermove = ({ clientX, clientY }) => {
    if (!from) return;
    const [x, y] = [clientX - from.x, clientY - from.y];
    // Stays true once set, so a finger that returns to its start still ends a drag and doesn't
    // tap.
    moved ||= Math.hypot(x, y) > TAP_PX;
    if (!moved) return;
    // Reckoned from where the drag began, not from the last move. A finger going right lowers the
    // longitude, so the ground follows it.
    middle = { lng: from.middle.lng - x / scale().lng, lat: from.middle.lat + y / scale().lat };
    draw();
    dragging();
  };
  ground.onpointerup = ({ clientX, clientY }) => {
    from = undefined;
    if (moved) return dragEnd();
    const { left, top, width, height } = ground.getBoundingClientRect();
    // The reverse of `place`: a tap in the centre of the area gives `middle` itself.
    tap({
      lng: middle.lng + (clientX - left - width / 2) / scale().lng,
      lat: middle.lat - (clientY - top - height / 2) / scale().lat,
    });
  };
  ground.onwheel = event => {
    event.preventDefault();
    // Each wheel event is half a step, whatever its size: scrolling up at 16 gives 16.5. The range
    // is 4 to 19.
    zoom = Math.min(19, Math.max(4, zoom - Math.sign(event.deltaY) / 2));
    draw();
  };

  area.append(ground);
  // Only after the append, as `draw` needs the size of the ground, which is 0 outside the page.
  draw();

  return {
    centre: () => middle,
    mark(point) {
      marked = point;
      pin.hidden = false;
      draw();
    },
    destroy: () => ground.remove(),
  };
}

/** A journey prepares lookups as `phone.answers('WebMap.lookUp', …)`; `{}` is a point without an address. */
const { lookUp } = played<Pick<WebMap, 'lookUp'>>('WebMap', {
  async lookUp({ lng, lat }) {
    const near = PLACES.find(place => Math.hypot(place.longitude - lng, place.latitude - lat) < 0.05);
    // The same point gets the same number, from 0 to 899. Longitude 120 and latitude 30 give
    // 1,500,000 and so 600; no place lies within 0.05 degrees, so the address is 示范路600号.
    const number = Math.round(Math.abs(lng + lat) * 1e4) % 900;
    return { address: `${near?.name ?? '示范'}路${number}号` };
  },
});

export const webMap: WebMap = { open, lookUp };
