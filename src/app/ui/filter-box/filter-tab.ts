import { signal, type WritableSignal } from '@angular/core';
import type { CustomFilterOption, FilterBoxConfig, FilterOption } from './filter-box.records';

type Shape = 'rows' | 'grid' | 'stores' | 'time';

interface TabTraits {
  shape?: Shape;
  /** One entry at most. */
  single?: boolean;
  /** A tap applies the choice; the panel has no footer. */
  instant?: boolean;
  /** Unmarked rows show an empty circle. */
  circles?: boolean;
}

/** One chip of the filter box, with the entries of its panel and the choice that is still to be applied. */
export class FilterTab {
  readonly shape: Shape;
  readonly single: boolean;
  readonly instant: boolean;
  readonly circles: boolean;
  /** What the panel shows: entries, or service subjects with their stores. */
  readonly list: WritableSignal<FilterOption[]>;
  /** The marked entries. */
  readonly result = signal<FilterOption[]>([]);
  readonly confirmLabel = signal('确定');

  constructor(
    readonly key: string,
    readonly name: string,
    list: FilterOption[] = [],
    { shape = 'grid', single = false, instant = false, circles = false }: TabTraits = {},
  ) {
    this.shape = shape;
    this.single = single;
    this.instant = instant;
    this.circles = circles;
    this.list = signal(list);
  }

  /** Everything that can be marked. */
  get entries(): FilterOption[] {
    return this.shape === 'stores' ? this.list().flatMap(subject => subject.stores ?? []) : this.list();
  }

  has(entry: FilterOption) {
    return this.result().includes(entry);
  }

  tap(entry: FilterOption) {
    if (this.single) this.mark(other => other === entry && !this.has(entry));
    else this.mark(other => (other === entry) !== this.has(other));
  }

  clear() {
    this.mark(() => false);
  }

  /** Marks exactly these entries. */
  mark(isMarked: (entry: FilterOption) => boolean) {
    this.result.set(this.entries.filter(isMarked));
    const { length } = this.result();
    if (!this.single) this.confirmLabel.set(length ? `确定（已选${length}）` : '确定');
  }
}

/** A tab of the screen's own. Its entries are always those of the configuration in force. */
export class CustomFilterTab extends FilterTab {
  constructor(
    option: CustomFilterOption,
    private readonly current: () => FilterBoxConfig,
  ) {
    const shape = option.type === 2 ? 'grid' : 'rows';
    super(option.code, option.name, [], { shape, single: !option.isMultiple, circles: true });
  }

  override get entries() {
    return this.current().customOptions?.find(option => option.code === this.key)?.list ?? [];
  }
}

/** The built-in tabs that a configuration shows, in their fixed order. */
export function builtInTabs(config: FilterBoxConfig): FilterTab[] {
  const { isSubjectMultiple, isSalesPointMultiple } = config;
  const subjects = { shape: 'rows', single: !isSubjectMultiple, instant: !isSubjectMultiple } as const;
  const stores = { shape: isSalesPointMultiple ? 'stores' : 'rows', circles: true } as const;
  const operators = { shape: 'rows', single: true, instant: true } as const;
  const tabs: [show: boolean | undefined, tab: FilterTab][] = [
    [config.showSubject, new FilterTab('Subject', '主体', [], { ...subjects, circles: isSubjectMultiple })],
    [config.showSalesPoint, new FilterTab('SalesPoint', '营业点', [], stores)],
    [
      config.showDeviceModel,
      new FilterTab('DeviceModel', '对接机型', numbered('电吹风', '熨烫机', '电饭锅', '微波炉')),
    ],
    [config.showWasherBatchOperation, new FilterTab('WasherBatchOperation', '操作类型', washerOperations())],
    [
      config.showKeepTime,
      new FilterTab('KeepTime', '持续时间', numbered('1-3天', '3-7天', '7-30天', '30天以上'), {
        single: true,
      }),
    ],
    [
      config.showCouponOperator,
      new FilterTab('CouponOperator', config.operatorName || '操作人', [], operators),
    ],
    [
      config.showServiceType,
      new FilterTab(
        'ServiceType',
        config.serviceTypeTitle || '适用服务',
        config.serviceTypeList ?? numbered('洗烘', '吹风等', '饮水', '淋浴'),
      ),
    ],
    [config.showWaterDeviceModel, new FilterTab('WaterDeviceModel', '设备类型', waterDevices())],
    [
      config.showTimeRange,
      new FilterTab('TimeRange', config.timeRangeTitle || '发放时间', [], { shape: 'time' }),
    ],
  ];
  return tabs.filter(([show]) => show).map(([, tab]) => tab);
}

const numbered = (...names: string[]) => names.map((name, index) => ({ code: index + 1, name }));

const waterDevices = () => ['直饮机', '开水器', '管线机'].map((name, code) => ({ code, name }));

const washerOperations = () => [
  { code: 'selfClean', name: '筒自洁' },
  { code: 'lightWash', name: '小件洗' },
  { code: 'spin', name: '单脱水' },
  { code: 'highTempSelfClean', name: '高温筒自洁' },
  { code: 'heavyWash', name: '超强洗' },
];
