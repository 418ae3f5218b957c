import { computed, inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Region, RegionService } from '@api/region.service';
import { WheelService } from '../wheel/wheel.service';
import { RegionSource } from './region-lists';

/** Province, city and district; a few cities have no districts. */
export type Place = [province: Region, city: Region, district?: Region];

/** Lets the operator choose a province, a city and a district on the wheel. */
@Injectable({ providedIn: 'root' })
export class CityPickerService {
  private readonly regions = inject(RegionService);
  private readonly wheels = inject(WheelService);
  private readonly router = inject(Router);

  /** Gives the place to the one who asked; undefined when the operator chose none or the lists did not come. */
  async citySelect(): Promise<Place | undefined> {
    const { url } = this.router;
    const source = new RegionSource(this.regions);
    const start = await source.start().catch(() => undefined);
    // The wheel comes over no page that did not ask for it.
    if (!start || this.router.url !== url) return undefined;

    const place = signal(start);
    const columns = computed(() => {
      const { lists, chosen } = place();
      return lists.map((list, level) => ({
        options: list.map(({ code, name }) => ({ value: code, text: name })),
        value: chosen[level],
      }));
    });
    let newest = 0;
    const turned = async (codes: string[]) => {
      const mine = ++newest;
      // A list that does not come takes the wheel back to where it was.
      const next = await source.follow(place(), codes).catch(() => ({ ...place() }));
      if (mine === newest) place.set(next);
    };
    /** Only what the operator has seen under the line may be chosen, and only with its own lists beside it. */
    const accept = async (codes: string[]) => {
      await turned(codes);
      return codes.join() === place().chosen.join();
    };

    const end = await this.wheels.open({ columns, turned, accept });
    if (end.role !== 'confirm') return undefined;
    const { lists, chosen } = place();
    return lists.map((list, level) => list.find(({ code }) => code === chosen[level])) as Place;
  }
}
