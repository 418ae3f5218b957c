// The app as phones load it, once every setting of the phone is filled in.
import { spawnSync } from 'node:child_process';
import { settings } from '../src/settings/phone';

/** Without these nobody monitors the app, and no operator is told at noon that income is being credited. */
const MAY_BE_EMPTY = ['monitoringProject', 'monitoringUrl', 'incomeNoticeMobiles'];

const empty = Object.entries(settings)
  .filter(([name, value]) => !value.length && !MAY_BE_EMPTY.includes(name))
  .map(([name]) => name);
if (empty.length) {
  console.error(`Still empty in src/settings/phone.ts: ${empty.join(', ')}.`);
  process.exit(1);
}
const build = 'node scripts/run.mjs build --configuration production,phone';
process.exitCode = spawnSync(build, { shell: true, stdio: 'inherit' }).status ?? 1;
