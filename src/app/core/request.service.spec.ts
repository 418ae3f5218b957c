import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { settings } from '@settings';
import { RequestService } from './request.service';
import { ToastService } from './toast.service';

const REFUND = `${settings.baseUrl}order/refund`;

describe('a call that must not happen twice', () => {
  let http: HttpTestingController;
  const heard: string[] = [];
  const refund = (order: number, who: string) =>
    TestBed.inject(RequestService)
      .post('order/refund', { order }, { once: true })
      .subscribe({
        next: ({ code }) => heard.push(`${who}: ${code}`),
        error: () => heard.push(`${who}: lost`),
      });

  beforeEach(() => {
    heard.length = 0;
    localStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: ToastService, useValue: { showFailure: () => undefined, hideLoading: () => undefined } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
  });

  it('goes out once while it is under way, and everybody hears its answer', () => {
    refund(1, 'first page');
    refund(1, 'second page');
    refund(2, 'another order');
    const [one, another] = http.match(REFUND);
    another.flush({ code: 0 });
    one.flush({ code: 0 });
    expect(heard).toEqual(['another order: 0', 'first page: 0', 'second page: 0']);
    http.verify();
  });

  it('can be made again once it is over, and by the next operator', () => {
    refund(1, 'first');
    http.expectOne(REFUND).error(new ProgressEvent('error'));
    refund(1, 'second');
    localStorage.setItem('token', 'of somebody else');
    refund(1, 'third');
    expect(http.match(REFUND)).toHaveLength(2);
    expect(heard).toEqual(['first: lost']);
  });
});
