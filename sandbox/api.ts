import type { Account } from './accounts/account';

/** What a handler knows besides the fields that it was sent. */
export interface Call {
  /** The account that is signed in. An open path has none. */
  readonly operator: Account;
  /** Whether the operator may see this store: an owner sees all of the company's, a staff member those of the account's scope. */
  sees(storeId: unknown): boolean;
  /** Whether the operator passes a permission spec, where only part of an answer depends on it. */
  may(spec: string): boolean;
}

export interface Rules<Fields> {
  /** Answers without a sign-in. */
  open?: true;
  /** The permission spec that the operator must pass, written as in the app: 'washerOrderRefund', 'franchisee'. */
  rights?: string;
  /** Fields that must be there and not be empty. */
  needs?: NoInfer<keyof Fields & string>[];
  /** The API that knows the path; the management API when absent. */
  base?: keyof typeof BASES;
}

/** A query as it arrives: whatever the app's record says, its values are texts. */
type Texts<Fields> = { [Name in keyof Fields]: string };

/** Takes the JSON body, or the query. What it returns is the reply's `data`. */
export type Handler<Fields> = (fields: Fields, call: Call) => unknown;

export const BASES = {
  management: '/api/manager_app/v1/',
  update: '/api/v1/',
  advertising: '/api/v1.1/',
};

interface Route {
  method: string;
  url: string;
  rules: Rules<unknown>;
  handler: Handler<never>;
}

/** A request whose sender nobody knows: the only refusal without an envelope. */
export class NotSignedIn extends Error {}

/** Lets a call pass, or refuses it. */
export type Checks = (rules: Rules<unknown>, fields: Record<string, unknown>, authorization?: string) => Call;

/** The paths that the sandbox knows. */
export class Api {
  private readonly routes: Route[] = [];

  constructor(private readonly check: Checks) {}

  /** In a path, ":name" stands for one piece that changes; it arrives among the fields. */
  get<Fields = Record<string, string>>(path: string, rules: Rules<Fields>, handler: Handler<Texts<Fields>>) {
    this.add('GET', path, rules as Rules<unknown>, handler as Handler<never>);
  }

  post<Fields = Record<string, unknown>>(path: string, rules: Rules<Fields>, handler: Handler<Fields>) {
    this.add('POST', path, rules as Rules<unknown>, handler as Handler<never>);
  }

  /** What answers a request, all checks included; nothing when nobody knows the path. */
  find(method: string, url: string) {
    for (const route of this.routes) {
      const pieces = route.method === method && matchPath(route.url, url);
      if (pieces) {
        return (fields: object, authorization?: string) => {
          const all = { ...fields, ...pieces };
          return route.handler(all as never, this.check(route.rules, all, authorization));
        };
      }
    }
    return undefined;
  }

  private add(method: string, path: string, rules: Rules<unknown>, handler: Handler<never>) {
    const url = BASES[rules.base ?? 'management'] + path;
    if (this.routes.some(route => route.method === method && route.url === url)) {
      throw new Error(`${method} ${path} is registered twice`);
    }
    const route = { method, url, rules, handler };
    if (url.includes(':')) this.routes.push(route);
    else this.routes.unshift(route);
  }
}

function matchPath(pattern: string, url: string): Record<string, string> | undefined {
  if (pattern === url) return {};
  const names = pattern.split('/');
  const values = url.split('/');
  if (!pattern.includes(':') || names.length !== values.length) return undefined;
  const pieces: Record<string, string> = {};
  for (const [index, name] of names.entries()) {
    if (name.startsWith(':')) pieces[name.slice(1)] = decodeURIComponent(values[index]);
    else if (name !== values[index]) return undefined;
  }
  return pieces;
}
