import type { OperatorRecord } from '@core/user-info.service';

const STATES = ['未认证', '签订协议', '等待审核', '认证不通过', '已认证'];
export const CERTIFIED = 4;

/** How far the certification has come, in words. */
export function certificationState(authStatus?: number) {
  return STATES[authStatus ?? -1] ?? '';
}

/** The page on which an operator's certification goes on. */
export function certificationPage({ authStatus, idAuthType }: OperatorRecord) {
  const kind = { 0: 'personal', 1: 'enterprise' }[idAuthType ?? -1];
  if (kind && (authStatus === 1 || authStatus === 2)) {
    return { route: `/my/${kind}-authentication`, queryParams: { stepIndex: authStatus } };
  }
  return {
    route: authStatus === 3 || authStatus === CERTIFIED ? '/my/certification-result' : '/my/real-name',
  };
}
