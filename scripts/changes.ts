// What has changed for the operator since a commit: both builds open every page and tap the controls on its first screen, and
// what differs is printed under its tap, in what the page says and in what it asks of the platform. Nothing judges that but
// its reader. All pages take some ten minutes for each build; a word takes those that have it in their address.
import { spawnSync } from 'node:child_process';
import { readdirSync, rmSync } from 'node:fs';
import buildIfOld from './build-if-old';
import { buildOf } from './build-of';

const RECORDS = 'test-results/changes';

const [commit, word = ''] = process.argv.slice(3);
if (!commit) {
  console.error('Since when? npm run changes <commit>, or npm run changes <commit> washer');
  process.exit(1);
}
buildIfOld();
const builds = { then: buildOf(commit), now: 'dist' };
rmSync(RECORDS, { recursive: true, force: true });
for (const [name, app] of Object.entries(builds)) {
  const env = { ...process.env, APP: app, WORD: word, RECORDS: `${RECORDS}/${name}` };
  spawnSync('npx playwright test --config scripts/changes', { shell: true, stdio: 'inherit', env });
}
const underTheirTap = ['-c', 'core.quotePath=off', '-c', 'diff.default.xfuncname=^(at rest|a tap on .*)$'];
const diff = ['diff', '--no-index', '--no-prefix', '--unified=1', 'then', 'now'];
const git = ['--no-pager', ...underTheirTap, ...diff];
const { status } = spawnSync('git', git, { cwd: RECORDS, stdio: 'inherit' });
if (status === 0) console.log(`Nothing differs on ${readdirSync(`${RECORDS}/now`).length} pages.`);
