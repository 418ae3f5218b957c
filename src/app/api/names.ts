/** The word for a code. A number and its text are the same code. */
export type NameOf = (code: string | number | null | undefined) => string;

/** Turns a table of words into a lookup; a code outside the table gives the fallback. */
export function names(words: Record<string, string>, fallback = '未知'): NameOf {
  return code => (Object.hasOwn(words, String(code)) ? words[String(code)] : fallback);
}
