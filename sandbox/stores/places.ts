import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { oneOf, sameId } from '../rows';
import { idsFrom, type World } from '../world';

export type Business = 'washer' | 'water' | 'showerPublic' | 'showerRoom' | 'controlBox' | 'airConditioner';

/** The number that stands for a business wherever a request selects stores by category. */
export const CATEGORY_IDS: Record<Business, number> = {
  washer: 1,
  controlBox: 2,
  water: 3,
  showerRoom: 4,
  airConditioner: 5,
  showerPublic: 6,
};

export const BUSINESSES = Object.keys(CATEGORY_IDS) as Business[];

/** "01" waiting for review, "02" approved, "03" refused. */
export type ApprovedStatus = '01' | '02' | '03';

/** A school (1), hotel (2) or apartment building (3) of an owner. */
export interface ServiceSubject {
  serviceSubjectId: number;
  franchiseeId: number;
  name: string;
  serviceAttrId: 1 | 2 | 3;
  approvedStatus: ApprovedStatus;
  area: string;
  provinceId: number;
  cityId: number;
  districtId: number;
  address: string;
}

/** A place in a building where devices stand, named after its building and floor. */
export interface Store {
  storeId: number;
  serviceSubjectId: number;
  name: string;
  approvedStatus: ApprovedStatus;
  address: string;
  /** Longitude, latitude. */
  coordinate: [number, number];
  businessType: Record<Business, 0 | 1>;
  businessInfos: StoreBusinessInfo[];
}

/** The settings of one business of a store; the i-th start, end and day mask belong together. */
export interface StoreBusinessInfo {
  category: Business;
  mobile: string;
  businessStartTime: string[];
  businessEndTime: string[];
  businessDay: number[];
  reservationEnable: 0 | 1;
  selfCleanEnable: 0 | 1;
  /** Washers only. */
  washTempEnable?: 0 | 1;
  routerId: number | '';
}

export interface Room {
  id: number;
  storeId: number;
  name: string;
  /** What is bound in the room; 0 nothing. */
  categoryType: number;
}

type DeviceCounter = (store: Store, business?: Business) => number;

/** The service subjects, stores and rooms that devices, orders and income hang on. */
export class Places {
  readonly nextSubjectId = idsFrom(101);
  readonly nextStoreId = idsFrom(1001);
  readonly nextRoomId = idsFrom(20001);

  readonly subjects: ServiceSubject[] = [];
  readonly stores: Store[] = [];
  readonly rooms: Room[] = [];
  private readonly counters: DeviceCounter[] = [];

  constructor() {
    this.seed();
  }

  /** Each kind of device says here how many of its own a store has. */
  countDevices(counter: DeviceCounter) {
    this.counters.push(counter);
  }

  /** The devices of a store, or of some of its businesses. */
  deviceCount(store: Store, ...businesses: Business[]) {
    const wanted = businesses.length ? businesses : [undefined];
    return this.counters
      .flatMap(count => wanted.map(one => count(store, one)))
      .reduce((sum, one) => sum + one, 0);
  }

  /** The owner sees all of the company's stores, a staff member those of the account's scope. */
  sees(operator: Account, storeId: unknown) {
    const store = this.stores.find(row => sameId(row.storeId, storeId));
    if (!store || this.subjectOf(store).franchiseeId !== operator.franchiseeId) return false;
    return !operator.staff || operator.staff.scope.some(id => sameId(id, storeId));
  }

  /** The ids of all stores that the operator sees. */
  storeIdsFor(operator: Account) {
    const seen = this.stores.filter(({ storeId }) => this.sees(operator, storeId));
    return new Set(seen.map(({ storeId }) => storeId));
  }

  storeOf(row: { storeId: number }) {
    return this.stores.find(store => store.storeId === row.storeId)!;
  }

  subjectOf(store: Store) {
    return this.subjects.find(subject => subject.serviceSubjectId === store.serviceSubjectId)!;
  }

  /** Which device an order is about, and where that stands. */
  placeOf({ virtualId, deviceNo, storeId }: { virtualId: string; deviceNo: string; storeId: number }) {
    const store = this.storeOf({ storeId });
    const { serviceSubjectId, name: serviceSubjectName } = this.subjectOf(store);
    return {
      ...{ storeId, storeName: store.name, serviceSubjectId, serviceSubjectName },
      ...{ deviceId: virtualId, deviceNo },
    };
  }

  /** The service subjects that the operator sees, each with its stores that the operator sees. */
  groupsFor(operator: Account, keep: (store: Store) => boolean = () => true) {
    return this.subjects
      .filter(subject => subject.franchiseeId === operator.franchiseeId)
      .map(subject => ({
        subject,
        stores: this.stores.filter(
          store =>
            store.serviceSubjectId === subject.serviceSubjectId &&
            this.sees(operator, store.storeId) &&
            keep(store),
        ),
      }))
      .filter(group => !operator.staff || group.stores.length > 0);
  }

  subjectsFor(operator: Account) {
    return this.groupsFor(operator).map(({ subject }) => subject);
  }

  /** The service subject that a request names, when its sender sees it. */
  subjectFor(operator: Account, id: unknown) {
    return oneOf(this.subjectsFor(operator), 'serviceSubjectId', id, '服务主体');
  }

  /** The name of whichever service subject this is; empty when there is none. */
  subjectName(id?: number) {
    return this.subjects.find(({ serviceSubjectId }) => serviceSubjectId === id)?.name ?? '';
  }

  private seed() {
    const anqing = { area: '安徽省安庆市宜秀区', provinceId: 340000, cityId: 340800, districtId: 340811 };
    const hangzhou = { area: '浙江省杭州市西湖区', provinceId: 330000, cityId: 330100, districtId: 330106 };
    const hefei = { area: '安徽省合肥市蜀山区', provinceId: 340000, cityId: 340100, districtId: 340104 };

    const school = this.subject(1, '江淮理工学院-龙山校区', 1, anqing, '集贤北路1318号', [117.0423, 30.6071]);
    school('1号宿舍楼-1楼', ['washer', 'water', 'showerPublic', 'controlBox']);
    school('1号宿舍楼-3楼', ['washer', 'water', 'controlBox']);
    school('2号宿舍楼-1楼', ['washer', 'water', 'showerRoom']);
    school('研究生公寓南区-B座-12楼', ['washer', 'water', 'controlBox'], '01');

    const apartment = this.subject(1, '青禾公寓-滨江店', 3, hangzhou, '文三路478号', [120.1289, 30.2763]);
    apartment('A座-2楼', ['washer', 'water']);
    apartment('A座-9楼', ['washer', 'showerRoom', 'controlBox']);
    apartment('B座-负1楼', ['washer']);

    const hotel = this.subject(1, '云栖里酒店', 2, hefei, '望江西路99号', [117.2271, 31.8452]);
    hotel('主楼-洗衣房', ['washer']);
    hotel('主楼-大堂', ['water'], '03');

    this.subject(1, '城南职业技术学校-新校区', 1, hefei, '繁华大道2688号', [117.2103, 31.7719], '01');

    const other = this.subject(3, '橙子青年社区-东门店', 3, hefei, '长江西路200号', [117.2519, 31.8585]);
    other('3栋-1楼', ['washer', 'water']);
  }

  /** Adds a service subject and gives back the function that adds its stores. */
  private subject(
    franchiseeId: number,
    name: string,
    serviceAttrId: 1 | 2 | 3,
    region: Pick<ServiceSubject, 'area' | 'provinceId' | 'cityId' | 'districtId'>,
    address: string,
    coordinate: [number, number],
    approvedStatus: ApprovedStatus = '02',
  ) {
    const serviceSubjectId = this.nextSubjectId();
    this.subjects.push({
      serviceSubjectId,
      franchiseeId,
      name,
      serviceAttrId,
      approvedStatus,
      address,
      ...region,
    });

    return (storeName: string, businesses: Business[], approved: ApprovedStatus = '02') => {
      const storeId = this.nextStoreId();
      this.stores.push({
        storeId,
        serviceSubjectId,
        name: storeName,
        approvedStatus: approved,
        address: region.area + address,
        coordinate,
        businessType: businessTypeOf(businesses),
        businessInfos: businesses.map(newBusiness),
      });
      if (!businesses.includes('showerRoom')) return;
      for (const room of ['101', '102', '103', '201', '202']) {
        this.rooms.push({ id: this.nextRoomId(), storeId, name: room, categoryType: 0 });
      }
    };
  }
}

/** The settings of a business that nobody has changed yet. */
export function newBusiness(category: Business): StoreBusinessInfo {
  return {
    category,
    mobile: '13800000001',
    businessStartTime: ['00:00'],
    businessEndTime: ['23:59'],
    businessDay: [127],
    reservationEnable: 1,
    selfCleanEnable: 1,
    routerId: '',
  };
}

function businessTypeOf(businesses: Business[]) {
  return Object.fromEntries(
    BUSINESSES.map(name => [name, businesses.includes(name) ? 1 : 0]),
  ) as Store['businessType'];
}

/** The two lists that the pickers of all areas read. */
export function places(api: Api, world: World) {
  const all = world.the(Places);

  api.get('commonality/serviceSubject/list/filter', {}, ({ keyword = '' }, { operator }) =>
    all
      .groupsFor(operator)
      .filter(({ subject }) => subject.name.includes(keyword))
      .map(({ subject, stores }) => ({
        id: subject.serviceSubjectId,
        name: subject.name,
        storeList: stores.map(({ storeId, name, approvedStatus, businessType }) => ({
          storeId,
          name,
          approvedStatus,
          businessType,
        })),
      })),
  );

  api.get('commonality/store/list/filtrate', {}, ({ name = '', type = '' }, { operator }) => {
    // "4_6" means both kinds of showers, in whatever order.
    const wanted = BUSINESSES.filter(key => type.split('_').includes(String(CATEGORY_IDS[key])));
    const groups = all.groupsFor(
      operator,
      store =>
        store.name.includes(name) &&
        (!wanted.length || wanted.some(business => store.businessType[business] === 1)),
    );
    return groups.map(({ subject, stores }) => ({
      serviceSubjectId: subject.serviceSubjectId,
      serviceSubjectName: subject.name,
      stores: stores.map(store => ({
        storeId: store.storeId,
        storeName: store.name,
        businessType: store.businessType,
        deviceCount: all.deviceCount(store, ...wanted),
      })),
    }));
  });
}
