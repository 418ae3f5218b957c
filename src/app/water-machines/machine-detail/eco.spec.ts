/*
 * Pins down the rules that the eco editor relies on: temperatures from 20 to 100, at least 10
 * degrees between them, and broken stored text read as nothing set. The expected messages are
 * compared word for word.
 */
import { scheduleOf, stepTemperature, temperaturesOf, wrongTemperatures } from './eco';

/**
 * The level is 0 on purpose, since that is the value a careless check would take for missing.
 */
const temperatures = (ecoHeatingTemperature: number, ecoHoldingTemperature: number) => ({
  ecoHeatingTemperature,
  ecoHoldingTemperature,
  ecoWaterLevel: 0,
});

// The rest parameter gathers the outcome and, where there is one, the message, to match the
// returned pair. At 100 a step up is refused silently.
it.each([
  ['holding', 1, temperatures(60, 50), temperatures(60, 50), '保温温度需要低于加热温度10°C'],
  ['heating', -1, temperatures(60, 50), temperatures(60, 50), '加热温度需要高于保温温度10°C'],
  ['heating', 1, temperatures(100, 50), temperatures(100, 50)],
  ['holding', -1, temperatures(60, 20), temperatures(60, 20), '保温温度不能低于20°C'],
  ['holding', 1, temperatures(60, 48), temperatures(60, 49)],
  ['heating', -1, temperatures(62, 50), temperatures(61, 50)],
] as const)('a step of the %s temperature by %i from %j', (which, by, before, ...result) => {
  expect(stepTemperature(which, by, before)).toEqual(result);
});

// 60 and 51 are 9 apart and fail; 30 and 20 sit exactly on both limits and pass.
it.each([
  [temperatures(60, 51), '保温温度需要低于加热温度10°C'],
  [temperatures(101, 50), '温度仅支持设置在20°C~100°C之间'],
  [temperatures(30, 20), ''],
])('%j are wrong: %s', (wanted, wrong) => {
  expect(wrongTemperatures(wanted)).toBe(wrong);
});

it('takes what is missing or broken as not set', () => {
  // The first two can't be parsed; the other two can, but hold no settings.
  expect(['', '{', '{}', 'null'].map(conf => temperaturesOf({ conf }))).toEqual(Array(4).fill({}));
  expect(temperaturesOf({ conf: JSON.stringify(temperatures(60, 50)) }).ecoWaterLevel).toBe(0);

  const job = (spec: string, disabled: 0 | 1 = 0) => ({ spec, disabled });
  const jobs = [job('0 5 22 * * mon,tue'), job('0 0 6 * * mon,tue')];
  expect(scheduleOf({ cron: jobs })).toEqual({ isOn: true, from: '22:05', to: '06:00' });
  expect(scheduleOf({ cron: jobs.slice(1) })).toEqual({ isOn: false, from: '00:00', to: '06:00' });
});
