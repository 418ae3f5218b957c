import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { DeviceCounts, DeviceFilters, StoreGroup } from '@api/device-kind.records';
import type { ReplyEnvelope } from '@core/request.service';
import { firstValueFrom, of, Subject } from 'rxjs';
import { DeviceChangesService } from '../device-changes.service';
import { DeviceList } from './device-list';

const asked: string[] = [];
const note = (call: string, { parameters }: DeviceFilters) => {
  const told = parameters.filter(({ field, values }) => field !== 'storeIds' || values.length);
  asked.push(`${call} ${told.map(({ field, values }) => `${field}=${values}`).join(' ')}`);
};
let counting: Subject<ReplyEnvelope<DeviceCounts>>;
const devices: Record<string, { virtualId: string }[]> = {};

@Component({ template: '' })
class ListPage {
  readonly list = new DeviceList(
    {
      deviceTabList: query => (note('counts', query), (counting = new Subject())),
      getDeviceList: query => (note('stores', query), of({ code: 0, data: [] as StoreGroup[] })),
      deviceStoreList: query => {
        note('devices', query);
        const stores = query.parameters.find(({ field }) => field === 'storeIds')?.values ?? [];
        return of({ code: 0, data: stores.flatMap(store => devices[String(store)]) });
      },
    },
    {
      refreshOn: 'washerDeviceListRefresh',
      filters: ({ status, deviceId, storeIds }) => [status, deviceId, storeIds],
    },
  );
}

const settle = () => new Promise(resolve => setTimeout(resolve, 5));
const since = () => asked.splice(0);

describe('a device list that shows what the counts name', () => {
  const due = (counts: DeviceCounts) => counts.filterReplaceDevices ?? [];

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

  it('shows no other devices in a store that is opened when newer counts were lost', async () => {
    devices[1] = [{ virtualId: 'b' }];
    const fixture = TestBed.createComponent(ListPage);
    const { list } = fixture.componentInstance;
    const named = { code: 0, data: { statusTab: {}, filterReplaceDevices: ['b'] } };
    list.open('all');
    await settle();
    counting.next(named);
    list.among(due);
    await settle();
    fixture.detectChanges();
    TestBed.inject(DeviceChangesService).note();
    fixture.detectChanges();
    counting.error(new Error('no answer'));
    since();
    list.devicesOf({ storeId: 1 }).subscribe();
    expect(since()).toEqual(['counts status=all', 'devices status= deviceId=b storeIds=1']);

    // Asked for under another status, they name nothing until they come.
    list.refresh();
    since();
    list.devicesOf({ storeId: 1 }).subscribe();
    expect(since()).toEqual([]);
    counting.next(named);
    await settle();
    expect(since()).toContain('devices status= deviceId=b storeIds=1');
  });
});

describe('a device list with open stores', () => {
  it('asks once for all of them after a change, and finds where a new device stands', async () => {
    Object.assign(devices, { 1: [{ virtualId: 'a' }], 2: [{ virtualId: 'b' }, { virtualId: 'c' }] });
    const fixture = TestBed.createComponent(ListPage);
    const { list } = fixture.componentInstance;
    const shown: Record<string, string[]> = {};
    for (const storeId of [1, 2]) {
      const renew = async () => {
        const { data } = await firstValueFrom(list.devicesOf({ storeId }));
        shown[storeId] = data?.map(({ virtualId }) => virtualId) ?? [];
      };
      await renew();
      list.openStores.set(storeId, () => void renew());
    }
    const change = async () => {
      fixture.detectChanges();
      since();
      TestBed.inject(DeviceChangesService).note();
      fixture.detectChanges();
      await settle();
      return since().filter(question => question.startsWith('devices'));
    };

    devices[2].pop();
    expect(await change()).toEqual(['devices status= deviceId= storeIds=1,2']);
    expect(shown).toEqual({ 1: ['a'], 2: ['b'] });
    devices[1].push({ virtualId: 'd' });
    await change();
    expect(shown).toEqual({ 1: ['a', 'd'], 2: ['b'] });

    // On a bad line the counts are lost: whoever asks a store again gets them, too.
    list.open();
    await settle();
    counting.error(new Error('no answer'));
    since();
    list.openStores.get(1)!();
    expect(since()).toEqual(['counts status=', 'devices status= deviceId= storeIds=1']);
  });

  it('is asked for anew when something done from a list that he has left ends', async () => {
    const [left, here] = [TestBed.createComponent(ListPage), TestBed.createComponent(ListPage)];
    here.componentInstance.list.open();
    await settle();
    here.detectChanges();
    left.destroy();
    since();
    left.componentInstance.list.refresh();
    here.detectChanges();
    expect(since()).toEqual(['counts status=']);
  });
});
