/*
 * Checks which page certificationPage picks for a given state and kind of certification, one test
 * for each row of a table.
 */
import type { OperatorRecord } from '@core/user-info.service';
import { certificationPage } from './certification';

describe('the way on with a certification', () => {
  // Kind 7 stands for an unknown one: even in state 1 it leads back to the real-name page.
  const ways: [authStatus: number, idAuthType: number, page: string][] = [
    [0, 0, '/my/real-name'],
    [1, 0, '/my/personal-authentication 1'],
    [2, 0, '/my/personal-authentication 2'],
    [1, 1, '/my/enterprise-authentication 1'],
    [2, 1, '/my/enterprise-authentication 2'],
    [1, 7, '/my/real-name'],
    [3, 0, '/my/certification-result'],
    [4, 1, '/my/certification-result'],
  ];
  for (const [authStatus, idAuthType, page] of ways) {
    it(`leads from state ${authStatus}, kind ${idAuthType} to ${page}`, () => {
      const { route, queryParams } = certificationPage({ authStatus, idAuthType } as OperatorRecord);
      // A missing step is filtered out, so such pages compare by route alone.
      expect([route, queryParams?.stepIndex].filter(Boolean).join(' ')).toBe(page);
    });
  }
});
