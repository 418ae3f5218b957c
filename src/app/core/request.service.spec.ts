/*
 * Sends refunds marked `once` through the real RequestService and OnceService, with HTTP, the
 * alert and the toasts replaced. Three lists record what follows: questions put to the operator,
 * outcomes that callers hear, and toasts. The tests answer or lose a request by hand, let the
 * promises settle, and then compare the lists.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular';
import { settings } from '@settings';
import { RequestService } from './request.service';
import { ToastService } from './toast.service';

const REFUND = `${settings.baseUrl}order/refund`;

describe('a call that must not happen twice', () => {
  let http: HttpTestingController;
  let answer: string;
  const asked: string[] = [];
  const heard: string[] = [];
  const told: string[] = [];
  // A timer fires only after the pending promise steps have run, so OnceService has reached its
  // request, or an answer its callers, before a test goes on.
  const settled = () => new Promise(resolve => setTimeout(resolve));
  const refund = async (order: number, who: string) => {
    TestBed.inject(RequestService)
      .post('order/refund', { order }, { once: true })
      .subscribe({
        next: ({ code }) => heard.push(`${who}: ${code}`),
        error: () => heard.push(`${who}: lost`),
      });
    await settled();
  };

  beforeEach(() => {
    for (const list of [asked, heard, told]) list.length = 0;
    localStorage.clear();
    const create = async ({ message }: { message: string }) => ({
      present: async () => void asked.push(message),
      onDidDismiss: async () => ({ role: answer }),
    });
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: AlertController, useValue: { create } },
        {
          provide: ToastService,
          useValue: { showToast: (text: string) => told.push(text), hideLoading: () => undefined },
        },
      ],
    });
    http = TestBed.inject(HttpTestingController);
  });

  it('goes out once while it is under way, and everybody hears its answer', async () => {
    await refund(1, 'first page');
    await refund(1, 'second page');
    await refund(2, 'another order');
    // Three calls make two requests: both pages send order 1, so their keys are equal and the
    // second waits for the answer of the first.
    const [one, another] = http.match(REFUND);
    another.flush({ code: 0 });
    await settled();
    one.flush({ code: 0 });
    await settled();
    expect(heard).toEqual(['another order: 0', 'first page: 0', 'second page: 0']);
    http.verify();
  });

  it('is sent again after a lost answer only when the operator says so', async () => {
    const lose = async () => {
      // This error has status 0, not 4xx, so OnceService notes the key as unanswered.
      http.expectOne(REFUND).error(new ProgressEvent('error'));
      await settled();
    };
    await refund(1, 'first');
    await lose();
    expect(told).toEqual(['网络异常，请确认结果后再试']);

    answer = 'cancel';
    await refund(1, 'second');
    http.expectNone(REFUND);
    // Declining gives code -1 without passing through report, so no second toast appears.
    expect([asked.length, told.length]).toEqual([1, 1]);

    answer = 'confirm';
    await refund(1, 'third');
    await lose();
    expect(heard).toEqual(['first: lost', 'second: -1', 'third: lost']);

    // Another operator of this phone has never tried it.
    localStorage.setItem('token', 'of somebody else');
    // The token is part of the key, so this key is new and goes out without a third question,
    // although the third try was lost too.
    await refund(1, 'fourth');
    expect([http.match(REFUND).length, asked.length]).toEqual([1, 2]);
  });

  it('stays on a phone without signal, where a look is taken for lost', async () => {
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    await refund(1, 'refund');
    http.expectNone(REFUND);
    // A call without `once` skips the onLine check and goes out even now.
    TestBed.inject(RequestService)
      .get('order/detail')
      .subscribe({ error: () => heard.push('look: lost') });
    http.expectOne(`${settings.baseUrl}order/detail`).error(new ProgressEvent('error'));
    onLine.mockRestore();
    expect(heard).toEqual(['refund: -1', 'look: lost']);
  });

  // In both cases the platform has decided: code 5 arrives as a normal reply and 403 counts as a
  // refusal, so the key is not kept as unanswered.
  it.each([
    ['a refusal', { code: 5, message: '余额不足' }, { status: 200, statusText: '' }],
    ['a refusal of the server', {}, { status: 403, statusText: '' }],
  ])('can be made again without a question after %s', async (_, body, status) => {
    await refund(1, 'first');
    http.expectOne(REFUND).flush(body, status);
    await settled();
    await refund(1, 'second');
    http.expectOne(REFUND);
    expect(asked).toEqual([]);
  });
});
