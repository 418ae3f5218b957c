import { Component, DestroyRef, inject, input, model, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { ReplyEnvelope } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import type { Observable } from 'rxjs';

const SECONDS = 60;

/**
 * The field for a code that the platform sends by SMS, with its button and countdown. Give it the class `row` in a card
 * or `field` in an account form. From the tap on, the button rests until the request has failed or a minute is over.
 */
@Component({
  selector: 'app-sms-code',
  imports: [FormsModule],
  template: `
    <span>{{ label() }}</span>
    <input
      type="tel"
      autocomplete="one-time-code"
      [attr.maxlength]="maxlength()"
      [placeholder]="placeholder()"
      [attr.aria-label]="label()"
      [(ngModel)]="code"
      [ngModelOptions]="{ standalone: true }"
    />
    <button
      type="button"
      class="link"
      [class.hint]="resting()"
      [attr.aria-disabled]="resting()"
      (click)="request()"
    >
      {{ text() }}
    </button>
  `,
  styles: `
    .link {
      inline-size: auto;
      min-inline-size: 5em;
      margin-inline-end: 0;
      place-content: center end;
    }
    .link:not(.hint) {
      color: var(--accent);
    }
  `,
})
export class SmsCodeComponent {
  private readonly toast = inject(ToastService);
  private timer?: ReturnType<typeof setInterval>;

  readonly code = model('');
  readonly label = input('验证码');
  readonly placeholder = input('请输入验证码');
  readonly maxlength = input<number | undefined>(4);
  /** Asks for the code. Gives nothing when the screen's own checks stop it. */
  readonly send = input.required<() => Observable<ReplyEnvelope | undefined | ''> | undefined>();
  readonly sentText = input('验证码已发送！');
  /** The button's text after a refusal; unchanged when absent. */
  readonly failedText = input<string>();

  protected readonly text = signal('获取验证码');
  protected readonly resting = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => clearInterval(this.timer));
  }

  protected request() {
    if (this.resting()) return;
    const request = this.send()();
    if (!request) return;
    this.resting.set(true);
    const failed = () => {
      this.resting.set(false);
      this.text.update(text => this.failedText() ?? text);
    };
    let answered = false;
    request.subscribe({
      next: reply => {
        answered = true;
        if (!reply) this.resting.set(false);
        else if (reply.code !== 0) failed();
        else this.countDown();
      },
      error: failed,
      complete: () => answered || this.resting.set(false),
    });
  }

  private countDown() {
    this.toast.showToast(this.sentText());
    const start = Date.now();
    this.timer = setInterval(() => {
      const passed = Math.round((Date.now() - start) / 1000);
      if (passed < SECONDS) return this.text.set(`${SECONDS + 1 - passed}s`);
      clearInterval(this.timer);
      this.text.set('重新获取');
      this.resting.set(false);
    }, 1000);
  }
}
