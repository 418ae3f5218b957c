/** What the search screen answers: a key and "_" before the text, or the text alone. */
export interface SearchAnswer {
  key: string;
  text: string;
}

/** Reads an answer. Only a key that was offered counts as one: a text may hold "_" itself. */
export function parseSearchAnswer(answer: string, offeredKeys: string): SearchAnswer {
  const at = answer.indexOf('_');
  const key = answer.slice(0, at);
  return at > 0 && offeredKeys.split(',').includes(key)
    ? { key, text: answer.slice(at + 1) }
    : { key: '', text: answer };
}
