/*
 * Lets the operator pick a kind of water device and then a model, and opens the matching form with
 * the model's fields in the address. `open` holds the kind whose sheet is showing, while `brand`,
 * `control` and `pipeline` each keep the choice made within one kind. Whole machines come from the
 * server and are requested once, in the constructor; controls and pipeline machines are fixed
 * lists. The choices meet in `go`, which closes the sheet and navigates.
 */
import { Component, computed, inject, signal } from '@angular/core';
import type { Params } from '@angular/router';
import type { WaterBrand } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceSheetComponent } from '@ui/choosers/choice-sheet.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { brandPage, CONTROLS, type ControlChoice, KINDS, PIPELINES, WHOLE_MACHINE } from './choices';

/** Which drinking-water device is to be bound: first its kind, then the model. Each leads to the form that fits it. */
@Component({
  selector: 'app-clearwater-bind-devices',
  imports: [
    ChoiceSheetComponent,
    DataBuriedPointDirective,
    IconComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    PopupCustomComponent,
  ],
  templateUrl: './clearwater-bind-devices.page.html',
  styles: `
    .row b {
      color: var(--ink);
    }
    h3 {
      padding-block-end: var(--s12);
      font-size: var(--title);
    }
    .tiles {
      display: grid;
      grid-template-columns: repeat(3, 1fr);
      gap: var(--s12);
      padding-block-end: var(--s16);
      & > button {
        display: grid;
        justify-items: center;
        gap: var(--s4);
        color: var(--ink-2);
        font-size: var(--note);
      }
      img {
        inline-size: 100%;
        aspect-ratio: 1;
        border: 2px solid var(--line);
        border-radius: var(--round-m);
      }
      [aria-pressed='true'] {
        color: var(--accent);
        & > img {
          border-color: var(--accent);
        }
      }
    }
  `,
})
export class ClearwaterBindDevicesPage {
  private readonly client = inject(WaterService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);

  protected readonly contact = '过程中如有任何疑问，请联系工作人员';
  protected readonly kinds = KINDS;
  protected readonly brandPage = brandPage;
  /** The kind whose models are on the screen. */
  protected readonly open = signal<(typeof KINDS)[number]['opens'] | undefined>(undefined);

  // Whole machines

  protected readonly brands = latest<void, WaterBrand[]>(() => this.client.getBrandList());
  /**
   * The model number is spread in last, so it holds whatever the server sent. `name` is filled
   * from `text` because the form reads its product's name from that field. Until the list has
   * loaded, this is empty.
   */
  private readonly allBrands = computed(() =>
    (this.brands.value() ?? []).map(brand => ({ ...brand, name: brand.text, ...WHOLE_MACHINE })),
  );
  protected readonly isUnfolded = signal(false);
  /**
   * Folded, just the first brand shows; an empty list stays empty.
   */
  protected readonly shownBrands = computed(() =>
    this.isUnfolded() ? this.allBrands() : this.allBrands().slice(0, 1),
  );
  protected readonly brand = signal<ReturnType<typeof this.allBrands>[number] | undefined>(undefined);

  // Controls and pipeline machines

  protected readonly controls = CONTROLS;
  protected readonly control = signal<ControlChoice | undefined>(undefined);
  protected readonly pipelines = PIPELINES;
  protected readonly pipeline = signal<(typeof PIPELINES)[number] | undefined>(undefined);

  constructor() {
    void this.brands.load();
  }

  protected toggle(control: ControlChoice) {
    // A second tap on the same control clears the choice. The comparison is by identity, so the
    // argument has to be an entry of `CONTROLS` itself, not a copy.
    this.control.update(chosen => (chosen === control ? undefined : control));
  }

  /** Opens the form, which learns from the address what it binds. */
  protected go(chosen: Params | undefined, page?: string) {
    // Without a choice the sheet stays open, so that the operator can still make one.
    if (!chosen) return void this.toast.showToast('请先选择要绑定的设备类型');
    this.open.set(undefined);
    // `brandPage` gives no page for an unknown machine, and then the sheet just closes. The fields
    // passed here are all that the form learns: the first entry of `CONTROLS` opens `built-in`
    // with `kindId=0`, which the form takes for an external control.
    if (page) this.nav.navigateForward(`/clearwater-home/${page}`, { queryParams: chosen });
  }
}
