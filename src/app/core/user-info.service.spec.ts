/*
 * Checks how the operator's record, rights and account list follow the token through sign-ins,
 * switches and lost connections. Requests are replaced by subjects that a test answers or breaks
 * in the order it likes, which is how late replies are staged. `useToken` starts a session,
 * `userInfoData` asks for the record, and `answer` delivers it together with the permission list.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { PermissionService } from './permission.service';
import { ReplyEnvelope, RequestService } from './request.service';
import { OperatorRecord, UserInfoService } from './user-info.service';
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';

/**
 * The expiry of 4e9 seconds lies in the year 2096, so the token counts as valid.
 */
const tokenOf = (id: number) => `x.${btoa(JSON.stringify({ id, exp: 4e9 }))}.x`;
const owner = {
  id: 1,
  loginType: 'franchisee',
  username: '周老板',
  mobile: '13800000001',
  managerId: 11,
} as const;
/**
 * The role gives 100 and 200, the exclusion takes 200 away and the addition brings 500, which
 * leaves 100 and 500.
 */
const staff: OperatorRecord = {
  id: 2,
  loginType: 'Manager',
  username: '小李',
  mobile: '13800000002',
  managerId: 12,
  shouldHavePermission: [100, 200],
  excludePermissions: [200],
  includePermissions: [500],
};
const permissions = [
  { id: 100, title: '', permission: 'storeInfo' },
  { id: 200, title: '', permission: 'priceInfo' },
  { id: 500, title: '', permission: 'marketingInfo' },
];

describe('the operator record', () => {
  let replies: Subject<ReplyEnvelope<OperatorRecord>>[];
  let service: UserInfoService;
  let rights: PermissionService;

  // `index` counts the requests in the order they were made. The two empty waits let the service
  // get from the reply to its call for the permission list, which can then be flushed; the last
  // wait lets the rights settle.
  const answer = async (index: number, data: OperatorRecord) => {
    replies[index].next({ code: 0, data });
    await Promise.resolve();
    await Promise.resolve();
    for (const file of TestBed.inject(HttpTestingController).match(() => true)) file.flush(permissions);
    await new Promise(resolve => setTimeout(resolve));
  };

  beforeEach(() => {
    localStorage.clear();
    replies = [];
    // `push` returns the new length, so one less is the place of the subject just added.
    const request = { get: () => replies[replies.push(new Subject()) - 1] };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: RequestService, useValue: request },
      ],
    });
    service = TestBed.inject(UserInfoService);
    rights = TestBed.inject(PermissionService);
  });

  it('gives a staff member the rights of the role, with what is taken from it and added to it', async () => {
    service.useToken(tokenOf(2));
    service.userInfoData();
    await answer(0, staff);
    const passed = [
      '',
      'storeInfo',
      'priceInfo',
      'priceInfo/marketingInfo',
      'storeInfo|marketingInfo',
      'franchisee',
    ];
    // `priceInfo` fails because 200 was excluded, yet with a slash one held permission is enough.
    // The owner's role is refused to a manager.
    expect(passed.map(spec => rights.checkPermission(spec))).toEqual([true, true, false, true, true, false]);
  });

  it("never lets a new session inherit the former operator's record and rights", async () => {
    service.useToken(tokenOf(1));
    service.userInfoData();
    await answer(0, owner);
    expect(rights.checkPermission('franchisee')).toBe(true);

    service.useToken(tokenOf(2));
    // The phone still holds the record of operator 1, but its id doesn't match the new token.
    expect(service.getUserInfo()).toBeUndefined();
    expect(rights.checkPermission('storeInfo')).toBe(false);
  });

  it('drops a reply that comes after a switch, and keeps each account its own token', async () => {
    service.useToken(tokenOf(1));
    service.userInfoData();
    service.useToken(tokenOf(2));
    service.userInfoData();
    // The second question is answered first. The owner's reply then finds another token in use
    // than when it was asked for, and neither record nor account list may change.
    await answer(1, staff);
    await answer(0, owner);
    expect(service.getUserInfo()?.id).toBe(2);
    expect(service.getAccounts().map(({ userId, token, isCurrent }) => [userId, token, isCurrent])).toEqual([
      [2, tokenOf(2), true],
    ]);
  });

  it('gives the rights of last time to who comes back, and none to who signs in anew', async () => {
    service.useToken(tokenOf(1));
    service.userInfoData();
    await answer(0, owner);
    service.useToken(tokenOf(2));
    service.userInfoData();
    const lose = async (index: number) => {
      replies[index].error(new Error('offline'));
      await new Promise(resolve => setTimeout(resolve));
    };
    await lose(1);
    // Operator 2 has never been stored here, so after the failure there is nothing to fall back
    // on.
    expect([service.isUnknown(), service.getUserInfo()]).toEqual([true, undefined]);

    // The platform writes the same id as text or as number.
    service.userInfoData();
    // Ids are compared as numbers, so the text "2" still matches the token's 2.
    await answer(2, { ...staff, id: '2' as never });
    service.useToken(tokenOf(1));
    service.userInfoData();
    await lose(3);
    // Account 1 is in the list, but without `restore` its record brings no rights.
    expect([service.isUnknown(), rights.roleType]).toEqual([true, '']);
    service.useToken(tokenOf(2));
    // Sets the stored record before the platform is asked, so the failure that follows leaves
    // record and role in place.
    service.restore();
    service.userInfoData();
    await lose(4);
    expect([service.isUnknown(), rights.roleType]).toEqual([false, 'Manager']);
  });

  it('updates a known account in place', async () => {
    service.useToken(tokenOf(1));
    service.userInfoData();
    await answer(0, owner);
    service.useToken(tokenOf(2));
    service.userInfoData();
    await answer(1, staff);
    service.userInfoData();
    await answer(2, { ...staff, username: '李经理' });
    // The second reply for operator 2 changes the name in the existing entry; its index stays 1
    // and no third entry appears.
    expect(service.getAccounts().map(({ index, name, isCurrent }) => [index, name, isCurrent])).toEqual([
      [0, '周老板', false],
      [1, '李经理', true],
    ]);
  });
});
