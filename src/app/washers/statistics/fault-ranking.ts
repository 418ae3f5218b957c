import type { WasherFaults } from '@api/washer.records';
import { washerFaultLists } from '@api/washer.constants';
import type { ShownFigure } from '@devices/figures';

/** What a fault code means. Types use the same codes for different faults, so the chosen type is asked first. */
function faultMeaning(code: string, deviceTypeId?: number) {
  const own = washerFaultLists.filter(({ id }) => id === deviceTypeId);
  return [...own, ...washerFaultLists].flatMap(({ errorList }) => errorList).find(({ name }) => name === code)
    ?.desc;
}

/** Runs and faults in all, then how often each fault came. */
export function faultFigures(faults: WasherFaults, deviceTypeId?: number): ShownFigure[] {
  const { totalRuns, totalError, totalErrorMap } = faults;
  const totals = [
    { text: '运行(次)', value: totalRuns },
    { text: '故障总计(次)', value: totalError },
  ];
  const codes = Object.entries(totalErrorMap ?? {}).map(([code, value]) => ({
    text: code + (faultMeaning(code, deviceTypeId) ?? ''),
    value,
  }));
  return [...(totalError > 0 ? totals : []), ...codes];
}
