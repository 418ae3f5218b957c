/*
 * Checks when a `DeviceList` asks its source for counts and stores, and with which filters. The
 * fake source writes each call into `asked`; stores and devices answer at once, while counts stay
 * open until a test calls `answer`. Each test starts with the counts of `open` still under way and
 * an emptied log.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { DeviceCounts, DeviceFilters, StoreGroup } from '@api/device-kind.records';
import { EventsBusService } from '@core/events-bus.service';
import type { ReplyEnvelope } from '@core/request.service';
import { of, Subject } from 'rxjs';
import { DeviceList } from './device-list';

const asked: string[] = [];
/**
 * Values print joined by commas, so an empty filter leaves nothing after its equals sign:
 * `deviceId=`.
 */
const note = (call: string, { parameters }: DeviceFilters) =>
  asked.push(`${call} ${parameters.map(({ field, values }) => `${field}=${values}`).join(' ')}`);
/**
 * Replaced at each counts call, so `answer` reaches only the latest one.
 */
let counting: Subject<ReplyEnvelope<DeviceCounts>>;

@Component({ template: '' })
class ListPage {
  readonly list = new DeviceList(
    {
      deviceTabList: query => (note('counts', query), (counting = new Subject())),
      getDeviceList: query => (note('stores', query), of({ code: 0, data: [] as StoreGroup[] })),
      deviceStoreList: query => (note('devices', query), of({ code: 0, data: [] })),
    },
    {
      refreshOn: 'washerDeviceListRefresh',
      filters: ({ status, tag, deviceId }) => [status, tag, deviceId],
    },
  );
}

/** What the platform answers to the counts under way. */
const answer = async (reply?: DeviceCounts) => {
  if (reply) counting.next({ code: 0, data: reply });
  else counting.error(new Error('no answer'));
  counting.complete();
  // The list waits on promises; a timer turn lets them settle before the test looks at the log.
  await new Promise(resolve => setTimeout(resolve));
};
const since = () => asked.splice(0);

describe('a device list', () => {
  let list: ListPage['list'];
  beforeEach(() => {
    // The list calls `inject` in its constructor, so it has to be built as a component's field.
    list = TestBed.createComponent(ListPage).componentInstance.list;
    list.open('all');
    since();
  });

  it('that shows what the counts name waits for them, and follows newer ones', async () => {
    const due = (counts: DeviceCounts) => counts.filterReplaceDevices ?? [];
    list.among(due);
    expect(since()).toEqual([]);
    await answer({ statusTab: {}, filterReplaceDevices: ['a', 'b'] });
    expect(since()).toEqual(['stores status= tag= deviceId=a,b']);

    list.refresh();
    await answer();
    // Failed counts name no devices, so the stores fail too, without a call of their own.
    expect([since(), list.stores.failed()]).toEqual([['counts status= tag='], true]);
    // The retry finds the counts missed and asks for them again first.
    list.stores.retry();
    await answer({ statusTab: {}, filterReplaceDevices: ['b'] });
    expect(since()).toEqual(['counts status= tag=', 'stores status= tag= deviceId=b']);

    list.show('idle');
    // A tab drops the pick: stores are asked for at once, and the counts stay.
    expect(since()).toEqual(['stores status=idle tag= deviceId=']);
  });

  it('lets go of what was ticked when its devices have changed, not when an order has', () => {
    const events = TestBed.inject(EventsBusService);
    list.selection.toggle({ virtualId: 'a' } as never);
    events.$emit('orderListRefresh');
    // Two calls, counts and stores; the tick survives because `renew` alone does not clear.
    expect([since().length, list.selection.devices().length]).toEqual([2, 1]);
    events.$emit('washerDeviceListRefresh');
    expect([since().length, list.selection.devices().length]).toEqual([2, 0]);
  });

  it('keeps the chosen tip in sight when the counts no longer name it', async () => {
    const tip = { text: '长时离线', tag: 'offline', count: 2 };
    await answer({ statusTab: {}, customTab: [tip] });
    list.narrow(tip);
    expect(since()).toEqual(['stores status=all tag=offline deviceId=']);
    list.refresh();
    await answer({ statusTab: {}, customTab: [] });
    // The count falls from 2 to 0, since the new counts have come without this tag.
    expect(list.tips()).toEqual([{ ...tip, count: 0 }]);
  });
});
