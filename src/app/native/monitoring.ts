/** Real-user monitoring: who uses the app, and which of its errors come up. */
export interface MonitoringSettings {
  /** The project of the monitoring service; without one nothing is sent. */
  pid: string;
  endpoint: string;
  username: string;
}

/** Starts monitoring for this run. */
export function startMonitoring({ pid, endpoint, username }: MonitoringSettings) {
  if (!pid || !endpoint) return;
  const send = (type: string, message?: string) =>
    navigator.sendBeacon(endpoint, JSON.stringify({ pid, username, type, message, time: Date.now() }));
  send('start');
  addEventListener('error', ({ message }) => send('error', message));
  addEventListener('unhandledrejection', ({ reason }) => send('error', String(reason)));
}
