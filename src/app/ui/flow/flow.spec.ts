import { effect, Injector, runInInjectionContext, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import type { ReplyEnvelope } from '@core/request.service';
import { AlertController } from '@ionic/angular';
import { Observable, of, Subject, throwError } from 'rxjs';
import { command } from './command';
import { latest } from './latest';
import { PagedList } from './paged-list';
import { pollUntil } from './poll-until';

const ok = <T>(data?: T): ReplyEnvelope<T> => ({ code: 0, data });
const refused: ReplyEnvelope<never> = { code: 5 };

/** Calls that a test answers when and how it likes. */
class Calls<T> {
  readonly asked: unknown[][] = [];
  readonly replies: Subject<ReplyEnvelope<T>>[] = [];
  readonly send = (...args: unknown[]): Observable<ReplyEnvelope<T>> => {
    this.asked.push(args);
    return this.replies[this.replies.push(new Subject()) - 1];
  };
  answer(index: number, reply: ReplyEnvelope<T>) {
    this.replies[index].next(reply);
    this.replies[index].complete();
  }
}

const inContext = <T>(make: () => T) => runInInjectionContext(TestBed.inject(Injector), make);

describe('PagedList', () => {
  const two = [1, 2];
  const setUp = () => {
    const calls = new Calls<number[]>();
    return {
      calls,
      list: inContext(
        () =>
          new PagedList(
            (query, { skip, limit }) => calls.send(query, skip, limit),
            (rows: number[]) => rows,
            { keyOf: row => row, pageSize: 2 },
          ),
      ),
    };
  };

  it('asks a failed page again, and never shows a row twice', async () => {
    const { calls, list } = setUp();
    list.load('A');
    calls.answer(0, ok(two));
    list.more();
    list.more();
    calls.replies[1].error(new Error('offline'));
    expect(list.failed()).toBe(true);
    expect(list.rows()).toEqual(two);
    list.more();
    expect(calls.asked).toEqual([
      ['A', 0, 2],
      ['A', 2, 2],
      ['A', 2, 2],
    ]);
    calls.answer(2, ok([2, 3]));
    await vi.waitFor(() => expect(list.rows()).toEqual([...two, 3]));
    list.more();
    calls.answer(3, ok([3]));
    expect(list.rows()).toEqual([...two, 3]);
    expect(list.noMore()).toBe(true);
  });

  it('goes on behind a page that new rows have filled with old ones', async () => {
    const { calls, list } = setUp();
    list.load('A');
    calls.answer(0, ok(two));
    list.more();
    calls.answer(1, ok(two));
    list.more();
    expect(calls.asked.at(-1)).toEqual(['A', 4, 2]);
    calls.answer(2, ok([3]));
    await vi.waitFor(() => expect(list.rows()).toEqual([...two, 3]));
  });

  it('renews all the rows in hand at once where they stand, also on the second try', async () => {
    const { calls, list } = setUp();
    list.load('A');
    calls.answer(0, ok(two));
    list.more();
    calls.answer(1, ok([3]));
    await vi.waitFor(() => expect(list.busy()).toBe(false));
    const begun = list.begun();
    list.renew();
    calls.answer(2, refused);
    expect([list.rows(), list.outOfDate()]).toEqual([[...two, 3], true]);
    list.retry();
    expect(calls.asked.slice(2)).toEqual([
      ['A', 0, 4],
      ['A', 0, 4],
    ]);
    calls.answer(3, ok([0, 1, 2, 3]));
    await vi.waitFor(() => expect(list.rows()).toEqual([0, 1, 2, 3]));
    expect([list.begun(), list.noMore()]).toEqual([begun, false]);
  });

  it('draws a long page in a few frames', async () => {
    const { calls, list } = setUp();
    const twelve = Array.from({ length: 12 }, (_, id) => id);
    list.load('A');
    calls.answer(0, ok(twelve));
    expect(list.rows()).toEqual([0, 1]);
    expect(list.busy()).toBe(true);
    await vi.waitFor(() => expect(list.rows()).toEqual(twelve));
    expect(list.busy()).toBe(false);
  });

  it('shows only the newest question', () => {
    const { calls, list } = setUp();
    list.load('A');
    list.load('B');
    calls.answer(1, ok([2]));
    calls.answer(0, ok([1]));
    expect(list.rows()).toEqual([2]);
  });

  it('is empty only when the platform said so, and out of date when it did not say', () => {
    const { calls, list } = setUp();
    list.load('A');
    expect(list.empty()).toBe(false);
    calls.answer(0, refused);
    expect([list.empty(), list.outOfDate()]).toEqual([false, false]);
    list.reload();
    calls.answer(1, ok());
    expect(list.empty()).toBe(true);
    list.reload();
    calls.answer(2, ok(two));
    list.reload();
    calls.answer(3, refused);
    expect([list.rows(), list.outOfDate()]).toEqual([two, true]);
  });
});

describe('latest', () => {
  it('never shows the answer to an older question', () => {
    const calls = new Calls<string>();
    const income = inContext(() => latest((store: string) => calls.send(store)));
    income.load('A');
    calls.answer(0, ok('income of A'));
    income.load('B');
    expect(income.value()).toBeUndefined();
    income.load('C');
    calls.answer(1, ok('income of B'));
    expect(income.value()).toBeUndefined();
    calls.answer(2, ok('income of C'));
    income.reload();
    expect(income.value()).toBe('income of C');
    calls.answer(3, refused);
    expect([income.value(), income.state()]).toEqual(['income of C', 'failed']);
  });

  it('of a question asked again beside a slow one, keeps the later answer whichever comes first', async () => {
    const calls = new Calls<string>();
    const washer = inContext(() => latest((id: string) => calls.send(id)));
    washer.load('A');
    calls.answer(0, ok('idle'));
    const reloaded = washer.reload();
    washer.beside(calls.send('A'));
    calls.answer(2, ok('working'));
    calls.answer(1, ok('idle'));
    expect([washer.value(), await reloaded]).toEqual(['working', 'working']);

    washer.beside(calls.send('A'));
    washer.load('B');
    calls.answer(3, ok('working'));
    expect(washer.value()).toBeUndefined();
  });

  it('asked by an effect, follows the question and not what its request reads', () => {
    const [store, operator] = [signal('A'), signal('owner')];
    const calls = new Calls<string>();
    inContext(() => {
      const income = latest((one: string) => calls.send(one, operator()));
      effect(() => void income.load(store()));
    });
    TestBed.tick();
    operator.set('staff');
    TestBed.tick();
    store.set('B');
    TestBed.tick();
    expect(calls.asked).toEqual([
      ['A', 'owner'],
      ['B', 'staff'],
    ]);
  });
});

describe('pollUntil', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    ['the answer comes', [ok(1), throwError(() => new Error('offline')), ok(3)], 3, 3],
    ['the tries run out', [ok(1), refused, ok(2), ok(1), ok(3)], undefined, 4],
  ])('ends when %s', async (_, answers, result, asked) => {
    let count = 0;
    const poll = inContext(() =>
      pollUntil(() => ({
        every: 2000,
        tries: 4,
        ask: () => {
          const answer = answers[count++];
          return answer instanceof Observable ? answer : of(answer as ReplyEnvelope<number>);
        },
        reached: (data: number) => data === 3,
      })),
    );
    const run = poll(undefined);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(await run).toBe(result);
    expect(count).toBe(asked);
  });

  it('asks no more once its screen is gone, whoever begins anew', async () => {
    const ask = vi.fn(() => of(ok(1)));
    const poll = inContext(() => pollUntil(() => ({ every: 2000, ask, reached: () => false })));
    poll(undefined);
    await vi.advanceTimersByTimeAsync(4000);
    TestBed.resetTestingModule();
    poll(undefined);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(ask).toHaveBeenCalledTimes(2);
  });
});

describe('command', () => {
  const setUp = (role: string) => {
    const router = { url: '/washers/1' };
    const alert = { present: async () => undefined, onDidDismiss: async () => ({ role }) };
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: AlertController, useValue: { create: async () => alert } },
      ],
    });
    const calls = new Calls<string>();
    const heard: string[] = [];
    const refund = inContext(() =>
      command((order: string) => ({
        ask: { message: '确定退款？', confirm: '确定' },
        send: () => calls.send(order),
        reload: how => heard.push(how?.quiet ? 'reload quietly' : 'reload'),
        changed: () => heard.push('changed'),
        done: () => void heard.push('done'),
        failed: () => heard.push('failed'),
      })),
    );
    return { router, calls, heard, refund };
  };
  const settled = () => new Promise(resolve => setTimeout(resolve));

  it('sends one request for a double tap, with the target of the first', async () => {
    const { calls, heard, refund } = setUp('confirm');
    refund('order 1');
    refund('order 2');
    await settled();
    refund('order 2');
    expect(calls.asked).toEqual([['order 1']]);
    calls.answer(0, ok());
    expect(heard).toEqual(['reload', 'changed', 'done']);
    expect(refund.running()).toBe(false);
  });

  it('bars further taps while it finds out what to do, and does nothing once the operator has left', async () => {
    const { router, calls } = setUp('confirm');
    const answers: ((isFree: boolean) => void)[] = [];
    const drain = inContext(() =>
      command(async () => {
        const isFree = await new Promise(resolve => answers.push(resolve));
        return isFree ? { send: () => calls.send('drain') } : undefined;
      }),
    );
    drain();
    drain();
    expect(answers.length).toBe(1);
    answers[0](false);
    await settled();
    drain();
    router.url = '/home';
    answers[1](true);
    await settled();
    expect(calls.asked).toEqual([]);
    expect(drain.running()).toBe(false);
  });

  it.each([
    ['the operator cancels', 'cancel', '/washers/1'],
    ['he confirms when its page is gone', 'confirm', '/home'],
  ])('sends nothing when %s', async (_, role, url) => {
    const { router, calls, refund } = setUp(role);
    refund('order 1');
    router.url = url;
    await settled();
    expect(calls.asked).toEqual([]);
    expect(refund.running()).toBe(false);
  });

  it('tells other screens, but does not act on a page that the operator has left', async () => {
    const { router, calls, heard, refund } = setUp('confirm');
    refund('order 1');
    await settled();
    router.url = '/home';
    calls.answer(0, ok());
    expect(heard).toEqual(['reload', 'changed']);
  });

  it.each([
    ['a refusal without a message', (calls: Calls<string>) => calls.answer(0, refused)],
    ['a lost reply', (calls: Calls<string>) => calls.replies[0].error(new Error('offline'))],
  ])('takes %s for a failure, and asks quietly what became of it', async (_, answer) => {
    const { calls, heard, refund } = setUp('confirm');
    refund('order 1');
    await settled();
    answer(calls);
    expect(heard).toEqual(['reload quietly', 'failed']);
  });
});
