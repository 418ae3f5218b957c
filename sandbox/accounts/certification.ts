import type { Api } from '../api';

/** The certification of owners. Its record is part of the account. */
export function certification(api: Api) {
  api.get('commonality/capital/resetIdAuth', { rights: 'franchisee' }, (_, { operator }) => {
    operator.certification.authStatus = 0;
  });
}
