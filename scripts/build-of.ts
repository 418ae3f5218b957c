import { execFileSync, execSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';

/** Builds a commit in a folder of its own, with the packages that it asks for. The folder goes when the script ends. */
export function buildOf(commit: string) {
  const folder = mkdtempSync(join(tmpdir(), 'build-'));
  process.on('exit', () => {
    rmSync(folder, { recursive: true, maxRetries: 9 });
    execSync('git worktree prune');
  });
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));
  execFileSync('git', ['worktree', 'add', '--detach', folder, commit], { stdio: 'inherit' });
  execSync('npm run build', { cwd: folder, stdio: 'inherit' });
  return relative('', join(folder, 'dist'));
}
