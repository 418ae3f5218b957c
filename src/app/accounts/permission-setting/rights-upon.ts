/**
 * What somebody has given and taken away since `before`, upon the newest rights or stores: what a colleague, or an earlier
 * save of his own, has taken away meanwhile does not come back.
 */
export function rightsUpon<Entry>(newest: Entry[], mine: Entry[], before: Entry[]): Entry[] {
  return [
    ...mine.filter(id => newest.includes(id) || !before.includes(id)),
    ...newest.filter(id => !before.includes(id) && !mine.includes(id)),
  ];
}
