/** Which devices of the chosen stores a setting is for. It becomes a piece of the path: nothing else may. */
export type SetKind = 'water' | 'shower';

export const setKind = (type: unknown): SetKind => (type === 'shower' ? 'shower' : 'water');

/** On how many devices a setting has succeeded; the reply to a success alone has both numbers. */
export const resultText = (name: string, { success, failed }: { success: number; failed: number }) =>
  `${name}成功${success}台，失败${failed}台`;
