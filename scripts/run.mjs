// npm start, npm run dev and npm test begin here. Plain Node without dependencies: on a fresh clone it installs them.
import { spawnSync } from 'node:child_process';
import { copyFileSync, existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`This needs Node 20.19 or later; here is ${process.versions.node}.`);
  process.exit(1);
}

const installed = 'node_modules/.lock-installed';
const upToDate = existsSync(installed) && readFileSync(installed).equals(readFileSync('package-lock.json'));
if (!upToDate) {
  console.log('Installing what the app needs…');
  const { status } = spawnSync('npm ci', { shell: true, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
  copyFileSync('package-lock.json', installed);
}

const { register } = await import('tsx/esm/api');
register();
await import(`./${process.argv[2]}.ts`);
