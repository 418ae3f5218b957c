import { names } from '@api/names';
import type { Id } from '@api/values';
import { PHONE_REG } from '@core/common-utils';
import { wrongAmounts } from '../activity/gift-limits';

/** Where a ticket can be spent. */
export const receiptTypeName = names({ 0: '店铺小票', 1: '渠道小票' }, '');

/** Who gets how much, as typed; yuan. */
export interface GiftRow {
  mobile: string;
  yuan: string;
}

/** What has to be corrected first; '' when all is right. Somebody may stand there twice, and gets both. */
export function wrongGifts(serviceSubjectId: Id | undefined, rows: GiftRow[]) {
  if (!serviceSubjectId) return '请选择一个服务主体';
  if (rows.some(({ mobile }) => !mobile)) return '请完整填写手机号';
  if (!rows.every(({ mobile }) => PHONE_REG.test(mobile))) return '请正确填写手机号';
  if (rows.some(({ yuan }) => !yuan)) return '请完整填写赠送金额';
  return wrongAmounts(
    rows.map(({ yuan }) => yuan),
    '赠送',
  );
}
