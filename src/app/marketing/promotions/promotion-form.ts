import type { CreatePromotionRequest, PromotionProgram } from '@api/marketing.records';
import { readAmount } from '@core/common-utils';
import { wrongProgram } from '@devices/appliance-program/appliance-program';
import type { PromotionDay } from './promotion-days';

/** What the operator fills in besides the programs. */
export type PromotionForm = Omit<CreatePromotionRequest, 'promotionPriceList' | 'deviceCount'>;

const isPromoted = ({ isPromotionOpen }: PromotionProgram) => isPromotionOpen === 1;
/** A price between 0 and 99 yuan; also false for what is no number. */
const isInRange = (price: unknown, least = 0) => {
  const amount = readAmount(price as string);
  return amount >= least && amount <= 99;
};

/** What has to be corrected before the programs can be asked for; empty when all is right. */
export function wrongPromotion(form: PromotionForm) {
  if (!form.name) return '请输入活动名称';
  if (!form.storeIds.length) return '请选择营业点';
  if (!form.category) return '请选择品类';
  if (form.deviceTypeId === '') return '请选择促销机型';
  if (!form.promotionStartTime || !form.promotionEndTime) return '请选择活动有效期';
  return form.promotionStartTime > form.promotionEndTime ? '活动有效期开始时间不允许超过结束时间' : '';
}

/** What has to be corrected before prices change. */
export function wrongPrices(form: PromotionForm, programs: PromotionProgram[], days: PromotionDay[]) {
  const promoted = programs.filter(isPromoted);
  if (!programs.length) return '请添加程序';
  if (promoted.some(({ promotionPrice }) => promotionPrice === ''))
    return form.category === '7' ? '请确保洗衣液，除菌液促销价格都已设定' : '请填写促销价格';
  if (!promoted.every(({ promotionPrice }) => isInRange(promotionPrice))) return '促销价格应在0元至99元之间';
  if (form.isPeriodOpen) {
    if (!form.promotionPeriodFrom || !form.promotionPeriodTo) return '请选择优惠时段';
    if (form.promotionPeriodFrom > form.promotionPeriodTo) return '优惠时段开始时间不允许超过结束时间';
    if (!form.promotionDays) return '请选择周期';
  }
  return days.length ? '' : '促销天数需大于0';
}

/** What has to be corrected in one program of an appliance and its prices. */
export function wrongPromotedProgram(program: PromotionProgram) {
  const { price, promotionPrice = '' } = program;
  const wrong = wrongProgram(program);
  if (wrong) return wrong;
  if (!isInRange(price, 0.01)) return '价格应在0.01元至99元之间';
  if (!isPromoted(program)) return '';
  if (promotionPrice === '') return '请填写促销价格！';
  if (!isInRange(promotionPrice)) return '促销价格应在0元至99元之间';
  return readAmount(promotionPrice) > readAmount(price) ? '促销价不得高于原价' : '';
}
