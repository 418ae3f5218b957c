import { spawnSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';

/** Builds the app, unless `dist/` holds the present one: its page bears the time at which its build began. */
export default function buildIfOld() {
  const sources = ['angular.json', 'package.json', 'package-lock.json', 'src'];
  for (const name of readdirSync('src', { recursive: true })) sources.push(`src/${name}`);
  const built = statSync('dist/index.html', { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (sources.every(path => statSync(path).mtimeMs < built)) return;
  console.log('Building the app…');
  const { status } = spawnSync('npm run build', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}
