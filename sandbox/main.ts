/*
 * Starts the sandbox server with port and host from the environment, then prints its address and
 * the accounts to log in with.
 */
import { PASSWORD } from './accounts/accounts';
import { Sandbox } from './server';

const port = Number(process.env['PORT'] ?? 8100);
const sandbox = new Sandbox({ say: console.log });

try {
  await sandbox.listen(port, process.env['HOST']);
} catch (error) {
  // Only a taken port gets a hint; other errors are printed whole.
  const busy = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(busy ? `Port ${port} is taken. Choose another one: PORT=8200 npm start` : error);
  process.exit(1);
}

console.log(`
  ${process.env['SHOWN_AT'] ?? sandbox.address}

  加盟商    13800000001   密码 ${PASSWORD}
  子账户    13800000002   密码 ${PASSWORD}   加盟商手机号 13800000001
  加盟商二  13800000003   密码 ${PASSWORD}

  短信验证码会显示在这里。Ctrl-C 结束。
`);

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => process.exit(0));
