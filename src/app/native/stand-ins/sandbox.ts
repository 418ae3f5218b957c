/** Asks the sandbox, which knows what a person would find around him: codes on devices, places of stores. */
export async function askSandbox<Reply>(path: string, body?: object): Promise<Reply | undefined> {
  try {
    const reply = await fetch(`sandbox/${path}`, body && { method: 'POST', body: JSON.stringify(body) });
    return reply.ok ? ((await reply.json()) as Reply) : undefined;
  } catch {
    return undefined;
  }
}
