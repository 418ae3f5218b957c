/*
 * Checks how `RegionSource` keeps province, city and district consistent, with a small tree of
 * codes in place of the real service. Each test builds a fresh source through `setUp`, so no
 * cached list passes from one test to the next; `broken` names the codes whose request fails, and
 * `asked` records the requests in order.
 */
import type { Region, RegionService } from '@api/region.service';
import { of, throwError } from 'rxjs';
import { RegionSource } from './region-lists';

const region = (code: string): Region => ({ id: Number(code), code: Number(code) as never, name: code });
/**
 * 340000 and 340800 need entries although no test starts there: `start` loads their lists along
 * with the provinces.
 */
const lists: Record<string, string[]> = {
  '': ['110000', '340000', '441900'],
  '110000': ['110100'],
  '110100': ['110101', '110102'],
  '340000': ['340100', '340800'],
  '340100': ['340102'],
  '340800': ['340802', '340803'],
  '441900': ['441901'],
  '441901': [],
};

describe('RegionSource', () => {
  const setUp = (broken: string[] = []) => {
    const asked: string[] = [];
    const answer = (code = '') => {
      // Noted before the outcome is chosen, so that failed requests count as well.
      asked.push(code);
      return broken.includes(code)
        ? throwError(() => new Error('offline'))
        : of({ code: 0, data: lists[code].map(region) });
    };
    const regions = {
      getProvinces: answer,
      getCities: answer,
      getDistricts: answer,
    } as unknown as RegionService;
    return { asked, source: new RegionSource(regions) };
  };

  it('starts with a place whose city and district belong together', async () => {
    const { source } = setUp();
    expect((await source.start()).chosen).toEqual(['110000', '110100', '110101']);
  });

  // Each case gives the codes as turned and the choice that must come out. In the first, the
  // province is no longer 110000, so the stale 110100 gives way to 340100, and 110101 to 340102.
  it.each([
    [
      'a new province starts at its first city',
      ['340000', '110100', '110101'],
      ['340000', '340100', '340102'],
    ],
    ['a turned district stays', ['110000', '110100', '110102'], ['110000', '110100', '110102']],
    ['a city may have no districts', ['441900', '110100', '110101'], ['441900', '441901', '']],
  ])('%s', async (_, turned, chosen) => {
    const { source } = setUp();
    expect((await source.follow(await source.start(), turned)).chosen).toEqual(chosen);
  });

  it('fails when a list does not come, and asks for it again next time', async () => {
    const { asked, source } = setUp(['340100']);
    const start = await source.start();
    const turned = ['340000', '', ''];
    await expect(source.follow(start, turned)).rejects.toThrow();
    await expect(source.follow(start, turned)).rejects.toThrow();
    // Two requests show that the rejected promise has left the cache; had it stayed, the second
    // `follow` would fail without asking and the count would be 1.
    expect(asked.filter(code => code === '340100')).toHaveLength(2);
  });
});
