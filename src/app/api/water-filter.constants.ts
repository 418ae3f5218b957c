import { type NameOf, names } from './names';

/** Their categories come in any case. */
const filterNames =
  (nameOf: NameOf) =>
  (category: string | null | undefined): string =>
    nameOf(category?.toUpperCase());

export const filterCategoryShortName = filterNames(
  names({ PP: 'PP棉', UDF: 'UDF', CTO: 'CTO', RO: 'RO', T33: 'T33' }),
);

export const filterCategoryName = filterNames(
  names({ PP: 'PP棉', UDF: '前置颗粒活性炭', CTO: '炭棒', RO: '反渗透膜', T33: '后置颗粒炭' }),
);

/** The full name of a cartridge; empty for a category that has none. */
export const filterCartridgeName = filterNames(
  names(
    {
      PP: 'PP棉滤芯',
      UDF: '前置颗粒活性炭滤芯',
      CTO: '炭棒滤芯',
      RO: '反渗透膜',
      T33: '后置颗粒炭滤芯',
    },
    '',
  ),
);

/** What the cards of the device list have room for. */
export const filterCartridgeCode = filterNames(
  names({ PP: 'PP', UDF: 'UDF', CTO: 'CTO', RO: 'RO', T33: 'T33' }),
);

export const filterStatusShortName = names({
  inactive: '未激活',
  expired: '到期',
  invalid: '失效',
  disabled: '停用',
});

export const filterStatusName = names({
  inactive: '未激活',
  inuse: '已激活',
  expiring: '即将到期',
  expired: '已到期',
  invalid: '已失效',
  disabled: '已停用',
});
