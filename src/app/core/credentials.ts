/**
 * Takes the credentials out of what the app reports about itself, and what identifies a person or a bank account.
 * They travel in many wrappings: as fields, in JSON texts within JSON texts, in the queries of addresses, in the texts
 * of errors.
 */

type NameTest = (name: string) => boolean;

/** Which names hide their value: as a field, and as a parameter of an address. */
interface Rules {
  field: NameTest;
  parameter: NameTest;
}

const isCredential: NameTest = name =>
  /password|pwd|token|secret|^(authorization|routerpass|meshpass|psk2)$/i.test(name) || isPersonal(name);

/** The numbers of identity cards and bank accounts, and where the photos of those cards lie. */
const isPersonal: NameTest = name => /^idnumber|bank_?card|^imgurl$/i.test(name);

/** SMS codes are sent under these names. In a reply, `code` is its outcome and has to stay. */
const isSent: NameTest = name => isCredential(name) || /^(code|captcha|smscode)$/i.test(name);

const SENT: Rules = { field: isSent, parameter: isSent };
const RECEIVED: Rules = { field: isCredential, parameter: isCredential };
/** Errors and the app's own words: they name what was sent by its address only. */
const TOLD: Rules = { field: isCredential, parameter: isSent };

/** Nothing stays but the outcome. */
const SECRET: Rules = { field: () => true, parameter: () => true };

/** What the phone carries between the platform and a device: keys, and what proves that the device has them. */
const DEVICE_TALK = /\/ble\//;

/** The fields of the records that hold a request or a reply; all others hold the app's own words. */
const RULES_OF_FIELD: Record<string, Rules> = {
  reqUrl: SENT,
  reqParams: SENT,
  requestURL: SENT,
  params: SENT,
  header: SENT,
  resData: RECEIVED,
  response: RECEIVED,
};

/** A copy of a record without any credential. Every record passes here last, right before it is posted. */
export function withoutCredentials<T extends object>(record: T): T {
  const { reqUrl, requestURL } = record as { reqUrl?: unknown; requestURL?: unknown };
  const path = String(reqUrl || requestURL || '').split(/[?#]/)[0];
  const isTalk = DEVICE_TALK.test(path);
  // What ".../getPassword" answers in `data` may be the password itself.
  const answersSecret = isTalk || isCredential(path.slice(path.lastIndexOf('/') + 1));
  const rulesOf = (name: string): Rules => {
    if (isTalk && ['reqParams', 'params'].includes(name)) return SECRET;
    const rules = RULES_OF_FIELD[name] ?? TOLD;
    if (!answersSecret || rules === SENT) return rules;
    return { ...rules, field: field => field === 'data' || rules.field(field) };
  };
  const kept = Object.entries(record).filter(([name]) => !isCredential(name));
  return Object.fromEntries(kept.map(([name, value]) => [name, cleanValue(value, rulesOf(name))])) as T;
}

function cleanValue(value: unknown, rules: Rules, above: unknown[] = []): unknown {
  if (typeof value === 'string') return cleanText(value, rules);
  if (typeof value !== 'object' || value === null) return value;
  if (above.includes(value)) return undefined;
  const inside = [...above, value];
  if (Array.isArray(value)) return value.map(item => cleanValue(item, rules, inside));
  if ('toJSON' in value && typeof value.toJSON === 'function')
    return cleanValue(value.toJSON(), rules, inside);
  const fields = value instanceof Error ? { ...value, name: value.name, message: value.message } : value;
  return Object.fromEntries(
    Object.entries(fields)
      .filter(([name]) => !rules.field(name))
      .map(([name, field]) => [name, cleanValue(field, rules, inside)]),
  );
}

function cleanText(text: string, rules: Rules): string {
  if (!/^\s*["[{]/.test(text)) return cleanWords(text, rules);
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    return cleanWords(text, rules);
  }
  const clean = JSON.stringify(cleanValue(value, rules));
  return clean === JSON.stringify(value) ? text : clean;
}

/** Text that is no JSON as a whole: an address, a form body, an error's message, half a reply. */
function cleanWords(text: string, rules: Rules): string {
  // Of JSON that broke off or stands among words, nothing is kept from the first credential on.
  const credential = [...text.matchAll(/"([^"\\]+)\\*"\s*:/g)].find(([, name]) => rules.field(name));
  return text
    .slice(0, credential?.index)
    .replace(/\beyJ[\w-]+\.[\w-]+\.[\w-]*/g, '')
    .replace(/(^|[?#&\s])([^\s?#&=<>"]+=[^\s#<>"]*)/g, (_, start: string, query: string) => {
      const kept = query.split('&').flatMap(parameter => cleanParameter(parameter, rules));
      return kept.length || /\s/.test(start) ? start + kept.join('&') : '';
    });
}

/** The parameter, without what its own value hides; nothing when its name says that it is a credential. */
function cleanParameter(parameter: string, rules: Rules): string[] {
  const [name, ...rest] = parameter.split('=');
  if (rules.parameter(decoded(name))) return [];
  const value = decoded(rest.join('='));
  const clean = cleanText(value, rules);
  return [clean === value ? parameter : `${name}=${encodeURIComponent(clean)}`];
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
