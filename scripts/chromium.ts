import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';

/**
 * The browser for the journeys: CHROMIUM when it is set, one on the PATH, or the one that Playwright installed.
 * The headless shell comes first: it takes little more than half the time of a whole browser.
 */
export function findChromium() {
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  const onPath = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].flatMap(name =>
    folders.map(folder => join(folder, name)),
  );
  return [process.env['CHROMIUM'], ...onPath, chromium.executablePath()].find(file => file && canRun(file));
}

/** Installs a browser where none is found, and Chinese letters, without which screenshots are full of boxes. */
export function prepareBrowser() {
  const debian = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  const fonts = spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout;
  if (debian && !(fonts && findChromium())) {
    run('apt-get update -qq');
    // Each by itself: a system that lacks one package still gets the others.
    if (!fonts) install('fonts-noto-cjk');
    if (!findChromium()) install('chromium-headless-shell');
    if (!findChromium()) install('chromium');
  }
  if (!findChromium()) run('npx playwright install chromium');
  if (!findChromium()) {
    console.error('The journeys need Chromium: install it, or set CHROMIUM to the path of one.');
    process.exit(1);
  }
}

function install(name: string) {
  console.log(`Installing ${name}…`);
  run(`apt-get install -qq -y --no-install-recommends ${name} >/dev/null`);
}

function run(command: string) {
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  spawnSync(command, { shell: true, stdio: 'inherit', env });
}

function canRun(file: string) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
