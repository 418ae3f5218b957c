/*
 * Serves the requests by which an operator lists, creates, changes and deletes service subjects,
 * the stores under them and the rooms of those stores. The rows live in Places and are changed in
 * place, so later requests find the same objects. A refusal ends the handler at once, which is why
 * checks stand ahead of the writes they guard. Hours and coordinates are parsed and checked on
 * their way in. Deleting works from the bottom up: a subject must have no stores, a store no
 * devices, a room nothing bound to it.
 */
import type { Id } from '../../src/app/api/values';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import {
  type ApprovedStatus,
  type Business,
  BUSINESSES,
  CATEGORY_IDS,
  newBusiness,
  Places,
  type Room,
  type ServiceSubject,
  type Store,
  type StoreBusinessInfo,
} from './places';
import { refuse } from '../refuse';
import { areaOf } from './regions';
import { Routers } from './routers';
import { oneOf, pageOf, removeRow, sameId } from '../rows';
import type { World } from '../world';

/**
 * From "00:00" to "23:59", always with two digits for the hour: "9:30" and "24:00" fail. This
 * fixed width is what lets readHours compare times as plain text.
 */
const TIME = /^([01]\d|2[0-3]):[0-5]\d$/;

type Flags = Store['businessType'];
type SubjectForm = Pick<
  ServiceSubject,
  'name' | 'serviceAttrId' | 'address' | 'provinceId' | 'cityId' | 'districtId'
>;

/** A business's settings as they are sent: times and days joined by ",". */
interface SentInfo extends Partial<Omit<StoreBusinessInfo, Joined>>, Partial<Record<Joined, string | null>> {
  /**
   * The one field that must be sent, since the update picks the defaults of newBusiness by it.
   */
  category: Business;
}
/**
 * Arrays in a stored StoreBusinessInfo, but one string each in a request.
 */
type Joined = 'businessStartTime' | 'businessEndTime' | 'businessDay';

/** What an operator does with service subjects, stores and rooms themselves; the pickers' lists are in places.ts. */
export function stores(api: Api, world: World) {
  const places = world.the(Places);
  const routers = world.the(Routers);

  // Looks among the subjects of the operator's franchisee only; the id of another's is treated
  // like an unknown one.
  const subjectOf = (id: unknown, operator: Account) => {
    const own = places.subjects.filter(subject => subject.franchiseeId === operator.franchiseeId);
    return oneOf(own, 'serviceSubjectId', id, '学校/酒店/公寓');
  };
  const storeOf = (id: unknown) => oneOf(places.stores, 'storeId', id, '营业点');

  // Service subjects

  api.post<{ keyword: string; page: number; size: number; approvedStatus: number | ApprovedStatus }>(
    'commonality/serviceSubject/list',
    { needs: ['page', 'size'] },
    ({ keyword, page, size, approvedStatus }, { operator }) => {
      const wanted = searchFor(keyword);
      // A "store_" keyword keeps the subjects with at least one matching store, yet storeCount and
      // deviceCount still cover all stores of the group. A keyword without a prefix is held
      // against the subject's name here. An approvedStatus of -1 stands for any status.
      const found = places
        .groupsFor(operator)
        .filter(
          ({ subject, stores: own }) =>
            wanted.subject(subject) && (!wanted.byStore || own.some(wanted.store)),
        )
        .filter(({ subject }) => approvedStatus === -1 || subject.approvedStatus === approvedStatus);
      const serviceSubjects = pageOf(found, { page, size }).map(({ subject, stores: own }) => ({
        serviceSubjectId: subject.serviceSubjectId,
        name: subject.name,
        serviceAttrId: subject.serviceAttrId,
        approvedStatus: subject.approvedStatus,
        storeCount: own.length,
        deviceCount: sum(own.map(store => places.deviceCount(store))),
      }));
      return { serviceSubjects: serviceSubjects.length ? serviceSubjects : null };
    },
  );

  api.get(
    'commonality/serviceSubject/detail',
    { needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }, { operator }) => {
      const { franchiseeId: _, ...subject } = subjectOf(serviceSubjectId, operator);
      const own = places.stores.filter(store => store.serviceSubjectId === subject.serviceSubjectId);
      // Derived from what the stores offer, not from their devices: one store with either kind of
      // shower is enough.
      const hasShowers = own.some(({ businessType }) => businessType.showerPublic || businessType.showerRoom);
      return { ...subject, hasPasswordDevice: hasShowers };
    },
  );

  // districtId isn't among them. Without it areaOf finds no district name, and join turns that gap
  // into nothing, so the area ends with the city.
  const subjectForm = ['name', 'serviceAttrId', 'address', 'provinceId', 'cityId'] as const;

  // Thirty characters pass, thirty-one don't. A name must be unique within the franchisee only;
  // self is the subject being edited, which may keep its name.
  const checkSubject = ({ name }: SubjectForm, operator: Account, self?: ServiceSubject) => {
    if (name.length > 30) refuse('名称不能超过30个字');
    const others = places.subjects.filter(row => row.franchiseeId === operator.franchiseeId && row !== self);
    if (others.some(row => row.name === name)) refuse('该学校/酒店/公寓已存在');
  };

  api.post<SubjectForm>(
    'commonality/serviceSubject/create',
    { rights: 'serviceSubjectUpdate', needs: [...subjectForm] },
    (form, { operator }) => {
      checkSubject(form, operator);
      const serviceSubjectId = places.nextSubjectId();
      const { franchiseeId } = operator;
      // The fields after the spread win over any of the same name in the form. A new subject
      // starts at '01', and its name stays open to change until it reaches '02'.
      places.subjects.push({
        ...form,
        area: areaOf(form),
        serviceSubjectId,
        franchiseeId,
        approvedStatus: '01',
      });
    },
  );

  api.post<SubjectForm & { serviceSubjectId: Id }>(
    'commonality/serviceSubject/update',
    { rights: 'serviceSubjectUpdate', needs: ['serviceSubjectId', ...subjectForm] },
    ({ serviceSubjectId, ...form }, { operator }) => {
      const subject = subjectOf(serviceSubjectId, operator);
      checkSubject(form, operator, subject);
      // Only the name is frozen by then; address and area may still change.
      if (subject.approvedStatus === '02' && form.name !== subject.name) refuse('审核通过后名称不能修改');
      // The area is worked out again because the ids it is made from may have changed.
      Object.assign(subject, form, { area: areaOf(form) });
    },
  );

  api.get(
    'commonality/serviceSubject/delete',
    { rights: 'serviceSubjectUpdate', needs: ['serviceSubjectId'] },
    ({ serviceSubjectId }, { operator }) => {
      const subject = subjectOf(serviceSubjectId, operator);
      // Otherwise stores would be left pointing to a subject that is gone.
      if (places.stores.some(store => store.serviceSubjectId === subject.serviceSubjectId)) {
        refuse('请先删除该学校/酒店/公寓下的营业点');
      }
      removeRow(places.subjects, subject);
    },
  );

  // Stores

  api.post<{ keyword: string; serviceSubjectId: Id }>(
    'commonality/store/list',
    { needs: ['serviceSubjectId'] },
    ({ keyword, serviceSubjectId }, { operator }) => {
      const subject = subjectOf(serviceSubjectId, operator);
      // The keyword narrows the stores inside each group, then the group is found by object
      // identity. If there is no such group, the answer is an empty list.
      const own = places.groupsFor(operator, searchFor(keyword).store);
      const listed = own.find(group => group.subject === subject)?.stores ?? [];
      return {
        stores: listed.map(store => ({
          storeId: store.storeId,
          name: store.name,
          approvedStatus: store.approvedStatus,
          businessType: store.businessType,
          businessDeviceCount: countsOf(store),
          deviceCount: places.deviceCount(store),
          roomCount: places.rooms.filter(room => room.storeId === store.storeId).length,
        })),
      };
    },
  );

  // Holds a key for each business, with 0 where there are no devices. The list handler above uses
  // this constant before its line, which works because handlers run only after the set-up has
  // finished.
  const countsOf = (store: Store) =>
    Object.fromEntries(BUSINESSES.map(business => [business, places.deviceCount(store, business)]));

  api.get('commonality/store/detail', { needs: ['storeId'] }, ({ storeId }) => {
    const store = storeOf(storeId);
    // businessDay goes out as one string while the times stay arrays. A routerId that matches no
    // router gives an empty routerName.
    return {
      name: store.name,
      address: store.address,
      coordinate: store.coordinate,
      businessType: store.businessType,
      businessDeviceCount: countsOf(store),
      businessInfos: store.businessInfos.map(info => ({
        ...info,
        businessDay: info.businessDay.join(),
        routerName: routers.all.find(router => sameId(router.id, info.routerId))?.name ?? '',
      })),
    };
  });

  api.post<{
    /**
     * One store is made for each name; all other fields are shared by them.
     */
    name: string[];
    serviceSubjectId: Id;
    address: string;
    coordinate: [number, number];
    businessType: Flags;
    mobile: string;
    businessStartTime: string;
    businessEndTime: string;
    routerId: number | '';
  }>(
    'commonality/store/create',
    {
      rights: 'storeUpdate',
      needs: ['name', 'coordinate', 'businessType', 'mobile', 'businessStartTime', 'businessEndTime'],
    },
    (form, { operator }) => {
      // Not among the needs, so that a missing subject gets a message of its own.
      if (!form.serviceSubjectId) refuse('请选择所属学校/酒店/公寓');
      const { serviceSubjectId } = subjectOf(form.serviceSubjectId, operator);
      // The businesses that are switched on; each new store gets settings for these alone.
      const opened = BUSINESSES.filter(business => form.businessType[business]);
      if (!opened.length) refuse('请选择业务类型');
      if (form.name.length > 20) refuse('一次最多创建20个营业点');
      const { mobile, routerId } = form;
      // The null makes readHours fill in 127 for each span: "08:00,14:00" with "12:00,22:00" gives
      // the days [127, 127].
      const hours = readHours({ ...form, businessDay: null });

      // A loop of its own, so that one bad name refuses the whole request before the first store
      // exists.
      for (const name of form.name) checkStoreName(name, serviceSubjectId);
      for (const name of form.name) {
        const storeId = places.nextStoreId();
        // The defaults come first, so that hours, phone and router override them. Stores of one
        // request share the arrays in hours and the businessType object; later changes must
        // replace these, as the update does, and not edit them, or the sister stores would change
        // too.
        const businessInfos = opened.map(category => ({
          ...newBusiness(category),
          ...hours,
          mobile,
          routerId,
        }));
        const { address, businessType } = form;
        // Every round reads the same value, so a bad one is refused in the first round, before
        // anything is added.
        const coordinate = readCoordinate(form.coordinate);
        places.stores.push({
          storeId,
          serviceSubjectId,
          name,
          address,
          coordinate,
          businessType,
          businessInfos,
          approvedStatus: '01',
        });
        // Staff reach stores through their scope, so the new id must be added there: for the
        // creator, if staff, and for colleagues of the same franchisee whose scope covers the
        // whole subject. Accounts without staff data are skipped.
        for (const { staff, franchiseeId } of world.the(Accounts).all) {
          if (franchiseeId !== operator.franchiseeId || !staff) continue;
          if (staff === operator.staff || staff.serviceSubjectScope.includes(serviceSubjectId))
            staff.scope.push(storeId);
        }
      }
    },
  );

  // Names must differ only within one service subject. On an update, self keeps the store from
  // clashing with its own name.
  const checkStoreName = (name: string, serviceSubjectId: number, self?: Store) => {
    const others = places.stores.filter(row => row.serviceSubjectId === serviceSubjectId && row !== self);
    if (others.some(row => row.name === name)) refuse(`营业点“${name}”已存在`);
    // Drops the last hyphen before counting, so it is free: "A-1-2" counts as "A-12", four
    // characters, and a name of sixteen with a hyphen still passes.
    if (name.replace(/-(?=[^-]*$)/, '').length > 15) refuse('营业点名称不能超过15个字');
  };

  api.post<{
    storeId: Id;
    name: string;
    address: string;
    coordinate: [number, number];
    businessType: Flags;
    businessInfos: SentInfo[];
  }>(
    'commonality/store/update',
    { rights: 'storeUpdate', needs: ['storeId', 'name', 'coordinate', 'businessType', 'businessInfos'] },
    ({ storeId, name, address, coordinate, businessType, businessInfos }) => {
      const store = storeOf(storeId);
      checkStoreName(name, store.serviceSubjectId, store);
      // Businesses that the request switches off although devices of theirs are still in the
      // store; a single one refuses the whole update.
      const closed = BUSINESSES.filter(
        business => !businessType[business] && places.deviceCount(store, business),
      );
      if (closed.length) refuse('已绑定设备的品类不允许取消');
      // Replaces all businessInfos, so a business that isn't sent loses its settings. The order of
      // the spreads matters: defaults, then what was sent, then the hours as arrays over the sent
      // strings. Bad hours or coordinates are refused while the new values are being built, before
      // the store is touched.
      Object.assign(store, {
        name,
        address,
        coordinate: readCoordinate(coordinate),
        businessType,
        businessInfos: businessInfos.map(info => ({
          ...newBusiness(info.category),
          ...info,
          ...readHours(info),
        })),
      });
    },
  );

  api.get('commonality/store/delete', { rights: 'storeUpdate', needs: ['storeId'] }, ({ storeId }) => {
    const store = storeOf(storeId);
    // Counts the devices of all businesses together.
    if (places.deviceCount(store)) refuse('该营业点下有设备，请先解绑设备');
    removeRow(places.stores, store);
  });

  api.post<{ storeIds: Id[]; coordinate: [string, string] }>(
    'commonality/store/updateStorePosition',
    { needs: ['storeIds', 'coordinate'] },
    ({ storeIds, coordinate }) => {
      // Read once, ahead of the loop. All the stores then share this one array, so a coordinate
      // must be replaced and never edited in place.
      const place = readCoordinate(coordinate);
      for (const id of storeIds) storeOf(id).coordinate = place;
    },
  );

  // Hours and phones of many stores

  const settingsList = (path: string, show: (info?: StoreBusinessInfo) => object) =>
    api.post<{ type: Id; storeName: string }>(
      path,
      { needs: ['type'] },
      ({ type, storeName }, { operator }) => {
        const business = businessOf(type);
        // The flag must be exactly 1. An empty storeName matches each store, as every name
        // includes the empty text.
        const runs = (store: Store) => store.businessType[business] === 1 && store.name.includes(storeName);
        return places
          .groupsFor(operator, runs)
          .filter(group => group.stores.length)
          .map(({ subject, stores: own }) => ({
            serviceSubjectName: subject.name,
            storeCount: own.length,
            storeList: own.map(store => ({
              storeId: store.storeId,
              storeName: store.name,
              ...show(store.businessInfos.find(info => info.category === business)),
            })),
          }));
      },
    );

  settingsList('commonality/store/getServcieAndStoreMobileList', info => ({ mobile: info?.mobile ?? '' }));
  settingsList('commonality/store/getServcieAndStoreTimeList', info => ({
    businessStartTime: info?.businessStartTime.join() ?? '',
    businessEndTime: info?.businessEndTime.join() ?? '',
    businessDay: info?.businessDay.join() ?? '',
  }));

  // All ids are turned into stores before the first change, so an unknown id leaves everything as
  // it was. Only the fields in change are overwritten; the entry's others stay.
  const changeInfos = (storeIds: Id[], type: Id, change: Partial<StoreBusinessInfo>) => {
    const category = businessOf(type);
    for (const store of storeIds.map(storeOf)) {
      const info = store.businessInfos.find(row => row.category === category);
      if (info) Object.assign(info, change);
      else refuse(`营业点“${store.name}”未开通该业务`);
    }
  };

  api.post<{ storeIds: Id[]; mobile: string; businessType: Id }>(
    'commonality/store/batchModifyStoreMobile',
    { rights: 'serviceHotlineSet', needs: ['storeIds', 'mobile', 'businessType'] },
    ({ storeIds, mobile, businessType }) => changeInfos(storeIds, businessType, { mobile }),
  );

  // businessDay may be left out; readHours then gives 127 for each span, which replaces the days
  // that were set before.
  api.post<Record<Joined, string> & { storeIds: Id[]; businessType: Id }>(
    'commonality/store/batchModifyStoreBusinessTime',
    {
      rights: 'businessHoursSet',
      needs: ['storeIds', 'businessStartTime', 'businessEndTime', 'businessType'],
    },
    ({ storeIds, businessType, ...hours }) => changeInfos(storeIds, businessType, readHours(hours)),
  );

  // Rooms

  const roomsOf = (storeId: Id) => places.rooms.filter(room => sameId(room.storeId, storeId));
  // Names are compared as text, so "1" and "01" are two rooms. The room keeps the storeId of the
  // found store, not the one sent, which may be text. categoryType 0 means that nothing is bound,
  // which the deletion relies on.
  const addRoom = (storeId: Id, name: string) => {
    if (!/^\d{1,6}$/.test(name)) refuse('房间号为1-6位数字');
    if (roomsOf(storeId).some(room => room.name === name)) refuse('房间号已存在');
    places.rooms.push({ id: places.nextRoomId(), storeId: storeOf(storeId).storeId, name, categoryType: 0 });
  };

  api.post<{ storeId: Id }>('commonality/room/list', { needs: ['storeId'] }, ({ storeId }) =>
    roomsOf(storeId).map(({ id, name, categoryType }: Room) => ({ id, name, categoryType })),
  );

  api.post<{ storeId: Id; serviceSubjectId: Id; name: string }>(
    'commonality/room/create',
    { rights: 'roomManage', needs: ['storeId', 'serviceSubjectId', 'name'] },
    ({ storeId, name }) => addRoom(storeId, name),
  );

  // Counts on from the highest number and fills no gaps: rooms 101 and 103 lead to 104, and an
  // empty store starts with 1. After 999999 the next name has seven digits, which addRoom refuses.
  api.post<{ storeId: Id; serviceSubjectId: Id }>(
    'commonality/room/createNextRoom',
    { rights: 'roomManage', needs: ['storeId', 'serviceSubjectId'] },
    ({ storeId }) =>
      addRoom(storeId, String(Math.max(0, ...roomsOf(storeId).map(room => Number(room.name))) + 1)),
  );

  api.post<{ storeId: Id; roomIds: Id[] }>(
    'commonality/room/delete',
    { rights: 'roomManage', needs: ['storeId', 'roomIds'] },
    ({ storeId, roomIds }) => {
      // Finds and checks all rooms before the first is removed, so one unknown or bound room keeps
      // the others too. The ids are looked up within this store only.
      const rooms = roomIds.map(id => oneOf(roomsOf(storeId), 'id', id, '房间'));
      if (rooms.some(room => room.categoryType)) refuse('已绑定设备的房间无法删除，请先解绑设备');
      for (const room of rooms) removeRow(places.rooms, room);
    },
  );
}

/** Reads "serviceSubject_text", "store_text" or the text alone, which looks at both. */
function searchFor(keyword = '') {
  // "store_A" gives the key "store" and the text "A". A plain "A" doesn't match the pattern, so
  // the key is empty and the whole keyword is the text.
  const [, key, text] = /^(serviceSubject|store)_(.*)$/.exec(keyword) ?? [undefined, '', keyword];
  // The test for the other kind lets everything pass, so that a prefix limits just its own kind.
  // byStore is false for a bare "store_", or subjects without stores would drop out of an
  // unfiltered list.
  return {
    byStore: key === 'store' && text !== '',
    subject: ({ name }: ServiceSubject) => key === 'store' || name.includes(text),
    store: ({ name }: Store) => key !== 'store' || name.includes(text),
  };
}

/**
 * Turns the category id of a request into the business it belongs to; an id that fits none ends
 * the request.
 */
function businessOf(type: Id) {
  return BUSINESSES.find(business => sameId(CATEGORY_IDS[business], type)) ?? refuse('业务类型不存在');
}

/**
 * Splits the joined times into spans, where the first start belongs to the first end and so on. A
 * missing or null time becomes an empty list and is refused below.
 */
function readHours(info: Partial<Record<Joined, string | null>>) {
  const [starts, ends] = [info.businessStartTime, info.businessEndTime].map(text => text?.split(',') ?? []);
  const days = info.businessDay ? info.businessDay.split(',').map(Number) : starts.map(() => 127);
  // Each span must begin before it ends on the same day, so "22:00" to "02:00" is refused, as is a
  // span of no length. A start without an end fails too, as undefined is no valid time.
  const right = starts.every(
    (start, index) => TIME.test(start) && TIME.test(ends[index]) && start < ends[index],
  );
  // The lengths need their own test: every is true for an empty list, and it never looks at
  // surplus ends.
  if (!starts.length || starts.length !== ends.length || !right) refuse('营业时间格式错误');
  // Written as a negation so that NaN, which text other than a number turns into, is refused as
  // well. An empty piece becomes 0 and fails too.
  if (days.some(day => !(day >= 1 && day <= 127))) refuse('营业日格式错误');
  return { businessStartTime: starts, businessEndTime: ends, businessDay: days };
}

/**
 * Takes numbers or numeric text, longitude first: "120.5" and "30.2" give [120.5, 30.2]. The
 * limits themselves are allowed, and the negated test also catches NaN and a missing value.
 */
function readCoordinate(sent: (string | number)[]): [number, number] {
  const [lng, lat] = sent.map(Number);
  if (!(Math.abs(lng) <= 180 && Math.abs(lat) <= 90)) refuse('经纬度格式错误');
  return [lng, lat];
}

/**
 * Starts from 0, so a subject without stores has a device count of 0.
 */
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);
