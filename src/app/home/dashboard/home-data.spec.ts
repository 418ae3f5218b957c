/*
 * Checks what HomeData shows for different roles, permissions and replies. The permission service
 * is the real one, while the APIs beneath are replaced by objects that answer from memory. A test
 * signs in first, which sets the rights and loads the data, then pushes replies through the
 * subjects and compares the resulting names, badges and figures. The order matters, because a
 * subject does not repeat a reply for those who subscribe later.
 */
import { HttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { HomeApiService } from '@api/home-api.service';
import type { HomeNotifications, SiblingServiceLink } from '@api/home.records';
import { InspectionService } from '@api/inspection.service';
import permissionList from '@assets/data/permissionList.json';
import { idle } from '@core/idle';
import { PermissionService } from '@core/permission.service';
import type { ReplyEnvelope } from '@core/request.service';
import { NavController } from '@ionic/angular';
import { of, Subject } from 'rxjs';
import { HomeData } from './home-data';

describe('what the home tab shows', () => {
  // Subjects let a test look at the state before a reply and again after it. They are shared by
  // all tests here, while HomeData is made anew for each.
  const complaints = new Subject<ReplyEnvelope<{ countSubmitted: number }>>();
  const sibling = new Subject<ReplyEnvelope<SiblingServiceLink>>();
  const notifications = new Subject<ReplyEnvelope<HomeNotifications>>();
  const income = new Subject<ReplyEnvelope>();
  let home: HomeData;

  beforeEach(() => {
    // HomeData reads stored income from here, so leftovers of one test would change the figures of
    // the next.
    localStorage.clear();
    const api = {
      getComplainNoDealAmount: () => complaints,
      getOsselUrl: () => sibling,
      getHomeNotification: () => notifications,
      checkYesterdayIncome: () => income,
    };
    TestBed.configureTestingModule({
      providers: [
        HomeData,
        { provide: HomeApiService, useValue: api },
        { provide: InspectionService, useValue: { getInspectionCount: () => of({ code: 0, data: 0 }) } },
        { provide: HttpClient, useValue: { get: () => of(permissionList) } },
        { provide: NavController, useValue: {} },
      ],
    });
    home = TestBed.inject(HomeData);
  });

  // Prepares a user: the role first, then the rights, then the load. Without codes no single right
  // is granted, as the franchisee tests do.
  const signIn = async (role: 'franchisee' | 'Manager', ...codes: string[]) => {
    const rights = TestBed.inject(PermissionService);
    rights.setRoleType(role);
    // Tests name the rights in words, but the service takes ids, so they are looked up in the
    // permission list. A misspelt name finds nothing and is dropped without an error.
    await rights.permitBatchById(
      permissionList.filter(({ permission }) => codes.includes(permission)).map(({ id }) => id),
    );
    home.load();
    // Waits for idle before the test goes on, so that replies are not pushed while the load still
    // has work put off.
    await idle();
  };
  // A timer fires after the pending promise callbacks have run, so a pushed reply has been worked
  // through by then.
  const settled = () => new Promise(resolve => setTimeout(resolve));
  // Joins the names into one text, so a single comparison covers both the content and the order.
  const names = (entries: { name: string }[]) => entries.map(({ name }) => name).join(' ');

  it('keeps "更多" the tenth shortcut, with or without the sibling service, and every badge', async () => {
    await signIn('franchisee');
    const first = '绑定设备 营业点 资金收入 店铺小票 计费价格 营销管理 问题反馈 通信卡 巡检管理 更多';
    // Before any reply the sibling service is listed, right behind the ten fixed names.
    expect(names(home.shortcuts())).toBe(`${first} HalviOssel 用户评价 人员管理`);

    complaints.next({ code: 0, data: { countSubmitted: 1500 } });
    // The reply takes the sibling service out, and the ten names before it must not move.
    sibling.next({ code: 0, data: { showHalviFul: false } });
    await settled();
    expect(names(home.shortcuts())).toBe(`${first} 用户评价 人员管理`);
    // 1500 is over the three digits a badge shows, hence 999+.
    expect(home.shortcuts().find(({ code }) => code === 'complain')?.count).toBe('999+');
  });

  it('offers staff only what their permissions open', async () => {
    await signIn('Manager', 'washerDeviceBind', 'waterDeviceInfo');
    // With so few shortcuts left, 更多 is simply the last one and not the tenth.
    expect(names(home.shortcuts())).toBe('绑定设备 HalviOssel 更多');
    expect(names(home.shortcuts()[0].config ?? [])).toBe('洗烘');
    expect(names(home.groups())).toBe('设备 消息');
    expect(names(home.categories())).toBe('饮用水');
  });

  it('puts the kind with the most devices first, and the box only where there are boxes', async () => {
    await signIn('franchisee');
    // An income that an older app stored without its list is none.
    localStorage.setItem('homeIncomeCache_undefined', '{"data":{}}');
    // Without counts the kinds stand in their default order, and the box is missing.
    expect(names(home.categories())).toBe('洗烘 饮用水 淋浴 吹风等 投放器');
    expect(home.figures()).toEqual({});

    // The promise is kept and awaited further down. Awaiting it here would hang, because the
    // income reply is sent only afterwards.
    const loaded = home.loadIncome();
    const deviceCount = { washer: 3, water: 3, shower: 7 };
    const tags = [{ tag: 'incomeToday', value: 150 }];
    income.next({ code: 0, data: { tags, deviceCount, hasDevice: { washing_box: 1 } } });
    await loaded;
    // Shower leads with 7. Washer and water tie at 3 and keep their default order, the kinds
    // without a count follow, and the box appears because hasDevice reports one.
    expect(names(home.categories())).toBe('淋浴 洗烘 饮用水 吹风等 投放器 Norvu盒子');
    // The value 150 is shown as 1.5, a hundredth of what the reply carries.
    expect(home.figures()).toEqual({ incomeToday: 1.5 });
  });

  it('reports what needs the operator, in the platform’s order', async () => {
    await signIn('Manager', 'waterDeviceInfo', 'simcard', 'washingPartnerDeviceInfo');
    // One entry has something to report and two must be left out, so the expected list has exactly
    // one element. toMatchObject is strict about that length but lets the element carry further
    // fields.
    const data = {
      simcard: { count: 1000, content: '请缴费' },
      waterFilter: { count: 5 },
      wpLiquid: { count: 0, total: 0 },
    };
    notifications.next({ code: 0, data });
    await settled();
    // This member of the staff may see water devices but not their filters, and no launcher is short of liquid.
    expect(home.messages()).toMatchObject([
      { key: 'simcard', tag: '待缴费', content: '请缴费', count: 1000 },
    ]);
    expect(home.shortcuts().find(({ code }) => code === 'tariffCard')?.count).toBe('999+');

    // Nothing waits any more.
    home.load();
    // The second load has to be listening before the next reply is pushed.
    await idle();
    // A successful reply without data has to empty the list; keeping the earlier messages would
    // fail the test.
    notifications.next({ code: 0 });
    await settled();
    expect(home.messages()).toEqual([]);
  });
});
