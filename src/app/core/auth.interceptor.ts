import { Location } from '@angular/common';
import { HttpErrorResponse, HttpInterceptorFn, HttpRequest, HttpResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular';
import { platform } from '@native/device';
import { settings } from '@settings';
import { finalize, tap } from 'rxjs';
import { BypassGuardService } from './auth.guard';
import { cloudLogUrl } from './collector.service';
import { LogService } from './log.service';
import type { ReplyEnvelope } from './request.service';
import { StorageService } from './storage.service';
import { ToastService } from './toast.service';
import { isExpired, isSessionOver } from './token';
import { TraceLogService } from './trace-log.service';

/** Tells the servers who asks, sends an operator whose session is over to sign-in, and reports how calls end. */
export const authInterceptor: HttpInterceptorFn = (original, next) => {
  const storage = inject(StorageService);
  const traceLog = inject(TraceLogService);
  const log = inject(LogService);
  const token = storage.getItem('token') ?? '';
  const openLogin = loginOpener();
  const request = original.clone({
    setHeaders: identity(original.url, token, storage.getItem('appCode') ?? ''),
  });
  // The call goes out all the same: its refusal is the server's to say.
  if (isExpired(token)) openLogin();

  const reqUrl = request.urlWithParams;
  let failure: { response: unknown } | undefined;

  const onReply = (reply: HttpResponse<unknown>) => {
    const reqParams = () => JSON.stringify(request.body);
    const exchange = () => ({ reqUrl, reqParams: reqParams(), reqRes: JSON.stringify(reply.body) });
    const header = () => JSON.stringify(headersOf(request));
    traceLog.info(() => ({ name: '请求入参', reqUrl, reqParams: reqParams(), header: header() }));
    if (((reply.body as ReplyEnvelope | null)?.code ?? 0) !== 0) {
      failure = { response: reply.body };
      traceLog.warn(() => ({ name: '请求结果异常', ...exchange() }));
    }
    traceLog.info(() => ({ name: '请求结果', ...exchange() }));
  };

  const onError = (error: HttpErrorResponse) => {
    traceLog.error(() => ({ name: '请求结果异常', reqUrl, content: JSON.stringify(error) }));
    if (isSessionOver(error)) openLogin();
    else failure = { response: (error.status && error.error) || '' };
  };

  return next(request).pipe(
    tap({ next: event => event instanceof HttpResponse && onReply(event), error: onError }),
    finalize(() => {
      if (!failure || request.url.startsWith(cloudLogUrl())) return;
      const { method, body: params } = request;
      log.log({ method, requestURL: reqUrl, header: headersOf(request), params, ...failure });
    }),
  );
};

function identity(url: string, token: string, appVersion: string): Record<string, string> {
  const toPlatform = [settings.baseUrl, settings.updateUrl, settings.adUrl].some(base =>
    url.startsWith(base),
  );
  return {
    ...(toPlatform && { Authorization: `Bearer ${token}` }),
    'x-app-code': platform === 'ios' ? 'AI' : 'AA',
    'x-app-version': appVersion,
    'x-page-version': settings.bundleVersion,
  };
}

/**
 * Opens sign-in in place of all pages and says why, unless the operator has signed out; but never over a form that needs no
 * session: what was typed would be lost.
 */
function loginOpener() {
  const storage = inject(StorageService);
  const toast = inject(ToastService);
  const location = inject(Location);
  const router = inject(Router);
  const bypass = inject(BypassGuardService);
  const nav = inject(NavController);
  return () => {
    const underWay = router.currentNavigation()?.extractedUrl;
    if (bypass.isLoginPassGuard(underWay?.toString() ?? location.path())) return;
    if (storage.getItem('token')) void toast.showToast('登录已失效，请重新登录');
    void nav.navigateRoot('/login', { replaceUrl: true });
  };
}

/** The headers as records show them: each name with its values, without the operator's token. */
function headersOf({ headers }: HttpRequest<unknown>) {
  const names = headers.keys().filter(name => name !== 'Authorization');
  return Object.fromEntries(names.map(name => [name, headers.getAll(name)]));
}
