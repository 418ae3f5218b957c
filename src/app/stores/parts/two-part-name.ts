/** The two parts of a name, before and after its last "-"; a name without one is all first part. */
export function splitName(name: string): [string, string] {
  const at = name.lastIndexOf('-');
  return at < 0 ? [name, ''] : [name.slice(0, at), name.slice(at + 1)];
}
