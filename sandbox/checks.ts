/*
 * Builds the one function that vets a request: it lets the world catch up, finds the caller, then
 * tests rights, required fields and stores, in that order. The first failing test ends the
 * request. What passes gets a context back that answers further questions about rights and stores
 * for this caller.
 */
import permissions from '../src/assets/data/permissionList.json' with { type: 'json' };
import type { Account } from './accounts/account';
import { Accounts } from './accounts/accounts';
import { type Checks, NotSignedIn } from './api';
import { refuse } from './refuse';
import { Places } from './stores/places';
import type { World } from './world';

/** What the app sends where a store is wanted and none is meant. */
const ANY_STORE = 'norvudefault';

/** The checks that all paths share: sign-in, rights, required fields, and the stores that the caller may see. */
export function checksOf(world: World): Checks {
  // A slash asks for one of the codes, a bar for all of them: `a/b` passes with b alone, `a|b`
  // does not. An account without staff passes every spec.
  const passes = (operator: Account, spec?: string) => {
    if (!spec || !operator.staff) return true;
    const ids = world.the(Accounts).permissionIds(operator.staff);
    const held = permissions.filter(entry => ids.includes(entry.id)).map(entry => entry.permission);
    return spec.includes('/')
      ? spec.split('/').some(code => held.includes(code))
      : spec.split('|').every(code => held.includes(code));
  };

  return (rules, fields, authorization) => {
    world.catchUp();
    const operator = rules.open ? undefined : world.the(Accounts).signedIn(authorization);
    if (!operator && !rules.open) throw new NotSignedIn();
    if (operator && !passes(operator, rules.rights)) refuse('您没有该操作的权限，请联系加盟商开通', 1403);

    const missing = (rules.needs as string[] | undefined)?.find(name => isEmpty(fields[name]));
    if (missing) refuse(`缺少参数：${missing}`, 1400);

    const sees = (storeId: unknown) => !!operator && world.the(Places).sees(operator, storeId);
    // Either field may hold one id or a list; a request that names no store has nothing to test
    // and passes.
    const stores = [fields['storeId'], fields['storeIds']]
      .flat()
      .filter(id => !isEmpty(id) && id !== ANY_STORE);
    if (operator && !stores.every(sees)) refuse('营业点不存在，或不在您的管辖范围内', 1404);

    return {
      sees,
      may: spec => !!operator && passes(operator, spec),
      // Throws only when read, so an open path can still use the rest.
      get operator() {
        if (!operator) throw new Error('An open path has no operator');
        return operator;
      },
    };
  };
}

/**
 * 0 and false count as given.
 */
const isEmpty = (value: unknown) => value === undefined || value === null || value === '';
