/** A function that a menu offers. */
export interface MenuEntry {
  /** What else the app knows it by; empty when nothing refers to it. */
  code?: string;
  name: string;
  /** A name from the app's icon set. */
  iconfont: string;
  /** The path, and what follows it; empty while the function does not exist yet. */
  route?: string[];
  queryParams?: Record<string, string | number | undefined>;
  /** Whoever fails this permission spec does not see the entry. */
  permission?: string;
  /** One line on the devices that are meant. */
  tip?: string;
  /** The same function for each kind of device: a tap offers the choice. */
  config?: MenuEntry[];
}
