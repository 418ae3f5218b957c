import { spawnSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';

/** Builds the app, unless `dist/` holds the present one. */
export default function buildIfOld() {
  if (lastChange('dist') >= Math.max(...['src', 'angular.json', 'package-lock.json'].map(lastChange))) return;
  console.log('Building the app…');
  const { status } = spawnSync('npm run build', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}

/** When a file, or the newest file of a folder, was written; 0 when there is none. */
function lastChange(path: string): number {
  const found = statSync(path, { throwIfNoEntry: false });
  if (!found?.isDirectory()) return found?.mtimeMs ?? 0;
  return Math.max(0, ...readdirSync(path).map(name => lastChange(`${path}/${name}`)));
}
