/** What an outlet gives, as the forms that bind a device offer it. */
export const TAP_MODES = [
  { id: 0, name: '热水（净化）' },
  { id: 1, name: '常温水（净化）' },
  { id: 2, name: '生活热水' },
];
export type TapMode = (typeof TAP_MODES)[number];
