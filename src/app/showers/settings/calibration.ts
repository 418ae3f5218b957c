const isWholeWithin = (text: string, most: number) =>
  /^\d+$/.test(text) && Number(text) >= 1 && Number(text) <= most;

const MOST_PULSES = 3000;
const MOST_PERCENT = 255;

/** What is wrong with the pulses a litre; nothing when they are right. */
export const wrongPulse = (text: string) =>
  isWholeWithin(text, MOST_PULSES) ? '' : '脉冲当量为1-3000的整数';

/** What is wrong with the correction in percent; nothing when it is right. */
export const wrongRatio = (text: string) =>
  isWholeWithin(text, MOST_PERCENT) ? '' : '出水比率为1-255的整数';

/** One step up or down. Past either end it stays at the end, and `wrong` says why. */
export function stepRatio(text: string, by: 1 | -1) {
  if (!/^\d+$/.test(text)) return { ratio: text, wrong: wrongRatio('') };
  const stepped = Number(text) + by;
  const ratio = String(Math.min(MOST_PERCENT, Math.max(1, stepped)));
  return { ratio, wrong: wrongRatio(String(stepped)) };
}
