// What has to run on a fresh clone begins here: plain Node without dependencies, which installs them.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

const [major, minor] = process.versions.node.split('.').map(Number);
const oldest = { 20: 19, 22: 12 }[major];
if (oldest === undefined ? major < 24 : minor < oldest) {
  console.error(`This needs Node 20.19, 22.12 or 24 and later; here is ${process.versions.node}.`);
  process.exit(1);
}

const libcHere = process.report.getReport().header.glibcVersionRuntime ? 'glibc' : 'musl';

// A download that fails is tried again. For the parts made for one kind of machine npm does not even say so.
for (let tries = 3; !everythingInstalled(); tries--) {
  if (!tries) process.exit(1);
  console.log('Installing what the app needs…');
  spawnSync('npm ci', { shell: true, stdio: 'inherit' });
}

const { register } = await import('tsx/esm/api');
register();
await import(`./${process.argv[2]}.ts`);

/** Whether node_modules holds the versions of the lock file. Optional packages belong to some machines only. */
function everythingInstalled() {
  if (!existsSync('node_modules/.package-lock.json')) return false;
  const [wanted, here] = ['package-lock.json', 'node_modules/.package-lock.json'].map(
    file => JSON.parse(readFileSync(file, 'utf8')).packages,
  );
  return Object.entries(wanted).every(
    ([path, { version, optional, ...machine }]) =>
      !path || (optional && !isThisMachine(machine)) || here[path]?.version === version,
  );
}

function isThisMachine({ os = [process.platform], cpu = [], libc }) {
  return os.includes(process.platform) && cpu.includes(process.arch) && (!libc || libc.includes(libcHere));
}
