import type { Region, RegionService } from '@api/region.service';
import type { Reply } from '@core/request.service';
import { firstValueFrom } from 'rxjs';

/** The platform's default place: its lists come along with the provinces. */
const DEFAULT_PROVINCE = '340000';
const DEFAULT_CITY = '340800';

/** What stands on the wheel: each list belongs to what is chosen in the one before it. */
export interface RegionLists {
  lists: [provinces: Region[], cities: Region[], districts: Region[]];
  /** Code chosen in each list; empty in a city without districts. */
  chosen: string[];
}

/** Loads the lists of one opening of the wheel, each once. A list that does not come is a failure. */
export class RegionSource {
  private readonly known = new Map<string, Promise<Region[]>>();

  constructor(private readonly regions: RegionService) {}

  /** The provinces with the first one chosen, its first city and that city's first district. */
  async start(): Promise<RegionLists> {
    const [provinces] = await Promise.all([
      listOf(this.regions.getProvinces()),
      this.citiesOf(DEFAULT_PROVINCE),
      this.districtsOf(DEFAULT_CITY),
    ]);
    return this.follow({ lists: [provinces, [], []], chosen: [] }, [provinces[0].code, '', '']);
  }

  /** The lists for a new choice. A new province starts at its first city, a new city at its first district. */
  async follow(now: RegionLists, [province, city, district]: string[]): Promise<RegionLists> {
    const cities = await this.citiesOf(province);
    const chosenCity = province === now.chosen[0] ? city : cities[0].code;
    const districts = await this.districtsOf(chosenCity);
    const chosenDistrict = chosenCity === now.chosen[1] ? district : (districts[0]?.code ?? '');
    return { lists: [now.lists[0], cities, districts], chosen: [province, chosenCity, chosenDistrict] };
  }

  private citiesOf(province: string) {
    return this.once(province, () => listOf(this.regions.getCities(province)));
  }

  private districtsOf(city: string) {
    return this.once(city, () => listOf(this.regions.getDistricts(city), true));
  }

  private once(code: string, load: () => Promise<Region[]>) {
    const list = this.known.get(code) ?? load();
    this.known.set(code, list);
    list.catch(() => this.known.delete(code));
    return list;
  }
}

async function listOf(reply: Reply<Region[]>, mayBeEmpty = false) {
  const { code, data = [] } = await firstValueFrom(reply);
  if (code !== 0 || (!data.length && !mayBeEmpty)) throw new Error('No list of regions');
  // The platform writes codes as text or as number, and a wheel gives texts.
  return data.map(region => ({ ...region, code: String(region.code) }));
}
