import { TestBed } from '@angular/core/testing';
import { HomeApiService } from '@api/home-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import { ToastService } from '@core/toast.service';
import { of } from 'rxjs';
import { LauncherPolicyComponent } from './launcher-policy.component';

describe('the launcher agreement', () => {
  const toast = { showToast: vi.fn() };
  const sign = vi.fn((): unknown => of({ code: 0 }));
  const answer = vi.fn<(signed: boolean) => void>();

  const ask = async (check: object) => {
    vi.clearAllMocks();
    const api = { getLauncherPolicySignStatus: () => of(check), signLauncherPolicy: sign };
    TestBed.configureTestingModule({
      providers: [
        { provide: HomeApiService, useValue: api },
        { provide: ToastService, useValue: toast },
        { provide: LogService, useValue: { franchiseeEvent: vi.fn() } },
      ],
    });
    const page = TestBed.createComponent(LauncherPolicyComponent);
    document.body.append(page.nativeElement);
    const settle = async () => {
      await new Promise(resolve => setTimeout(resolve));
      await page.whenStable();
    };
    TestBed.inject(EventsBusService).$emit('checkLauncherPolicy', answer);
    await settle();
    const tap = (what: string) => {
      page.nativeElement.querySelector(what).click();
      return settle();
    };
    return { tap, isOpen: () => !!page.nativeElement.querySelector('app-notice-card') };
  };

  it.each([
    ['has signed', { code: 0, data: true }, [[true]]],
    ['may have signed', { code: 1 }, []],
  ])('does not open for an operator who %s', async (_who, check, answers) => {
    const { isOpen } = await ask(check);
    expect(isOpen()).toBe(false);
    expect(answer.mock.calls).toEqual(answers);
  });

  it.each([
    ['a signature', 0, [[true]]],
    ['a refused signature', 1, []],
  ])('is signed when it has been read, and closes after %s', async (_what, code, answers) => {
    const { tap, isOpen } = await ask({ code: 0, data: false });
    await tap('footer .btn');
    expect(toast.showToast).toHaveBeenCalledWith('请先阅读并同意《投放器使用协议》');
    expect(sign).not.toHaveBeenCalled();

    sign.mockReturnValueOnce(of({ code }));
    await tap('[role=checkbox]');
    await tap('footer .btn');
    expect(isOpen()).toBe(false);
    expect(answer.mock.calls).toEqual(answers);
  });
});
