// What has changed for the operator since a commit: both builds open every page and tap each control, and what differs is
// printed under its tap, in what the page says and in what it asks of the platform. Nothing judges that but its reader.
// All pages take some ten minutes for each build; a word takes those that have it in their address.
import { spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import buildIfOld from './build-if-old';
import { buildOf } from './build-of';
import { prepareBrowser } from './chromium';

const RECORDS = 'test-results/changes';

const [commit, word = ''] = process.argv.slice(3);
if (!commit) {
  console.error('Since when? npm run changes <commit>, or npm run changes <commit> washer');
  process.exit(1);
}
prepareBrowser();
buildIfOld();
rmSync(RECORDS, { recursive: true, force: true });
for (const [name, app] of Object.entries({ then: buildOf(commit), now: 'dist' })) {
  const env = { ...process.env, APP: app, WORD: word, RECORDS: `${RECORDS}/${name}` };
  spawnSync('npx playwright test --config scripts/changes', { shell: true, stdio: 'inherit', env });
}
const underTheirTap = ['-c', 'core.quotePath=off', '-c', 'diff.default.xfuncname=^(at rest|a tap on .*)$'];
const diff = ['diff', '--no-index', '--no-prefix', '--unified=1', 'then', 'now'];
spawnSync('git', ['--no-pager', ...underTheirTap, ...diff], { cwd: RECORDS, stdio: 'inherit' });
