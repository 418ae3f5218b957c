/** Asks the sandbox, which knows what a phone meets outside the app: codes on devices, payments. */
export async function askSandbox<Reply>(path: string, body?: object): Promise<Reply | undefined> {
  try {
    const reply = await fetch(`sandbox/${path}`, body && { method: 'POST', body: JSON.stringify(body) });
    return reply.ok ? ((await reply.json()) as Reply) : undefined;
  } catch {
    return undefined;
  }
}
