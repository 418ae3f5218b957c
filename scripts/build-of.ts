import { execFileSync, execSync } from 'node:child_process';
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** Builds a commit in a folder of its own, with the packages that it asks for. The folder goes when the script ends. */
export function buildOf(commit: string) {
  const folder = mkdtempSync(join(tmpdir(), 'build-'));
  execFileSync('git', ['worktree', 'add', '--detach', folder, commit], { stdio: 'inherit' });
  process.on('exit', () => execFileSync('git', ['worktree', 'remove', '--force', folder]));
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));
  execSync('npm run build', { cwd: folder, stdio: 'inherit' });
  return join(folder, 'dist');
}
