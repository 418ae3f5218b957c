// Lint, types, units and build side by side, then the journeys if all of that is green. The last line counts the tests.
import { spawn } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';
import { prepareBrowser } from './chromium';

rmSync('test-results', { recursive: true, force: true });
prepareBrowser();

const green =
  (await together({
    'lint and format': 'npm run lint',
    types: 'npm run types',
    units: 'npm run unit',
    build: 'npm run build',
  })) && (await journeys());

const { passed, failed } = countTests();
// A step that is red without a failed test (lint, types, build) counts as one failure.
console.log(`\n${passed} passed, ${failed || (green ? 0 : 1)} failed`);
process.exitCode = green ? 0 : 1;

/** In the open: they take minutes. */
async function journeys() {
  console.log('\n— journeys');
  return (await run('npm run journeys', 'inherit')).ok;
}

/** Runs commands side by side and prints only what they complain about. */
async function together(commands: Record<string, string>) {
  console.log(`— ${Object.keys(commands).join(', ')}`);
  const results = Object.entries(commands).map(async ([name, command]) => {
    const { ok, output } = await run(command, 'pipe');
    if (!ok) console.log(`\n${name}:\n${output}`);
    return ok;
  });
  return (await Promise.all(results)).every(Boolean);
}

function run(command: string, stdio: 'inherit' | 'pipe') {
  return new Promise<{ ok: boolean; output: string }>(resolve => {
    let output = '';
    const child = spawn(command, { shell: true, stdio });
    for (const stream of [child.stdout, child.stderr]) stream?.on('data', text => (output += text));
    child.on('close', code => resolve({ ok: code === 0, output }));
  });
}

/** Adds up what the two test runners reported; one that did not run has nothing to report. */
function countTests() {
  const units = readReport<{ numPassedTests: number; numFailedTests: number }>('units');
  const journeys = readReport<{ stats: { expected: number; flaky: number; unexpected: number } }>(
    'journeys',
  )?.stats;
  return {
    passed: (units?.numPassedTests ?? 0) + (journeys?.expected ?? 0) + (journeys?.flaky ?? 0),
    failed: (units?.numFailedTests ?? 0) + (journeys?.unexpected ?? 0),
  };
}

function readReport<Report>(name: string): Report | undefined {
  try {
    return JSON.parse(readFileSync(`test-results/${name}.json`, 'utf8'));
  } catch {
    return undefined;
  }
}
