/**
 * What somebody has given and taken away since `before`, upon the newest rights: what a colleague, or an earlier save of his
 * own, has taken away meanwhile does not come back.
 */
export function rightsUpon(newest: number[], mine: number[], before: number[]): number[] {
  return [
    ...mine.filter(id => newest.includes(id) || !before.includes(id)),
    ...newest.filter(id => !before.includes(id) && !mine.includes(id)),
  ];
}
