import { Component, DestroyRef, ElementRef, inject, signal, viewChild } from '@angular/core';
import { bd09ToGcj02 } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { locator } from '@native/location';
import { type MapPoint, type MapView, type WebMap, webMap } from '@native/map';
import { done } from '@native/plugin';
import { AmapLocationService, type PickedLocation } from '@ui/holders/amap-location.service';
import { command } from '@ui/flow/command';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { firstValueFrom, Subject } from 'rxjs';

const DEFAULT_CENTRE = { longitude: 116.331398, latitude: 39.897445 };
const ZOOM = 16;
const SET_UP_AFTER_MS = 500;

/** Asks for the position in the map's own coordinates. */
const MAP_TYPE = 2;

/** Lets the operator point at a place on a map that begins where the phone is. */
@Component({
  selector: 'app-location',
  imports: [IonContent, NavHeaderComponent],
  templateUrl: './location.page.html',
  styleUrl: './location.page.css',
})
export class LocationPage {
  private readonly toast = inject(ToastService);
  private readonly leave = leaveWith(inject(AmapLocationService).enter());
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  protected readonly nav = inject(NavController);

  /** Indoors a phone looks for its position for up to half a minute, and the map begins there. */
  protected readonly looking = signal(true);
  protected readonly picked = signal<PickedLocation | undefined>(undefined);
  private service?: WebMap;
  private map?: MapView;
  private left = false;
  /** The newest lookup. An older one that answers late would put the store where the marker was before. */
  private lookup = 0;
  /** The marker stands where no lookup has answered yet. */
  private moving = false;
  private readonly found = new Subject<PickedLocation>();

  protected readonly confirm = command(async (_, given) => {
    const picked = this.moving ? await given(firstValueFrom(this.found)) : this.picked();
    if (!picked) return '请先选取定定位';
    void this.leave(picked);
    return undefined;
  });

  constructor() {
    const timer = setTimeout(() => this.setUp(), SET_UP_AFTER_MS);
    inject(DestroyRef).onDestroy(() => {
      this.left = true;
      clearTimeout(timer);
      this.map?.destroy();
    });
  }

  private async setUp() {
    try {
      const { result } = await done(
        locator.getCurrentLocation({
          altitude: false,
          isHighAccuracy: false,
          isOnlyLocation: true,
          mapType: MAP_TYPE,
        }),
      );
      this.service = await webMap();
      if (this.left) return;

      this.looking.set(false);
      const { longitude, latitude } = result?.longitude ? result : DEFAULT_CENTRE;
      const start = rounded({ lng: longitude, lat: latitude });
      this.map = this.service.open(this.area().nativeElement, {
        centre: start,
        zoom: ZOOM,
        dragging: () => this.mark(this.map!.centre()),
        dragEnd: () => this.take(this.map!.centre()),
        tap: point => this.take(point),
      });
      await this.take(start, '地址解析失败');
    } catch {
      this.looking.set(false);
      if (!this.left) this.toast.showToast('定位失败，请重试');
    }
  }

  private mark(point: MapPoint) {
    this.moving = true;
    this.lookup++;
    this.map?.mark(rounded(point));
  }

  /** Marks a point, and picks it once its address is known or known to be missing. */
  private async take(point: MapPoint, unknown?: string) {
    this.mark(point);
    const mine = this.lookup;
    const nothing = { address: undefined };
    const { address } = await this.service!.lookUp(rounded(point)).catch(() => nothing);
    if (mine !== this.lookup || this.left) return;

    this.moving = false;
    const picked = { ...asGcj02(point), address: address || unknown };
    this.picked.set(picked);
    this.found.next(picked);
  }
}

const rounded = ({ lng, lat }: MapPoint): MapPoint => ({
  lng: Number(lng.toFixed(5)),
  lat: Number(lat.toFixed(5)),
});

function asGcj02(point: MapPoint) {
  const { lng, lat } = rounded(point);
  const converted = bd09ToGcj02(lng, lat);
  return { lng: converted.lng.toFixed(5), lat: converted.lat.toFixed(5) };
}
