import { Injector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { RequestService } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { AlertController } from '@ionic/angular';
import { NEVER } from 'rxjs';
import { passwordCharsPattern } from './account-checks';
import { AccountConstants } from './account-fields';
import { AccountForm } from './account-form';

// The pattern has no anchors, so one run of six allowed characters is enough. "abc 123" has six of
// them but its longest run is three, so it fails.
it.each([
  ['abc123', true],
  ['中文 abc.-_!@ 中文', true],
  ['#$%^&*=?+()', true],
  ['abc12', false],
  ['abc 123', false],
  ['ab,cd,12', false],
])('a password %o passes: %s', (text, passes) => expect(passwordCharsPattern.test(text)).toBe(passes));

describe('an account form', () => {
  // AccountForm calls inject while it is constructed, so it has to be built inside an injection
  // context, after the providers are in place.
  const setUp = () => {
    const told: string[] = [];
    const sent: unknown[] = [];
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { url: '/register' } },
        { provide: AlertController, useValue: {} },
        {
          provide: ToastService,
          useValue: { showToast: (text: string) => told.push(text) },
        },
        {
          provide: RequestService,
          useValue: { post: (path: string, body: unknown) => (sent.push([path, body]), NEVER) },
        },
      ],
    });
    const form = runInInjectionContext(
      TestBed.inject(Injector),
      () =>
        new AccountForm(AccountConstants.entrustFields, {
          agreed: false,
          smsTo: 'agentMobile',
          // NEVER neither emits nor completes, so the test sees what was sent without an answer
          // coming back.
          send: values => (sent.push(values), NEVER),
          done: () => undefined,
        }),
    );
    return { form, told, sent };
  };

  it('names one problem at a time, in the order of its fields, and sends the whole form when there is none', async () => {
    const { form, told, sent } = setUp();
    // Each entry sets one field, submits, and names the toast expected next. The texts stay in the
    // form, so the order matters: "x" is enough for pwdConfirm here, and the mismatch with
    // "abc123" shows only once the captcha is filled.
    const steps: [string, string, string][] = [
      ['mobile', '', '请输入手机号'],
      ['mobile', '23800000001', '请输入正确的手机号'],
      ['mobile', '1380000000', '请输入正确的手机号'],
      ['mobile', '13800000001', '请输入手机号'],
      ['agentMobile', '13800000002', '请输入密码'],
      ['password', 'abc12', '请输入至少6位字符'],
      ['password', 'abc123', '请输入确认密码'],
      ['pwdConfirm', 'x', '请输入验证码'],
      ['captcha', '1234', '两次密码输入不一致'],
      ['pwdConfirm', 'abc123', '请先仔细阅读《合作方须知》！'],
    ];
    for (const [name, text] of steps) {
      form.set(name, text);
      form.submit();
    }
    expect(told).toEqual(steps.map(([, , problem]) => problem));
    expect(sent).toEqual([]);

    form.agreed.set(true);
    form.submit();
    // Gives pending promise callbacks a turn before sent is read.
    await new Promise(resolve => setTimeout(resolve));
    expect(sent).toEqual([
      {
        mobile: '13800000001',
        agentMobile: '13800000002',
        password: 'abc123',
        pwdConfirm: 'abc123',
        captcha: '1234',
      },
    ]);
  });

  it('sends the SMS code to the one who was entrusted, whatever the other fields hold', () => {
    const { form, told, sent } = setUp();
    // agentMobile is still empty here, so this call ends in a toast and posts nothing.
    form.sendCode();
    form.set('agentMobile', '13800000002');
    form.sendCode();
    expect(told).toEqual(['请输入手机号']);
    expect(sent).toEqual([['user/captcha', { mobile: '13800000002' }]]);
  });
});
