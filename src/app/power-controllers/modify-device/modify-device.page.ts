/*
 * Asks for a new number and saves it for the controller whose id comes in as `hubDeviceId`. Typing
 * keeps the signal `no` down to digits, and the button runs `change`, which sends that number,
 * tells the other pages and then leaves.
 */
import { Component, inject, input, signal } from '@angular/core';
import { ControlBoxService } from '@api/control-box.service';
import { EventsBusService } from '@core/events-bus.service';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/** The older way to give a power controller another number. Addresses that others keep may still lead here. */
@Component({
  selector: 'app-modify-device',
  imports: [IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="修改设备编号" />
    <ion-content>
      <main class="page">
        <section class="card">
          <label class="row">
            <span>设备编号</span>
            <input
              #field
              inputmode="numeric"
              maxlength="6"
              placeholder="请输入修改的设备编号"
              [value]="no()"
              (input)="type(field)"
            />
          </label>
        </section>
        <app-norvubutton buttonText="确认" (clickFn)="change()" />
      </main>
    </ion-content>
  `,
})
export class ModifyDevicePage {
  private readonly client = inject(ControlBoxService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  readonly hubDeviceId = input.required<string>();
  protected readonly no = signal('');

  protected type(field: HTMLInputElement) {
    // The field is corrected directly. After 12 a typed letter leaves the signal at 12, and since
    // its value hasn't changed, Angular would not write it to the field again and the letter would
    // stay visible.
    field.value = field.value.replace(/\D/g, '');
    this.no.set(field.value);
  }

  protected readonly change = command(() => {
    const no = this.no();
    // Emptiness is the one thing left to check, as digits and length are already seen to while
    // typing.
    if (!no) return '设备编号不能为空！';
    return {
      send: () => this.client.updateDeviceNo(this.hubDeviceId(), { no }),
      // Both events go out after the number is saved, so whoever listens and loads again gets the
      // new one.
      changed: () => {
        this.events.$emit('deviceDetailRefresh');
        this.events.$emit('boxDeviceListRefresh');
      },
      said: () => '修改成功！',
      done: () => this.leave(),
    };
  });
}
