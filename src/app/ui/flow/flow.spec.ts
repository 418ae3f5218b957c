import { effect, ElementRef, Injector, runInInjectionContext, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NOBODY_KNOWS, type ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { defer, firstValueFrom, Observable, of, Subject, throwError } from 'rxjs';
import { Certainty } from './certainly';
import { command } from './command';
import { draft } from './draft';
import { latest } from './latest';
import { PagedList } from './paged-list';
import { pollUntil } from './poll-until';
import { uponNewest } from './upon-newest';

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

  it('takes no answer from before a row was changed', () => {
    const { calls, list } = setUp();
    list.load('A');
    calls.answer(0, ok([1]));
    list.renew();
    list.update(row => row + 1);
    calls.answer(1, ok([1]));
    expect(list.rows()).toEqual([2]);
    calls.answer(2, ok([2]));
    expect([list.rows(), list.busy()]).toEqual([[2], false]);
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

  it('gives whoever waits the newest answer to his question, and none to another one', async () => {
    const calls = new Calls<string>();
    const washer = inContext(() => latest((id: string) => calls.send(id)));
    const tapped = washer.load('A');
    const renewed = washer.reload();
    calls.answer(1, ok('idle'));
    expect(await Promise.all([tapped, renewed])).toEqual(['idle', 'idle']);

    const left = washer.reload();
    washer.load('B');
    expect(await left).toBeUndefined();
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
  const settled = () => new Promise(resolve => setTimeout(resolve));
  const setUp = (role = 'confirm') => {
    document.body.innerHTML =
      '<ion-app><ion-router-outlet><section><button></button></section></ion-router-outlet></ion-app>';
    const place = new ElementRef(document.querySelector('button'));
    const router = { url: '/washers/1' };
    const alert = { present: async () => undefined, onDidDismiss: async () => ({ role }) };
    const said: string[] = [];
    const hears = (text: string) => said.push(text);
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: AlertController, useValue: { create: async () => alert } },
        { provide: ElementRef, useValue: place },
        { provide: ToastService, useValue: { showSuccess: hears, showFailure: hears } },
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
        said: () => '退款成功',
        done: () => void heard.push('done'),
        failed: () => void heard.push('failed'),
      })),
    );
    const isCovered = () => !!document.querySelector('section > .cover');
    return { router, calls, heard, said, refund, isCovered };
  };

  it('sends one request for a double tap, with the target of the first', async () => {
    const { calls, heard, said, refund } = setUp();
    refund('order 1');
    refund('order 2');
    await settled();
    refund('order 2');
    expect(calls.asked).toEqual([['order 1']]);
    calls.answer(0, ok());
    await settled();
    expect([...heard, ...said]).toEqual(['reload', 'changed', 'done', '退款成功']);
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
    expect(isCovered()).toBe(true);
    refund('order 1');
    await settled();
    calls.answer(0, ok());
    await settled();
    expect(isCovered()).toBe(true);
    leave();
    await settled();
    expect([isCovered(), calls.asked]).toEqual([false, [['open']]]);
  });

  it('locks only the row of the tap where the others can go on', async () => {
    const { calls, isCovered } = setUp();
    const reset = inContext(() =>
      command((filter: number) => ({ send: () => calls.send(filter) }), { besides: filter => filter }),
    );
    for (const filter of [1, 2, 2]) void reset(filter);
    await settled();
    expect([calls.asked, isCovered(), reset.isBusy(1), reset.isBusy(3)]).toEqual([
      [[1], [2]],
      false,
      true,
      false,
    ]);
    calls.answer(0, ok());
    await settled();
    expect([reset.isBusy(1), reset.isBusy(2)]).toEqual([false, true]);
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
    answer(calls);
    await settled();
    expect(calls.asked.flat()).toEqual(sent);
    expect(isCovered()).toBe(sent.length > 1);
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

  it('tells him and other screens, but does not act on a page that the operator has left', async () => {
    const { router, calls, heard, said, refund } = setUp();
    refund('order 1');
    await settled();
    router.url = '/home';
    calls.answer(0, ok());
    await settled();
    expect([...heard, ...said]).toEqual(['reload', 'changed', '退款成功']);
  });

  it.each([
    ['a refusal without a message', (calls: Calls<string>) => calls.answer(0, refused)],
    ['a lost reply', (calls: Calls<string>) => calls.replies[0].error(new Error('offline'))],
  ])('takes %s for a failure, and asks quietly what became of it', async (_, answer) => {
    const { calls, heard, refund } = setUp();
    refund('order 1');
    await settled();
    answer(calls);
    await settled();
    expect(heard).toEqual(['reload quietly', 'failed']);
  });

  it('is not silent about an answer that the app itself stumbles over', async () => {
    const { calls, said, refund } = setUp();
    refund('order 1');
    await settled();
    calls.replies[0].error(new TypeError('null is no list'));
    await settled();
    expect(said).toEqual([NOBODY_KNOWS]);
  });
});

describe('certainly', () => {
  /** A platform with a list of orders, which answers as it is told. */
  const setUp = () => {
    const failures: string[] = [];
    const toast = {
      showFailure: (text: string) => failures.push(text),
      holdFailures: () => ({ take: () => undefined, tell: (text = 'as it came') => failures.push(text) }),
    };
    TestBed.configureTestingModule({ providers: [{ provide: ToastService, useValue: toast }] });
    const { certainly } = TestBed.inject(Certainty);
    localStorage.setItem('token', 'mine');
    const list = ['older'];
    const world = {
      list,
      sent: 0,
      canLook: true,
      code: 0,
      message: '',
      isLost: false,
      acts: true,
      refusal: '',
      token: 'mine',
    };
    const pay = () =>
      firstValueFrom(
        certainly<{ id: string }, string[]>(
          defer(() => {
            world.sent++;
            localStorage.setItem('token', world.token);
            if (world.acts) list.push(`order ${world.sent}`);
            if (world.isLost) return throwError(() => new Error('offline'));
            return of({ code: world.code, message: world.message });
          }),
          {
            of: ['pay', 12],
            look: () =>
              world.refusal
                ? of({ code: 5, message: world.refusal })
                : world.canLook
                  ? of(ok([...list]))
                  : throwError(() => new Error('offline')),
            made: (now, before) => {
              const id = now.find(one => !before.includes(one));
              return id ? { id } : undefined;
            },
          },
        ),
      ).then(
        ({ code, data }) => data?.id ?? code,
        () => 'failed',
      );
    return { world, pay, failures };
  };

  it.each([
    ['the answer got lost', { isLost: true }, 'order 1', []],
    [
      'a browser sent it twice, and the second was refused',
      { code: 5, message: '该订单已支付' },
      'order 1',
      [],
    ],
    ['it was sent twice, and the money had gone by then', { code: 5, message: '余额不足' }, 'order 1', []],
    ['he has gone on as another account, which sees other orders', { isLost: true, token: '' }, 'failed', []],
    ['nothing was done', { isLost: true, acts: false }, 'failed', ['as it came']],
    ['it is refused, and somebody else does the like', { code: 5, message: '设备离线' }, 5, ['as it came']],
    ['nobody can tell how things stand', { canLook: false }, 'failed', ['网络异常，请稍后重试']],
    ['he may no longer see how things stand', { refusal: '暂无权限' }, 'failed', ['暂无权限']],
  ])('tells the truth when %s', async (_, how, outcome, told) => {
    const { world, pay, failures } = setUp();
    Object.assign(world, how);
    expect([await pay(), failures]).toEqual([outcome, told]);
  });

  it('sends nothing again when the first try was done after the phone had given up', async () => {
    const { world, pay } = setUp();
    Object.assign(world, { isLost: true, acts: false });
    await pay();
    world.list.push('late');
    Object.assign(world, { isLost: false, acts: true });
    expect([await pay(), world.sent]).toEqual(['late', 1]);
    await pay();
    expect(world.sent).toBe(2);
  });

  it('sends nothing at first from a page that was open before the answer to the same from another', async () => {
    const { world, pay, failures } = setUp();
    const app = document.createElement('ion-app');
    app.innerHTML = '<ion-router-outlet><p></p></ion-router-outlet>';
    document.body.append(app);
    const first = pay();
    app.firstElementChild!.innerHTML = '<div></div>';
    await first;
    expect([await pay(), world.sent, failures.at(-1)]).toEqual([-1, 1, '刚才的操作已有结果，请确认后再试']);
    await pay();
    await pay();
    expect(world.sent).toBe(3);
    app.remove();
  });

  it('takes a refusal that nobody could look into for no word on the first try', async () => {
    const { world, pay } = setUp();
    let isClear = false;
    Object.defineProperty(world, 'canLook', { get: () => !world.sent || isClear });
    Object.assign(world, { code: 5, message: '请先获取验证码' });
    expect(await pay()).toBe(5);
    isClear = true;
    expect([await pay(), world.sent]).toEqual(['order 1', 1]);
  });
});

describe('draft', () => {
  it('keeps what he has typed when the record comes, or comes anew', () => {
    const stored = signal({ no: '', price: '' });
    const form = draft(stored);
    form.update(it => ({ ...it, no: '7' }));
    stored.set({ no: '1', price: '2.00' });
    expect(form()).toEqual({ no: '7', price: '2.00' });
    stored.set({ no: '7', price: '3.00' });
    expect(form().price).toBe('3.00');
    stored.set({ no: '8', price: '3.00' });
    expect(form()).toEqual({ no: '8', price: '3.00' });
  });
});

describe('uponNewest', () => {
  it('saves upon the state that an earlier save of the same page leaves, also one that he has left', async () => {
    const world = { name: '周思远', enable: 1 };
    const calls = new Calls<void>();
    const save = (change: Partial<typeof world>) => {
      const record = { again: () => defer(() => of(ok({ ...world }))), update: () => undefined };
      return firstValueFrom(inContext(uponNewest)(record, newest => calls.send({ ...newest, ...change })));
    };
    const saves = [save({ name: '周远' }), save({ enable: 0 })];
    for (const index of [0, 1]) {
      await vi.waitFor(() => expect(calls.asked).toHaveLength(index + 1));
      Object.assign(world, calls.asked[index][0]);
      calls.answer(index, ok());
      await saves[index];
    }
    expect(world).toEqual({ name: '周远', enable: 0 });
  });
});
