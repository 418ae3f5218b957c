/*
 * Plays the phone's positioning by asking the operator for a place: one of the offered stores or a
 * typed pair of numbers. The request's options have no influence. `PLACES` also serves the
 * simulated map, which labels these points and names addresses after them.
 */
import type { LocationPlugin } from '../location';
import { played } from './phone';
import { ask, button, choice, make } from './sheet';

/** In the coordinates of the web map. Those offered are where the demo stores stand. */
interface Place {
  name: string;
  longitude: number;
  latitude: number;
}

export const PLACES: Place[] = [
  { name: '安庆', longitude: 117.04886, latitude: 30.61289 },
  { name: '杭州', longitude: 120.13534, latitude: 30.28263 },
  { name: '合肥', longitude: 117.23354, latitude: 31.85148 },
];

export const locator = played<LocationPlugin>('ZelmorLocationPlugin', {
  async getCurrentLocation() {
    const place = await askForPlace();
    if (!place) return { errorCode: '1', errorMessage: '定位失败' };
    return { errorCode: '0', result: { longitude: place.longitude, latitude: place.latitude } };
  },
});

function askForPlace(): Promise<Place | undefined> {
  return ask('我现在在哪里', answer => {
    const offered = PLACES.map(place =>
      choice(place.name, `${place.longitude}, ${place.latitude}`, () => answer(place)),
    );
    const field = make('input', { placeholder: '经度, 纬度' });
    const problem = make('p', { className: 'alarm' });
    const confirm = button('确定', 'btn', () => {
      // Longitude comes first. Both kinds of comma and spaces separate, empty pieces are dropped,
      // and anything after the second number is ignored.
      const [longitude, latitude] = field.value
        .split(/[,，\s]+/)
        .filter(Boolean)
        .map(Number);
      // A missing or unreadable number becomes NaN, which fails both comparisons and so brings up
      // the hint. A swapped pair such as "30.6, 117" fails too, since 117 exceeds 90.
      if (Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90) answer({ name: '', longitude, latitude });
      else problem.textContent = '请输入经度和纬度，例如 117.04886, 30.61289';
    });
    const label = make('label', { className: 'field' }, make('span', {}, '其他位置'), field);
    return { body: [...offered, label, problem], actions: [confirm] };
  });
}
