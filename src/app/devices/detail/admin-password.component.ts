import { booleanAttribute, Component, computed, effect, input, signal } from '@angular/core';
import type { DeviceIdKey, DeviceKindRecords } from '@api/device-kind.records';
import type { WaterAndShowerService } from '@api/device-kind.service';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/**
 * The page of the password that a device's own screen or keypad asks for: shows the one in force when the operator wants
 * to see it, and sets another.
 */
@Component({
  selector: 'app-admin-password',
  imports: [IconComponent, IonContent, LoadStateComponent, NavHeaderComponent, FixConfirmFooterComponent],
  template: `
    <app-nav-header title="设置管理员密码" />
    <ion-content>
      <main class="page">
        <section class="card">
          <label class="row">
            <span>原始密码</span>
            <input
              readonly
              [type]="showing() ? 'text' : 'password'"
              [placeholder]="password.state() === 'ready' ? '未设置密码' : ''"
              [value]="old()"
            />
            <button
              type="button"
              [attr.aria-label]="showing() ? '隐藏密码' : '显示密码'"
              (click)="showing.set(!showing())"
            >
              <app-icon class="icon" [name]="showing() ? 'eyeOutline' : 'eyeOffOutline'" />
            </button>
          </label>
          @for (field of fields; track field.label) {
            <label class="row">
              <span>{{ field.label }}</span>
              <input
                #typed
                inputmode="numeric"
                autocomplete="off"
                [placeholder]="hint()"
                [value]="field.text()"
                (input)="field.text.set(typed.value)"
              />
            </label>
          }
        </section>
        @if (password.state() === 'failed') {
          <app-load-state [of]="password" />
        }
      </main>
    </ion-content>
    <app-fix-confirm-footer title="保存" (confirmFun)="change()" />
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class AdminPasswordComponent {
  private readonly leave = leavePage();

  readonly deviceId = input.required<string>();
  /** Stands in the empty fields. */
  readonly hint = input.required<string>();
  /** What is wrong with the new password and its repetition; nothing when they are right. */
  readonly wrong = input.required<(password: string, again: string) => string>();
  readonly client =
    input.required<Pick<WaterAndShowerService<DeviceKindRecords>, 'getPassword' | 'updatePassword'>>();
  /** Without the old password nothing is saved: it is asked for again first. */
  readonly readsFirst = input(false, { transform: booleanAttribute });

  protected readonly password = latest((device: DeviceIdKey) => this.client().getPassword(device));
  protected readonly old = computed(() => String(this.password.value()?.password ?? ''));
  protected readonly showing = signal(false);
  private readonly wanted = signal('');
  private readonly again = signal('');
  protected readonly fields = [
    { label: '修改密码', text: this.wanted },
    { label: '确认密码', text: this.again },
  ];

  protected readonly change = command(async (_, given) => {
    // It may never have been set: then a good answer holds nothing.
    const isRead = () => this.password.state() === 'ready';
    if (this.readsFirst() && !isRead()) await given(this.password.reload().then(isRead));
    const wrong = this.wrong()(this.wanted(), this.again());
    if (wrong) return wrong;
    const deviceId = this.deviceId();
    const request = { deviceId, oldPassword: this.old(), newPassword: this.wanted() };
    return {
      busy: '密码设置中...',
      send: () => this.client().updatePassword(request),
      said: () => '密码修改成功',
      done: () => this.leave(),
    };
  });

  constructor() {
    effect(() => {
      if (this.deviceId()) void this.password.load({ deviceId: this.deviceId() });
    });
  }
}
