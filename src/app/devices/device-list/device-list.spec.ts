import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { DeviceCounts, DeviceFilters, StoreGroup } from '@api/device-kind.records';
import type { ReplyEnvelope } from '@core/request.service';
import { of, Subject } from 'rxjs';
import { DeviceList } from './device-list';

const asked: string[] = [];
const note = (call: string, { parameters }: DeviceFilters) =>
  asked.push(`${call} ${parameters.map(({ field, values }) => `${field}=${values}`).join(' ')}`);
let counting: Subject<ReplyEnvelope<DeviceCounts>>;

@Component({ template: '' })
class ListPage {
  readonly list = new DeviceList(
    {
      deviceTabList: query => (note('counts', query), (counting = new Subject())),
      getDeviceList: query => (note('stores', query), of({ code: 0, data: [] as StoreGroup[] })),
      deviceStoreList: () => of({ code: 0, data: [] }),
    },
    { refreshOn: 'listRefresh', filters: ({ status, deviceId }) => [status, deviceId] },
  );
}

describe('a device list that shows what the counts name', () => {
  const due = (counts: DeviceCounts) => counts.filterReplaceDevices ?? [];
  const settle = () => new Promise(resolve => setTimeout(resolve, 5));
  const since = () => asked.splice(0);

  it('waits for the counts, follows newer ones, and goes back to a status', async () => {
    const { list } = TestBed.createComponent(ListPage).componentInstance;
    list.open();
    list.among(due);
    await settle();
    expect(since()).toEqual(['counts status=']);
    counting.next({ code: 0, data: { statusTab: {}, filterReplaceDevices: ['a', 'b'] } });
    await settle();
    expect(since()).toEqual(['stores status= deviceId=a,b']);

    list.refresh();
    counting.next({ code: 0, data: { statusTab: {}, filterReplaceDevices: ['b'] } });
    await settle();
    expect(since()).toEqual(['counts status=', 'stores status= deviceId=b']);

    list.show('idle');
    await settle();
    expect(since()).toEqual(['stores status=idle deviceId=']);
  });
});
