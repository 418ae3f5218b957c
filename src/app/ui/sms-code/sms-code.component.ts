import { Component, DestroyRef, ElementRef, inject, input, model, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Reply } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { countDown } from './count-down';

/**
 * The field for an SMS code, and the button that has one sent. From the tap until the request has failed or a minute
 * is over, further taps do nothing: a second code would make the first one void.
 */
@Component({
  selector: 'app-sms-code',
  template: `
    <input
      #field
      type="tel"
      name="captcha"
      autocomplete="one-time-code"
      [attr.maxlength]="maxlength()"
      [placeholder]="placeholder()"
      [value]="code()"
      (input)="code.set(field.value)"
    />
    <button
      type="button"
      class="chip"
      [class.is-on]="!waiting()"
      (mousedown)="$event.preventDefault()"
      (click)="ask()"
    >
      {{ label() }}
    </button>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-wrap: wrap; /* with large letters the button stands below the code */
      align-items: center;
      gap: var(--s8);
      min-inline-size: 0;
    }
    input {
      flex: 1 0 4em;
      min-inline-size: 0;
      block-size: var(--touch);
    }
    :host-context(.field) input {
      font-size: var(--title);
    }
  `,
})
export class SmsCodeComponent {
  private readonly toast = inject(ToastService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  readonly code = model('');
  /** Has the code sent; gives nothing when there is no right mobile to send it to. */
  readonly send = input.required<() => Reply | undefined>();
  /**
   * What has to be corrected before a code is sent: '' when all is right, undefined when the operator thinks better of it.
   * Each tap asks, also while the seconds count.
   */
  readonly wrong = input<() => string | undefined | Promise<string | undefined>>(() => '');
  readonly maxlength = input<number | undefined>(4);
  readonly placeholder = input('请输入验证码');
  /** What is toasted once the code is out; nothing when empty. */
  readonly sentText = input('验证码已发送！');
  /** What the button says while so many seconds are left. */
  readonly countText = input((left: number) => `${left}s`);
  /** What the button says after a refusal; it keeps its words when absent. */
  readonly failedText = input<string>();

  protected readonly label = signal('获取验证码');
  protected readonly waiting = signal(false);

  protected async ask() {
    const wrong = await this.wrong()();
    if (wrong) {
      this.toast.showToast(wrong);
      // This button leaves the cursor where it is. In an amount, what is typed next would stand behind the refused one.
      document.querySelector<HTMLElement>('[inputmode]:focus')?.blur();
    }
    if (wrong !== '' || this.waiting()) return;
    const request = this.send()();
    if (!request) return;
    this.waiting.set(true);
    // Else the code would be typed into the field that still has the cursor, such as the amount to pay out.
    this.field().nativeElement.focus();
    this.field().nativeElement.select(); // a former code gives way to the new one
    const failed = () => {
      this.waiting.set(false);
      this.label.update(label => this.failedText() ?? label);
    };
    request.pipe(takeUntilDestroyed(this.destroyRef)).subscribe({
      next: reply => (reply.code === 0 ? this.wait() : failed()),
      error: failed,
    });
  }

  private wait() {
    if (this.sentText()) this.toast.showToast(this.sentText());
    countDown()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: second => this.label.set(this.countText()(60 - second)),
        complete: () => {
          this.label.set('重新获取');
          this.waiting.set(false);
        },
      });
  }
}
