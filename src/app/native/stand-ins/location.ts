import type { LocationPlugin } from '../location';
import { played } from './phone';
import { askSandbox } from './sandbox';
import { ask, button, choice, make } from './sheet';

/** In the coordinates of the web map. */
interface Place {
  name: string;
  longitude: number;
  latitude: number;
}

const CITIES: Place[] = [
  { name: '北京 天安门', longitude: 116.40387, latitude: 39.91495 },
  { name: '上海 人民广场', longitude: 121.48054, latitude: 31.23593 },
  { name: '广州 天河', longitude: 113.3682, latitude: 23.13072 },
];

export const locator = played<LocationPlugin>('ZelmorLocationPlugin', {
  async getCurrentLocation() {
    const places = (await askSandbox<Place[]>('places')) ?? CITIES;
    const place = await askForPlace(places);
    if (!place) return { errorCode: '1', errorMessage: '定位失败' };
    return { errorCode: '0', result: { longitude: place.longitude, latitude: place.latitude } };
  },
});

function askForPlace(places: Place[]): Promise<Place | undefined> {
  return ask('我现在在哪里', answer => {
    const offered = places.map(place =>
      choice(place.name, `${place.longitude}, ${place.latitude}`, () => answer(place)),
    );
    const field = make('input', { placeholder: '经度, 纬度' });
    const problem = make('p', { className: 'alarm' });
    const confirm = button('确定', 'btn', () => {
      const [longitude, latitude] = field.value
        .split(/[,，\s]+/)
        .filter(Boolean)
        .map(Number);
      if (Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90) answer({ name: '', longitude, latitude });
      else problem.textContent = '请输入经度和纬度，例如 116.40387, 39.91495';
    });
    const label = make('label', { className: 'field' }, make('span', {}, '其他位置'), field);
    return { body: [...offered, label, problem], actions: [confirm] };
  });
}
