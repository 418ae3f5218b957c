/*
 * Loads the power controller prices of one service subject each time the page comes up, and hands
 * the answer to `PriceKindsComponent` together with the page itself, whose inputs come from the
 * address.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PriceSettingService } from '@api/price-setting.service';
import { latest } from '@ui/flow/latest';
import { PriceKindsComponent } from './price-kinds.component';

/** The appliances that a power controller can start, each with prices of its own. */
@Component({
  selector: 'app-control-box-device-kind',
  imports: [PriceKindsComponent],
  template: `
    <app-price-kinds
      [of]="kinds"
      [sections]="sections()"
      [page]="this"
      details="control-box-price-details"
      editor="control-box-set-price"
    />
  `,
})
export class ControlBoxDeviceKindPage {
  private readonly client = inject(PriceSettingService);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly id = input('');

  protected readonly kinds = latest((serviceSubjectId: string) =>
    this.client.getAllPowerControllerPriceInfo({ serviceSubjectId }, 'power_controller'),
  );
  /**
   * All appliances go into a single section. An empty or missing answer gives no section at all,
   * rather than one with nothing in it.
   */
  protected readonly sections = computed(() => {
    const kinds = this.kinds.value() ?? [];
    return kinds.length ? [{ kinds }] : [];
  });

  ionViewWillEnter() {
    void this.kinds.load(this.serviceSubjectId());
  }
}
