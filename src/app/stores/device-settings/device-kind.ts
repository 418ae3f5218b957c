/** Which devices of the chosen stores a setting is for. It becomes a piece of the path: nothing else may. */
export type SetKind = 'water' | 'shower';

export const setKind = (type: unknown): SetKind => (type === 'shower' ? 'shower' : 'water');
