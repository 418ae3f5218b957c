/** One entry of a checklist. Entries may carry more fields; they come back with the choice. */
export interface ChecklistEntry {
  /** -1 is the leading entry "不限". */
  id: number | string;
  name: string;
  choose?: boolean;
}

const ALL = -1;

/** Puts "不限" in front, marked while nothing else is. An empty list stays empty. */
export function withLeadingEntry<Entry extends ChecklistEntry>(list: Entry[]): (Entry | ChecklistEntry)[] {
  const entries = list.filter(entry => entry.id !== ALL);
  if (!entries.length) return entries;
  return [{ id: ALL, name: '不限', choose: !entries.some(entry => entry.choose) }, ...entries];
}

/** The marked entries without "不限", in list order. */
export function marked<Entry extends ChecklistEntry>(list: Entry[]) {
  return list.filter(entry => entry.choose && entry.id !== ALL);
}

/** Marks this entry and no other; "不限" when absent. */
export function markOnly(list: ChecklistEntry[], only?: ChecklistEntry) {
  for (const entry of list) entry.choose = only ? entry === only : entry.id === ALL;
}

/** What a tap does where several may be chosen: "不限" stands alone, any other entry flips. */
export function flip(list: ChecklistEntry[], tapped: ChecklistEntry) {
  if (tapped.id === ALL) return markOnly(list);
  tapped.choose = !tapped.choose;
  for (const entry of list) if (entry.id === ALL) entry.choose = false;
}

export const confirmLabel = (count: number) => (count ? `确定(已选${count}个)` : '确定');
