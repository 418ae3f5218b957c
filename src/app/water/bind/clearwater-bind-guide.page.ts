/*
 * Shows an unbound machine's model and opens the binding form for it with the choice already made.
 * The inputs supply the name and the code; `bind` adds the fixed ids that the selection page would
 * otherwise have put into the address.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** A scanned water machine that nobody has bound yet, and the way to bind it. */
@Component({
  selector: 'app-clearwater-bind-guide',
  imports: [InfoRowComponent, IonContent, NavHeaderComponent, NorvubuttonComponent],
  template: `
    <app-nav-header title="绑定引导" />
    <ion-content>
      <main class="page">
        <section class="card">
          <h1>当前设备未绑定</h1>
          <app-info-row label="设备型号：" [value]="name()" />
          <app-info-row label="品牌：" value="Norvu" />
        </section>
        <app-norvubutton buttonText="绑定此设备" (clickFn)="bind()" />
      </main>
    </ion-content>
  `,
  styles: `
    h1 {
      padding-block: var(--s24);
      color: var(--warn);
      font-size: var(--figure);
      text-align: center;
    }
  `,
})
export class ClearwaterBindGuidePage {
  private readonly nav = inject(NavController);

  /** The code of the machine, as it was scanned. */
  readonly sn = input<string>();
  /** Its model. */
  readonly version = input<string>();

  /**
   * An empty model falls back to the general name too, not just a missing one.
   */
  protected readonly name = computed(() => this.version() || 'Norvu直饮机/开水器');

  protected bind() {
    // These values agree with `brandPage`, which sends `machineTypeId` 1 to the same form.
    const machine = { id: 15, machineTypeId: 1, productModelId: 1 };
    // An empty `sn` becomes undefined, and the router leaves undefined parameters out of the
    // address.
    this.nav.navigateForward('/clearwater-home/norvu-machine', {
      queryParams: { ...machine, name: this.name(), sn: this.sn() || undefined },
    });
  }
}
