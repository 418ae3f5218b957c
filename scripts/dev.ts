// The app with live reload on PORT, and behind it the sandbox, which starts anew when one of its files changes.
import { spawn } from 'node:child_process';

const port = Number(process.env['PORT'] ?? 8100);
const sandboxPort = String(port + 1);

const children = [
  run(['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'sandbox/main.ts'], {
    PORT: sandboxPort,
    HOST: '127.0.0.1',
    SHOWN_AT: `http://localhost:${port}`,
  }),
  run(
    [
      'node_modules/@angular/cli/bin/ng.js',
      'serve',
      '--port',
      String(port),
      '--host',
      process.env['HOST'] ?? 'localhost',
      '--proxy-config',
      'scripts/dev-proxy.mjs',
    ],
    { SANDBOX_PORT: sandboxPort },
  ),
];

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => children.forEach(child => child.kill(signal)));
}

function run(script: string[], env: Record<string, string>) {
  return spawn(process.execPath, script, { stdio: 'inherit', env: { ...process.env, ...env } });
}
