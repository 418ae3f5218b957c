/*
 * Pins down the rules between the store form and the requests made from it: which problem is
 * reported first, what a create request holds, and that an unedited store survives the way through
 * formOf, settingsOf and updateRequest. The cases share a valid new form and a stored record, and
 * derive their variants by copying.
 */
import { NO_BUSINESS, type StoreDetail } from '@api/sales-points.records';
import {
  createRequest,
  formOf,
  wrongForm,
  NEW_STORE,
  newSettings,
  settingsOf,
  wrongSettings,
  type StoreForm,
  updateRequest,
} from './store-form';

/**
 * Valid as it stands, so each case breaks just what it tests. The coordinates are text with a
 * trailing zero, which has to reach the request unchanged.
 */
const form: StoreForm = {
  names: [{ buildingName: '1号楼', floor: '1' }],
  businessType: { ...NO_BUSINESS, washer: 1 },
  place: { address: '集贤北路', lng: '117.04230', lat: '30.60710' },
};
const named = (buildingName: string, floor: string) => ({ ...form, names: [{ buildingName, floor }] });

/**
 * The name has two hyphens, so splitting and joining it must not lose one. The washer has two
 * ranges and no days, the water one range with days of its own.
 */
const stored: StoreDetail = {
  name: 'A-B-3',
  address: '集贤北路',
  coordinate: [117.0423, 30.6071],
  businessType: { ...NO_BUSINESS, washer: 1, water: 1 },
  businessInfos: [
    {
      category: 'washer',
      mobile: '1',
      businessStartTime: '08:00,12:00',
      businessEndTime: '11:00,20:00',
      routerId: 7,
    },
    {
      category: 'water',
      mobile: '2',
      businessStartTime: '06:00',
      businessEndTime: '22:00',
      businessDay: '31',
    },
  ],
};

describe('the form of a store', () => {
  // The rows follow the order of the checks. A latitude of 0 counts as missing, and the length
  // limit includes its end: 10 + 6 characters are refused, 10 + 5 pass.
  it.each([
    ['what it runs', NEW_STORE, '请选择业务类型'],
    ['where it is', { ...form, place: { ...form.place, lat: 0 } }, '请输入经度和纬度'],
    ['a floor', named('1号楼', ''), '请输入楼名和楼层'],
    ['a shorter name', named('一二三四五六七八九十', '123456'), '名称 (楼名+楼层) 已超过最大输入字数15字'],
    ['nothing', named('一二三四五六七八九十', '12345'), ''],
  ])('asks for %s', (_, filled, problem) => {
    expect(wrongForm(filled, true)).toBe(problem);
  });

  // The washer comes first and has wrong hours, as 08:00 to 08:00 has no length, yet the missing
  // phone of the water is reported. Alone, the washer gets the message about its hours.
  it('asks for all phones before it looks at any hours', () => {
    const broken = {
      ...newSettings('washer'),
      mobile: '1',
      ranges: [{ start: '08:00', end: '08:00', days: 127 }],
    };
    const silent = newSettings('water');
    const washer = { name: '洗烘', settings: broken };
    expect(wrongSettings([washer, { name: '饮用水', settings: silent }])).toBe('请输入饮用水客服电话');
    expect(wrongSettings([washer])).toBe('洗烘开始时间不能大于结束时间');
  });

  it('creates one store for each name', () => {
    const names = ['1', '2'].map(floor => ({ buildingName: 'A座', floor }));
    const request = createRequest(
      { ...form, names },
      { ...newSettings('washer'), mobile: '400', routerId: 7 },
      5,
    );
    expect(request).toMatchObject({
      name: ['A座-1', 'A座-2'],
      serviceSubjectId: 5,
      coordinate: ['117.04230', '30.60710'],
      businessStartTime: '00:00',
      businessEndTime: '23:59',
      routerId: 7,
    });
    // Businesses that are not open are sent too, with their codes filled in from NO_BUSINESS.
    expect(Object.keys(request.businessType)).toHaveLength(6);

    // A router that was chosen before the washers were unticked can no longer be seen.
    const dry = { ...form, businessType: { water: 1 } as const };
    expect(createRequest(dry, { ...newSettings('washer'), routerId: 7 }, 5).routerId).toBe('');
  });

  it('gives back a store as it came, apart from what was changed', () => {
    const settings = settingsOf(stored.businessInfos);
    // More hours for the water add no days: only washers have days for each range.
    settings.water.ranges.push({ start: '23:00', end: '23:30', days: 127 });
    // The washer's missing days come back as 127 for each of its two ranges. The water keeps "31"
    // although it now has two ranges as well.
    expect(updateRequest(9, formOf(stored), settings)).toEqual({
      storeId: 9,
      name: 'A-B-3',
      address: '集贤北路',
      coordinate: [117.0423, 30.6071],
      businessType: stored.businessType,
      businessInfos: [
        { ...stored.businessInfos![0], businessDay: '127,127' },
        { ...stored.businessInfos![1], businessStartTime: '06:00,23:00', businessEndTime: '22:00,23:30' },
      ],
    });
  });
});
