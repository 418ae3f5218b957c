let moment: Promise<void> | undefined;

/** Settles when the phone has nothing more urgent to do, at the latest after a second. All who wait share the moment. */
export function idle() {
  // What is left to do when the app goes to the background has no later moment.
  if (document.hidden) return Promise.resolve();
  moment ??= new Promise<void>(resolve => {
    if ('requestIdleCallback' in window) requestIdleCallback(() => resolve(), { timeout: 1000 });
    // Safari has no idle callback; a short pause serves there.
    else setTimeout(resolve, 100);
  }).then(() => void (moment = undefined));
  return moment;
}
