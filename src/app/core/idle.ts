/** Settles when the phone has nothing more urgent to do, at the latest after a second. */
export function idle() {
  return new Promise<void>(resolve => {
    // What is left to do when the app goes to the background has no later moment.
    if (document.hidden) resolve();
    else if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: 1000 });
    // Safari has no idle callback; a short pause serves there.
    else setTimeout(resolve, 100);
  });
}
