/** The name under which a tap is reported. */
export type TapName = (tap: string) => string;

/**
 * How the taps of a screen are reported: under the screen's name, "-" and their own. `exceptions` holds whole names for
 * taps that bear another one; an empty name reports nothing.
 */
export function tapNames(screen: string, exceptions: Record<string, string> = {}): TapName {
  return tap => exceptions[tap] ?? `${screen}-${tap}`;
}
