import permissions from '../src/assets/data/permissionList.json' with { type: 'json' };
import { Accounts, type Account } from './accounts/accounts';
import { Places } from './stores/places';
import { refuse } from './refuse';
import type { World } from './world';

/** What a handler knows besides the fields that it was sent. */
export interface Call {
  /** The account that is signed in. An open path has none. */
  readonly operator: Account;
  /** Whether the operator may see this store: an owner sees all of his own, a staff member those of his scope. */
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

/** Takes the JSON body, or the query (its values are texts). What it returns is the reply's `data`. */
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

/** What the app sends where a store is wanted and none is meant. */
const ANY_STORE = 'norvudefault';

/** A request whose sender nobody knows: the only refusal without an envelope. */
export class NotSignedIn extends Error {}

/** The paths that the sandbox knows, and the checks that all of them share. */
export class Api {
  private readonly routes: Route[] = [];

  constructor(private readonly world: World) {}

  /** In a path, ":name" stands for one piece that changes; it arrives among the fields. */
  get<Fields = Record<string, string>>(path: string, rules: Rules<Fields>, handler: Handler<Fields>) {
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
        return (fields: object, authorization?: string) =>
          this.answer(route, { ...fields, ...pieces }, authorization);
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

  private answer({ rules, handler }: Route, fields: Record<string, unknown>, authorization?: string) {
    this.world.catchUp();
    const operator = rules.open ? undefined : this.world.the(Accounts).signedIn(authorization);
    if (!operator && !rules.open) throw new NotSignedIn();
    if (operator && !this.passes(operator, rules.rights))
      refuse('您没有该操作的权限，请联系加盟商开通', 1403);

    const missing = (rules.needs as string[] | undefined)?.find(name => isEmpty(fields[name]));
    if (missing) refuse(`缺少参数：${missing}`, 1400);

    const sees = (storeId: unknown) => !!operator && this.world.the(Places).sees(operator, storeId);
    const stores = [fields['storeId'], fields['storeIds']]
      .flat()
      .filter(id => !isEmpty(id) && id !== ANY_STORE);
    if (operator && !stores.every(sees)) refuse('营业点不存在，或不在您的管辖范围内', 1404);

    return handler(fields as never, {
      sees,
      may: spec => !!operator && this.passes(operator, spec),
      get operator() {
        if (!operator) throw new Error('An open path has no operator');
        return operator;
      },
    });
  }

  private passes(operator: Account, spec?: string) {
    if (!spec || !operator.staff) return true;
    const ids = this.world.the(Accounts).permissionIds(operator.staff);
    const held = permissions.filter(entry => ids.includes(entry.id)).map(entry => entry.permission);
    return spec.includes('/')
      ? spec.split('/').some(code => held.includes(code))
      : spec.split('|').every(code => held.includes(code));
  }
}

function isEmpty(value: unknown) {
  return value === undefined || value === null || value === '';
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
