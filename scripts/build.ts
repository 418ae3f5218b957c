// The app as `npm start` and the tests run it, or as phones do (`npm run release`). `-- --verbose` hands options on.
import { spawnSync } from 'node:child_process';
import { readdirSync, readFileSync, utimesSync, writeFileSync } from 'node:fs';

// The first screen comes in one file in place of two dozen. The builder does that only when its environment asks for it.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' };
const options = process.argv.slice(3);
const folder = options.join().includes('phone') ? 'release' : 'dist';
const begun = new Date();
const { status } = spawnSync(process.execPath, ['node_modules/@angular/cli/bin/ng.js', 'build', ...options], {
  stdio: 'inherit',
  env,
});
if (status === 0) {
  bringAlong();
  // What was saved since then is not in this build: see build-if-old.ts.
  utimesSync(`${folder}/index.html`, begun, begun);
}
process.exitCode = status ?? 1;

/**
 * Some parts of the first file are asked for by the name of a tiny file that only hands them on: page transitions, and the
 * gestures without which home hears no pull. These come beside the first file, so that nobody waits for them.
 */
function bringAlong() {
  const handsOn = /^import\s*\{[^}]*\}\s*from\s*"\.\/main[^"]*";\s*export\s*\{[^}]*\};?\s*$/;
  const files = readdirSync(folder).filter(
    name => /^chunk-.*\.js$/.test(name) && handsOn.test(readFileSync(`${folder}/${name}`, 'utf8')),
  );
  if (!files.length) console.warn('The app starts more slowly: bringAlong no longer finds its files');
  const links = files.map(name => `<link rel="modulepreload" href="${name}">`).join('');
  const page = readFileSync(`${folder}/index.html`, 'utf8');
  writeFileSync(`${folder}/index.html`, page.replace('</head>', `${links}</head>`));
}
