/*
 * Runs SalesPointsService against a stubbed RequestService and compares what callers receive with
 * what the platform sent. Each case is a row of title, call, sent data and expected data, and one
 * test body serves them all. The stub ignores its arguments and answers GET and POST alike, so the
 * cases pin down the reshaping of replies, not paths or queries.
 */
import { TestBed } from '@angular/core/testing';
import { RequestService } from '@core/request.service';
import { firstValueFrom, type Observable, of } from 'rxjs';
import { SalesPointsService } from './sales-points.service';

describe('SalesPointsService gives every list and record the same form', () => {
  // Used in two ways: the list of hours passes it through unchanged, while the store detail must
  // arrive at it by joining its lists.
  const hours = { businessStartTime: '08:00,12:00', businessEndTime: '10:00,14:00' };
  const cases: [string, (client: SalesPointsService) => Observable<unknown>, unknown, unknown][] = [
    [
      'the filter list of service subjects',
      client => client.getFiltrateServiceSubject(),
      [
        { id: 1, name: '青湖大学', storeList: [{ storeId: 2, name: 'A-1', approvedStatus: '02' }] },
        { id: 3, name: '空' },
      ],
      [
        {
          serviceSubjectId: 1,
          serviceSubjectName: '青湖大学',
          stores: [{ storeId: 2, storeName: 'A-1', approvedStatus: '02' }],
        },
        { serviceSubjectId: 3, serviceSubjectName: '空', stores: [] },
      ],
    ],
    ['a list that was left out because it is empty', client => client.getFiltrateServiceSubject(), null, []],
    [
      'the hours of many stores',
      client =>
        client.getServiceAndStoreTimeList({ type: 1, storeName: '', serviceSubjectId: '', storeIds: [] }),
      [
        {
          serviceSubjectName: '青湖大学',
          storeCount: 1,
          storeList: [{ storeId: 2, storeName: 'A-1', ...hours }],
        },
      ],
      [
        {
          serviceSubjectName: '青湖大学',
          storeCount: 1,
          stores: [{ storeId: 2, storeName: 'A-1', ...hours }],
        },
      ],
    ],
    [
      'the detail of a store',
      client => client.getStoreDetail(2),
      {
        name: 'A-1',
        businessType: { washer: 1 },
        businessInfos: [
          { category: 'washer', businessStartTime: ['08:00', '12:00'], businessEndTime: ['10:00', '14:00'] },
        ],
      },
      { name: 'A-1', businessType: { washer: 1 }, businessInfos: [{ category: 'washer', ...hours }] },
    ],
  ];

  it.each(cases)('%s', async (_, ask, sent, expected) => {
    const reply = () => of({ code: 0, data: sent });
    // The stub must be registered before the service is injected, because the service takes its
    // RequestService while it is being constructed.
    TestBed.configureTestingModule({
      providers: [{ provide: RequestService, useValue: { get: reply, post: reply } }],
    });
    // The whole reply is compared, so `code` has to survive the change of `data`.
    expect(await firstValueFrom(ask(TestBed.inject(SalesPointsService)))).toEqual({
      code: 0,
      data: expected,
    });
  });
});
