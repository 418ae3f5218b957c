/*
 * Checks how lists, single answers, polls, taps and drafts behave when replies come late, out of
 * order, refused or not at all. Except for drafts and polls, a helper sends its requests through a
 * `Calls`, and the test answers them by index, in whatever order the case needs. Helpers are made
 * inside an injection context, because they inject what they depend on. For commands, the
 * providers must be configured before the first helper is made. Where work goes on in later turns,
 * frames or intervals, a test lets that time pass before it looks.
 */
import { effect, ElementRef, Injector, runInInjectionContext, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import type { ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { Observable, of, Subject, throwError } from 'rxjs';
import { command } from './command';
import { draft } from './draft';
import { latest } from './latest';
import { PagedList } from './paged-list';
import { pollUntil } from './poll-until';

/**
 * Code 0 is what a command takes for success. Without an argument this is a success that carries
 * no data, which a list takes for an empty answer.
 */
const ok = <T>(data?: T): ReplyEnvelope<T> => ({ code: 0, data });
/**
 * Any code but 0 is a refusal. It is still a reply, unlike an error on the stream, and a command
 * treats the two differently.
 */
const refused: ReplyEnvelope<never> = { code: 5 };

/** Calls that a test answers when and how it likes. */
class Calls<T> {
  /**
   * The arguments of call n stand at index n, and its reply at the same index in `replies`.
   */
  readonly asked: unknown[][] = [];
  readonly replies: Subject<ReplyEnvelope<T>>[] = [];
  /**
   * `push` gives the new length, so one less is the index of the subject just added. The call is
   * recorded when it is made, not when somebody subscribes.
   */
  readonly send = (...args: unknown[]): Observable<ReplyEnvelope<T>> => {
    this.asked.push(args);
    return this.replies[this.replies.push(new Subject()) - 1];
  };
  /**
   * A plain subject keeps nothing for later subscribers, so the code under test must have
   * subscribed before this runs. An index that has not been asked for yet throws here.
   */
  answer(index: number, reply: ReplyEnvelope<T>) {
    this.replies[index].next(reply);
    this.replies[index].complete();
  }
}

/**
 * The first injection builds the test injector, after which providers can no longer be configured.
 */
const inContext = <T>(make: () => T) => runInInjectionContext(TestBed.inject(Injector), make);

describe('PagedList', () => {
  const two = [1, 2];
  // With a page size of 2 and no count from the platform, two rows are a full page and a single
  // row ends the list. Rows are their own keys, so an equal number is the same row.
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
    // The second page is still under way, so this asks nothing: the calls below show one request
    // from 2 before the failure and one after it.
    list.more();
    calls.replies[1].error(new Error('offline'));
    expect(list.failed()).toBe(true);
    expect(list.drawn()).toEqual(two);
    list.more();
    expect(calls.asked).toEqual([
      ['A', 0, 2],
      ['A', 2, 2],
      ['A', 2, 2],
    ]);
    // Row 2 comes a second time, as when a new row has pushed the old ones down between two pages.
    // It is dropped by its key, which leaves 1, 2, 3.
    calls.answer(2, ok([2, 3]));
    await vi.waitFor(() => expect(list.drawn()).toEqual([...two, 3]));
    list.more();
    calls.answer(3, ok([3]));
    expect(list.drawn()).toEqual([...two, 3]);
    expect(list.noMore()).toBe(true);
  });

  it('goes on behind a page that new rows have filled with old ones', async () => {
    const { calls, list } = setUp();
    list.load('A');
    calls.answer(0, ok(two));
    list.more();
    calls.answer(1, ok(two));
    list.more();
    // The list has received four rows but shows two. Going by the shown ones would ask from 2
    // again and bring the same page without end.
    expect(calls.asked.at(-1)).toEqual(['A', 4, 2]);
    calls.answer(2, ok([3]));
    await vi.waitFor(() => expect(list.drawn()).toEqual([...two, 3]));
  });

  it('goes by the count where the platform gives one, and on behind all the rows that were asked for anew', async () => {
    const calls = new Calls<{ rows: number[]; count: number }>();
    const list = inContext(
      () =>
        new PagedList(
          (_: string, { skip, limit }) => calls.send(skip, limit),
          ({ rows }) => rows,
          { countOf: ({ count }) => count, pageSize: 2 },
        ),
    );
    list.load('A');
    calls.answer(0, ok({ rows: two, count: 2 }));
    // The page is full, yet the count of 2 is reached, so the count decides and not the length of
    // the page.
    expect(list.noMore()).toBe(true);
    list.renew();
    calls.answer(1, ok({ rows: two, count: 3 }));
    // A list stays busy after the answer until its rows are drawn, so the next step waits for
    // that.
    await vi.waitFor(() => expect(list.busy()).toBe(false));
    list.more();
    calls.answer(2, ok({ rows: [3], count: 3 }));
    await vi.waitFor(() => expect(list.busy()).toBe(false));
    // Three rows are loaded from two pages, so renewing asks for 4 from 0 in one request. It
    // brings 4 of 5, and the next page therefore starts at 4.
    list.renew();
    calls.answer(3, ok({ rows: [...two, 3, 4], count: 5 }));
    await vi.waitFor(() => expect(list.busy()).toBe(false));
    list.more();
    expect(calls.asked).toEqual([
      [0, 2],
      [0, 2],
      [2, 2],
      [0, 4],
      [4, 2],
    ]);
  });

  it('draws a long page in a few frames', async () => {
    const { calls, list } = setUp();
    const twelve = Array.from({ length: 12 }, (_, id) => id);
    list.load('A');
    calls.answer(0, ok(twelve));
    // The rows are complete at once, while only the first two are drawn; the list remains busy
    // until the rest has followed.
    expect([list.rows(), list.drawn()]).toEqual([twelve, [0, 1]]);
    expect(list.busy()).toBe(true);
    await vi.waitFor(() => expect(list.drawn()).toEqual(twelve));
    expect(list.busy()).toBe(false);
  });

  it('shows only the newest question', () => {
    const { calls, list } = setUp();
    list.load('A');
    list.load('B');
    calls.answer(1, ok([2]));
    // The answer to A comes after the one to B, whose question has replaced it, and is dropped.
    calls.answer(0, ok([1]));
    expect(list.drawn()).toEqual([2]);
    // The same question keeps its answer while it is asked again; another question clears it at
    // once, before any reply.
    list.load('B');
    expect(list.answer()).toEqual([2]);
    list.load('A');
    expect(list.answer()).toBeUndefined();
  });

  it('is empty only when the platform said so, and out of date when it did not say', () => {
    const { calls, list } = setUp();
    list.load('A');
    expect(list.empty()).toBe(false);
    calls.answer(0, refused);
    // A refusal says nothing about the rows, so the list isn't empty. Nothing is shown either, so
    // nothing can be out of date.
    expect([list.empty(), list.outOfDate()]).toEqual([false, false]);
    list.reload();
    calls.answer(1, ok());
    expect(list.empty()).toBe(true);
    list.reload();
    expect(list.empty()).toBe(true);
    calls.answer(2, ok(two));
    list.reload();
    calls.answer(3, refused);
    expect([list.drawn(), list.outOfDate()]).toEqual([two, true]);
    list.reload();
    calls.answer(4, ok(two));
    list.update(() => undefined);
    expect(list.empty()).toBe(true);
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
    // Reloading keeps the value, since the question is the same. The refusal after it changes the
    // state and leaves the value standing.
    income.reload();
    expect(income.value()).toBe('income of C');
    calls.answer(3, refused);
    expect([income.value(), income.state()]).toEqual(['income of C', 'failed']);
  });

  it('asked by an effect, follows the question and not what its request reads', () => {
    const [store, operator] = [signal('A'), signal('owner')];
    const calls = new Calls<string>();
    inContext(() => {
      const income = latest((one: string) => calls.send(one, operator()));
      effect(() => void income.load(store()));
    });
    TestBed.tick();
    // If the effect followed what the request reads, this would ask again with A and staff, and
    // three calls would be recorded.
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

describe('The newest answer for a tap', () => {
  it.each([
    ['latest', (calls: Calls<number[]>) => latest((query: string) => calls.send(query))],
    [
      'PagedList',
      (calls: Calls<number[]>) =>
        new PagedList(
          (query: string) => calls.send(query),
          (rows: number[]) => rows,
        ),
    ],
  ])('of %s is waited for, asked for again after a failure, and never an old one', async (_, make) => {
    const calls = new Calls<number[]>();
    const answer = inContext(() => make(calls));
    answer.load('A');
    const first = answer.current();
    calls.answer(0, ok([1]));
    expect(await first).toEqual([1]);
    // The answer is already there, so no request is made: the reload that follows is call 1.
    expect(await answer.current()).toEqual([1]);
    answer.reload();
    calls.answer(1, refused);
    // The last request failed, so this sends a new one, call 2, instead of giving the old `[1]`.
    const second = answer.current();
    calls.answer(2, ok([2]));
    expect(await second).toEqual([2]);
    answer.reload();
    const third = answer.current();
    calls.answer(3, refused);
    // Call 4 exists only once the waiting tap has asked again, and answering it too early throws,
    // so this repeats until it is there. After that second refusal the tap gets undefined, and no
    // sixth request follows.
    await vi.waitFor(() => calls.answer(4, refused));
    expect(await third).toBeUndefined();
    expect(calls.asked).toHaveLength(5);
  });
});

describe('pollUntil', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  // A lost reply or a refusal uses up a try without ending the run. In the second row the fifth
  // answer would fit, but four tries are allowed, so it is not asked for.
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
    // Four tries, 2 seconds apart, fit well into 20 seconds, so a request too many would show in
    // the count.
    await vi.advanceTimersByTimeAsync(20_000);
    expect(await run).toBe(result);
    expect(count).toBe(asked);
  });

  it('asks no more once its screen is gone, whoever begins anew', async () => {
    const ask = vi.fn(() => of(ok(1)));
    const poll = inContext(() => pollUntil(() => ({ every: 2000, ask, reached: () => false })));
    poll(undefined);
    await vi.advanceTimersByTimeAsync(4000);
    // Resetting destroys the injector the poll was made in, as leaving a screen would. Neither the
    // running poll nor the one begun afterwards may ask again.
    TestBed.resetTestingModule();
    poll(undefined);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(ask).toHaveBeenCalledTimes(2);
  });

  it('says nothing of a run whose place another has taken', async () => {
    const poll = inContext(() =>
      pollUntil((device: string) => ({
        every: 2000,
        tries: 4,
        ask: () => of(ok(device)),
        reached: () => false,
      })),
    );
    const heard: string[] = [];
    for (const device of ['first', 'second']) void poll(device).then(() => heard.push(device));
    await vi.advanceTimersByTimeAsync(20_000);
    // The first promise stays unsettled instead of giving undefined, so its caller can't mistake
    // being replaced for having run out of tries.
    expect(heard).toEqual(['second']);
  });
});

describe('command', () => {
  // A timeout lets the pending promise steps run first. The cover is laid in a timeout too, queued
  // earlier, so it is in place when this resolves.
  const settled = () => new Promise(resolve => setTimeout(resolve));
  const setUp = (role = 'confirm') => {
    // The section matches the selector for pages and so is what gets covered; the button is the
    // element the tap belongs to.
    document.body.innerHTML =
      '<ion-app><ion-router-outlet><section><button></button></section></ion-router-outlet></ion-app>';
    const place = new ElementRef(document.querySelector('button'));
    // Tests leave the page by writing another url into this object.
    const router = { url: '/washers/1' };
    // The alert closes by itself with the given role, so the question is answered without a
    // further step.
    const alert = { present: async () => undefined, onDidDismiss: async () => ({ role }) };
    const said: string[] = [];
    const hears = (text: string) => said.push(text);
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: AlertController, useValue: { create: async () => alert } },
        { provide: ElementRef, useValue: place },
        { provide: ToastService, useValue: { showToast: hears } },
      ],
    });
    const calls = new Calls<string>();
    const heard: string[] = [];
    const refund = inContext(() =>
      command((order: string) => ({
        ask: { message: '确定退款？', confirm: '确定' },
        send: () => calls.send(order),
        changed: () => heard.push('changed'),
        said: () => '退款成功',
        done: () => void heard.push('done'),
        failed: () => void heard.push('failed'),
        reload: () => heard.push('reload'),
      })),
    );
    // Counts a pane that is open to touches too, unlike the check a command makes before it
    // begins.
    const isCovered = () => !!document.querySelector('section > .cover');
    return { router, calls, heard, said, refund, isCovered };
  };

  it('sends one request for a double tap, with the target of the first', async () => {
    const { calls, heard, said, refund } = setUp();
    refund('order 1');
    // The first tap has set `running` before its first await, so this one already returns there.
    // The tap after the question finds the request still unanswered and ends in the same way.
    refund('order 2');
    await settled();
    refund('order 2');
    expect(calls.asked).toEqual([['order 1']]);
    calls.answer(0, ok());
    await settled();
    // The toast texts are appended after the steps, so their place here doesn't tell when they
    // were shown.
    expect([...heard, ...said]).toEqual(['changed', 'done', 'reload', '退款成功']);
    expect(refund.running()).toBe(false);
  });

  it('covers its page from the tap to the end of what follows, and no other command begins meanwhile', async () => {
    const { calls, isCovered, refund } = setUp();
    let leave = () => undefined as void;
    const open = inContext(() =>
      command(() => ({
        send: () => calls.send('open'),
        done: () => new Promise<void>(resolve => (leave = resolve)),
      })),
    );
    void open();
    await settled();
    expect(isCovered()).toBe(true);
    // This command isn't running itself; the pane that the other one laid on the shared page stops
    // it. That is why the pane must be in place first.
    refund('order 1');
    await settled();
    calls.answer(0, ok());
    await settled();
    expect(isCovered()).toBe(true);
    leave();
    await settled();
    expect([isCovered(), calls.asked]).toEqual([false, [['open']]]);
  });

  it.each([
    ['an answer', (calls: Calls<string>) => calls.answer(0, ok('free')), ['look', 'drain']],
    ['a refusal', (calls: Calls<string>) => calls.answer(0, refused), ['look']],
    ['no answer', (calls: Calls<string>) => calls.replies[0].error(new Error('offline')), ['look']],
  ])('goes on only with what it waited for: %s', async (_, answer, sent) => {
    const { calls, isCovered } = setUp();
    const drain = inContext(() =>
      command(async (_target, given) => {
        await given(calls.send('look'));
        return { send: () => calls.send('drain') };
      }),
    );
    void drain();
    // No wait is needed before answering: the steps run within the tap, and `given` subscribes to
    // the call at once.
    answer(calls);
    await settled();
    expect(calls.asked.flat()).toEqual(sent);
    // After an answer, `drain` is sent and left unanswered, so the page remains covered. Otherwise
    // the tap has ended, and its pane is gone.
    expect(isCovered()).toBe(sent.length > 1);
  });

  it.each([
    ['the operator cancels', 'cancel', '/washers/1'],
    ['its page is gone when the operator confirms', 'confirm', '/home'],
  ])('sends nothing when %s', async (_, role, url) => {
    const { router, calls, refund } = setUp(role);
    refund('order 1');
    // This runs while the command stands at its first await, so whatever it checks afterwards
    // finds the new url.
    router.url = url;
    await settled();
    expect(calls.asked).toEqual([]);
    expect(refund.running()).toBe(false);
  });

  it('tells the operator and other screens, but does not act on a page that was left', async () => {
    const { router, calls, heard, said, refund } = setUp();
    refund('order 1');
    await settled();
    router.url = '/home';
    calls.answer(0, ok());
    await settled();
    // `done` needs the page on top, whereas `reload` needs it not destroyed, and here it was
    // merely left.
    expect([...heard, ...said]).toEqual(['changed', 'reload', '退款成功']);
  });

  it.each([
    ['a refusal without a message', (calls: Calls<string>) => calls.answer(0, refused), ['failed']],
    [
      'a lost reply',
      (calls: Calls<string>) => calls.replies[0].error(new Error('offline')),
      ['failed', 'reload'],
    ],
  ])('takes %s for a failure, and looks again when nobody knows the outcome', async (_, answer, steps) => {
    const { calls, heard, refund } = setUp();
    refund('order 1');
    await settled();
    answer(calls);
    await settled();
    // A refusal is a known outcome that changed nothing, so nothing is loaded again. A lost reply
    // may hide a success, hence the reload.
    expect(heard).toEqual(steps);
  });
});

describe('draft', () => {
  it('keeps what was typed when the record comes, or comes anew', () => {
    const stored = signal({ no: '', price: '' });
    const form = draft(stored);
    form.update(it => ({ ...it, no: '7' }));
    stored.set({ no: '1', price: '2.00' });
    // `no` differs from the empty record it was typed over and is kept; `price` was untouched and
    // follows.
    expect(form()).toEqual({ no: '7', price: '2.00' });
    stored.set({ no: '7', price: '3.00' });
    // This read matters: the draft is computed lazily, and here it notes that the record has
    // caught up at 7. Without it, 7 would next be compared with the older 1, count as typed, and
    // hold out against the 8.
    expect(form().price).toBe('3.00');
    stored.set({ no: '8', price: '3.00' });
    expect(form()).toEqual({ no: '8', price: '3.00' });
  });
});
