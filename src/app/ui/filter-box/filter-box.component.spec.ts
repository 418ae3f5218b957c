/*
 * Drives the rendered filter box by tapping on visible texts and checks what it reports. Every
 * test calls setUp, which swaps the services for stubs, attaches the component to the document and
 * returns helpers for tapping and looking. Reports and toasts gather in two arrays shared by the
 * tests, so setUp has to run first to empty them.
 */
import { TestBed } from '@angular/core/testing';
import { MarketingService } from '@api/marketing.service';
import { SalesPointsService } from '@api/sales-points.service';
import { ToastService } from '@core/toast.service';
import { of } from 'rxjs';
import { DateWheelService } from '../wheel/date-wheel.service';
import { FilterBoxComponent } from './filter-box.component';
import type { FilterBoxConfig, FilterDefaultData, FilterResult } from './filter-box.records';

/**
 * Store ids come from index * 10 + store: A has 1 and 2, B has 11 and 12, so code 12 means B2.
 */
const subjects = ['A', 'B'].map((name, index) => ({
  serviceSubjectId: index + 1,
  serviceSubjectName: name,
  stores: [1, 2].map(store => ({ storeId: index * 10 + store, storeName: `${name}${store}` })),
}));
const devices: FilterBoxConfig = {
  showSubject: true,
  isSubjectMultiple: true,
  showSalesPoint: true,
  isSalesPointMultiple: true,
  showKeepTime: true,
};

describe('FilterBoxComponent', () => {
  const toasts: string[] = [];
  const results: FilterResult[] = [];
  const names = (key: string) => results.at(-1)?.[key].map(option => option.name);

  const setUp = async (
    config: FilterBoxConfig,
    defaultData: FilterDefaultData = {},
    { failures = 0, skip = false } = {},
  ) => {
    // Emptied in place, since names and the stubs keep hold of these same arrays.
    toasts.length = results.length = 0;
    TestBed.configureTestingModule({
      providers: [
        {
          provide: SalesPointsService,
          useValue: {
            // The count falls with each request: with failures at 1 the first reply has code 1 and
            // no data, and a reload gets the subjects.
            getFiltrateServiceSubjectAndStores: () =>
              of(failures-- > 0 ? { code: 1 } : { code: 0, data: subjects }),
          },
        },
        { provide: MarketingService, useValue: {} },
        { provide: DateWheelService, useValue: {} },
        { provide: ToastService, useValue: { showToast: (text: string) => toasts.push(text) } },
      ],
    });
    const fixture = TestBed.createComponent(FilterBoxComponent);
    // Inputs and the subscription must be in place before whenStable, because ngOnInit reads the
    // configuration once and the first report may come while waiting.
    fixture.componentRef.setInput('config', config);
    fixture.componentRef.setInput('defaultData', defaultData);
    fixture.componentRef.setInput('skipInitChange', skip);
    fixture.componentInstance.optionsChange.subscribe(result => results.push(result));
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();

    const find = (selector: string, text: string) =>
      [...document.querySelectorAll<HTMLElement>(selector)].find(
        element => element.textContent?.trim() === text,
      );
    return {
      /** Taps a chip, an entry of the open panel or a button of its footer. */
      tap: async (...texts: string[]) => {
        for (const text of texts) {
          // Open entries win over chips, because a chip takes the name of its single choice: with
          // the panel of A open, "A" must hit the row.
          const element =
            find('app-choice-row', text) ?? find('.choice > button, .btn', text) ?? find('.chip', text);
          if (!element) throw new Error(`Nothing reads "${text}"`);
          element.click();
          await fixture.whenStable();
        }
      },
      shows: (text: string) => !!find('app-choice-row, .choice > button, .btn, .chip', text),
    };
  };
  afterEach(() => document.body.replaceChildren());

  it('reports the choices of every tab, and drops the stores when a panel is cancelled', async () => {
    const { tap, shows } = await setUp(devices);
    expect(names('Subject')).toEqual([]);
    await tap('主体', 'A', 'B', '确定（已选2）');
    expect(names('Subject')).toEqual(['A', 'B']);
    // Tapped as B2, A1 but reported as A1, B2: marking filters the entries in list order.
    await tap('营业点', 'B2', 'A1', '确定（已选2）');
    expect(names('SalesPoint')).toEqual(['A1', 'B2']);
    expect(shows('已选2个')).toBe(true);
    // This tab holds one entry, so the second tap replaces the first and the button shows no
    // count.
    await tap('持续时间', '1-3天', '3-7天', '确定');
    expect([names('KeepTime'), names('SalesPoint')]).toEqual([['3-7天'], ['A1', 'B2']]);
    // Cancelling returns the time to the applied 3-7天, yet clears the stores and reports that at
    // once, because several subjects may have stores here.
    await tap('3-7天', '30天以上', '取消');
    expect([names('KeepTime'), names('SalesPoint')]).toEqual([['3-7天'], []]);
  });

  it('keeps no store of a subject that is no longer chosen', async () => {
    const { tap, shows } = await setUp({ ...devices, isSalesPointMultiple: false });
    await tap('主体', 'A', '确定（已选1）', '营业点', 'A1', '确定（已选1）');
    // The first "A" opens the chip, the second unmarks the row; with B marked the count is 1
    // again.
    await tap('A', 'A', 'B', '确定（已选1）');
    expect([names('Subject'), names('SalesPoint')]).toEqual([['B'], []]);
    await tap('营业点');
    expect([shows('A1'), shows('B1')]).toEqual([false, true]);
  });

  it('applies a single subject at once, and asks for one before stores', async () => {
    const { tap, shows } = await setUp({ showSubject: true, showSalesPoint: true });
    await tap('营业点');
    expect([toasts, shows('不限')]).toEqual([['请先选择主体'], false]);
    await tap('主体', 'B');
    expect(names('Subject')).toEqual(['B']);
  });

  it('marks what the route asks for, though a route knows only texts', async () => {
    await setUp(devices, { Subject: ['2'], SalesPoint: ['12'] });
    expect([names('Subject'), names('SalesPoint')]).toEqual([['B'], ['B2']]);
    // One report is for the start, the other follows once the subjects have come and the defaults
    // are marked.
    expect(results).toHaveLength(2);
  });

  it('asks again for subjects that did not come, and then marks what the route asked for', async () => {
    const { tap, shows } = await setUp(
      devices,
      { Subject: ['2'], SalesPoint: ['12'] },
      { failures: 1, skip: true },
    );
    expect(results).toEqual([]);
    await tap('持续时间', '1-3天', '确定', '主体');
    expect([names('SalesPoint'), shows('不限'), shows('B')]).toEqual([[], true, false]);
    await tap('重新加载');
    // The time applied earlier survives, since the late marking builds its report from every tab.
    expect([names('Subject'), names('SalesPoint'), names('KeepTime')]).toEqual([['B'], ['B2'], ['1-3天']]);
  });

  it('reports what was marked in a panel that late stores close', async () => {
    const late = { failures: 1, skip: true };
    const { tap } = await setUp(devices, { Subject: ['2'], SalesPoint: ['12'] }, late);
    // The second tap on 持续时间 closes its panel unconfirmed; the mark stays pending and goes out
    // with the late stores.
    await tap('持续时间', '1-3天', '持续时间', '主体', '重新加载');
    expect([names('SalesPoint'), names('KeepTime')]).toEqual([['B2'], ['1-3天']]);
  });

  it('forgets the question type with every new category', async () => {
    const tabs = [
      {
        code: 'category',
        name: '品类',
        list: [
          { code: 1, name: '洗烘' },
          { code: 3, name: '饮水' },
        ],
      },
      { code: 'questionTypeId', name: '问题类型', list: [{ code: 7, name: '漏水' }] },
    ];
    const { tap } = await setUp({ customOptions: tabs });
    await tap('问题类型');
    expect(toasts).toEqual(['请先选择品类']);
    // The refused tap left the chip open without a panel, so the first tap here only closes it.
    await tap('问题类型', '品类', '洗烘', '确定', '问题类型', '漏水', '确定');
    expect([names('category'), names('questionTypeId')]).toEqual([['洗烘'], ['漏水']]);
    await tap('洗烘', '饮水', '确定');
    expect([names('category'), names('questionTypeId')]).toEqual([['饮水'], []]);
  });
});
