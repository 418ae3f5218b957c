import { TestBed } from '@angular/core/testing';
import { HomeApiService } from '@api/home-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import type { ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { of, Subject } from 'rxjs';
import { LauncherPolicyComponent } from './launcher-policy.component';

describe('the launcher agreement', () => {
  const toast = { showToast: vi.fn() };
  const sign = vi.fn((): unknown => of({ code: 0 }));
  let checks: Subject<ReplyEnvelope<boolean>>[];
  const answer = vi.fn<(signed: boolean) => void>();

  const open = () => {
    checks = [];
    vi.clearAllMocks();
    const api = {
      getLauncherPolicySignStatus: () => checks[checks.push(new Subject()) - 1],
      signLauncherPolicy: sign,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: HomeApiService, useValue: api },
        { provide: ToastService, useValue: toast },
        { provide: LogService, useValue: { franchiseeEvent: vi.fn() } },
      ],
    });
    const page = TestBed.createComponent(LauncherPolicyComponent);
    document.body.append(page.nativeElement);
    const ask = () => TestBed.inject(EventsBusService).$emit('checkLauncherPolicy', answer);
    const tap = async (what: string) => {
      page.nativeElement.querySelector(what).click();
      await page.whenStable();
    };
    const reply = async (data: ReplyEnvelope<boolean>) => {
      checks.at(-1)!.next(data);
      await page.whenStable();
    };
    return { page, ask, tap, reply, dialog: () => page.nativeElement.querySelector('app-notice-card') };
  };

  it('lets nobody on who has not read and signed', async () => {
    const { ask, tap, reply, dialog } = open();
    ask();
    await reply({ code: 0, data: false });

    await tap('footer .btn');
    expect(toast.showToast).toHaveBeenCalledWith('请先阅读并同意《投放器使用协议》');
    expect(sign).not.toHaveBeenCalled();

    // A signature that the platform did not take is given again.
    await tap('[role=checkbox]');
    sign.mockReturnValueOnce(of({ code: 1 }));
    await tap('footer .btn');
    expect(answer).not.toHaveBeenCalled();
    sign.mockClear();
    void tap('footer .btn');
    await tap('footer .btn');
    expect(sign).toHaveBeenCalledOnce();
    expect(answer.mock.calls).toEqual([[true]]);
    expect(dialog()).toBeNull();
  });

  it('answers once for two questions, and not at all when the page has gone or nothing is certain', async () => {
    const { page, ask, reply, dialog } = open();
    ask();
    ask();
    checks[0].next({ code: 0, data: true });
    expect(answer).not.toHaveBeenCalled();
    await reply({ code: 1 });
    expect(answer).not.toHaveBeenCalled();
    expect(dialog()).toBeNull();

    ask();
    await reply({ code: 0, data: true });
    expect(answer.mock.calls).toEqual([[true]]);
    expect(dialog()).toBeNull();

    ask();
    page.destroy();
    checks.at(-1)!.next({ code: 0, data: true });
    ask();
    expect(answer).toHaveBeenCalledOnce();
    expect(checks).toHaveLength(4);
  });
});
