import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ConfigService } from './config.service';

describe('ConfigService', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    ['after 30 s by default', {}, 30_000],
    ['when the file says', { pollingTime: 5000 }, 5000],
    ['never again at 0', { pollingTime: 0 }, Infinity],
    ['never again after a failure', undefined, Infinity],
  ])('fetches the limits again %s', async (_name, file, pause) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    const http = TestBed.inject(HttpTestingController);
    const fetches = () =>
      http.match(request => request.url.endsWith('/data/franchiseeAppRateLimit_test.json'));

    const first = TestBed.inject(ConfigService).getRateLimitConfig();
    const [request] = fetches();
    if (file) request.flush(file);
    else request.error(new ProgressEvent('error'));
    await first.catch(() => undefined);

    const wait = Math.min(pause, 600_000);
    await vi.advanceTimersByTimeAsync(wait - 1);
    expect(fetches()).toHaveLength(0);
    await vi.advanceTimersByTimeAsync(1);
    expect(fetches()).toHaveLength(pause === Infinity ? 0 : 1);
  });
});
