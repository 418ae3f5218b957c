import { Component, computed, effect, inject, input, linkedSignal, signal } from '@angular/core';
import type { WaterMachineInfo } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { ScanService } from '@core/scan.service';
import { DeviceNoRowComponent } from '@devices/bind/device-no-row.component';
import { NoStoreSheetComponent } from '@devices/bind/no-store-sheet.component';
import { TAP_MODES, type TapMode } from '@devices/water-devices/tap-modes';
import { waterBind } from '@devices/water-devices/water-bind';
import { waterStoreField } from '@devices/water-devices/water-store-field';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceSheetComponent } from '@ui/choosers/choice-sheet.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { codeRowsOf, type NewTap, sideOf, tapsOf } from './machine-form';

/** Binds one of the brand's own water machines to a store. The lookup of its code tells what it has. */
@Component({
  selector: 'app-clearwater-norvu-machine',
  imports: [
    ChoiceSheetComponent,
    DeviceNoRowComponent,
    InfoRowComponent,
    IonContent,
    NavHeaderComponent,
    NorvubuttonComponent,
    NoStoreSheetComponent,
    PopupCustomComponent,
    ScanRowComponent,
    StoreRowComponent,
  ],
  templateUrl: './clearwater-norvu-machine.page.html',
  styles: `
    img {
      display: block;
      inline-size: 100%;
      border-radius: var(--round-m);
    }
  `,
})
export class ClearwaterNorvuMachinePage {
  private readonly client = inject(WaterService);
  private readonly scanner = inject(ScanService);
  private readonly bindDevice = waterBind();

  // The chosen model, and the code of a machine that was scanned before
  readonly id = input<string>();
  readonly name = input('');
  readonly machineTypeId = input<string>();
  readonly productModelId = input<string>();
  readonly sn = input<string>();

  private readonly lookup = latest((qrcode: string) => this.client.machineInfo({ qrcode }));
  protected readonly machine = signal<WaterMachineInfo | undefined>(undefined);
  protected readonly codes = computed(() => {
    const machine = this.machine();
    return machine ? codeRowsOf(machine) : [];
  });
  protected readonly taps = linkedSignal<NewTap[]>(() => {
    const machine = this.machine();
    return machine ? tapsOf(machine) : [];
  });

  protected readonly deviceNo = signal('');
  protected readonly place = waterStoreField();

  /** What shows where a code stands. */
  protected readonly pictures = signal<string[]>([]);
  protected readonly showingPlace = signal(false);

  protected readonly modes = TAP_MODES;
  protected readonly sideOf = sideOf;
  protected readonly chosenTap = signal(0);
  protected readonly choosingMode = signal(false);

  constructor() {
    effect(() => {
      const sn = this.sn();
      if (sn) void this.find(sn);
    });
  }

  ionViewWillEnter() {
    void this.place.stores.refresh();
  }

  protected readonly scan = command(async (_: void, given) => {
    await given(this.find(await given(this.scanner.scanQRCode())));
    return undefined;
  });

  /** A refused code takes the machine before it off the form, or that one would be bound. */
  private async find(code: string) {
    const machine = await this.lookup.load(code);
    this.machine.set(machine);
    return machine;
  }

  protected showPlace(pictures: string[]) {
    this.pictures.set(pictures);
    this.showingPlace.set(true);
  }

  protected openModes(index: number) {
    this.chosenTap.set(index);
    this.choosingMode.set(true);
  }

  /** Without a choice the sheet waits for one. */
  protected setMode(mode?: TapMode) {
    if (!mode) return;
    this.taps.update(taps => taps.map((tap, index) => (index === this.chosenTap() ? { ...tap, mode } : tap)));
    this.choosingMode.set(false);
  }

  protected readonly bind = command(() => {
    const [no, store, machine, taps] = [this.deviceNo(), this.place.store(), this.machine(), this.taps()];
    if (!no) return '请输入设备编号';
    if (/\D/.test(no)) return '设备编号只能为数字';
    if (!store) return '请选择营业点';
    if (!machine) return '请录入整机码';
    if (taps.some(({ mode }) => !mode)) return '请选择出水口的计费模式';

    const request = {
      no,
      qrCodeSn: machine.sn,
      storeId: store.storeIds[0],
      machineTypeId: Number(this.machineTypeId() ?? 1),
      productModelId: Number(this.productModelId() ?? 1),
      brandVersionId: Number(this.id() ?? 0),
      version: machine.version,
      taps: taps.map(({ mode, ...tap }) => ({ ...tap, tapMode: mode!.id, name: mode!.name })),
    };
    const binding = this.bindDevice(request);
    return {
      ...binding,
      done: async device => {
        await binding.done?.(device);
        // Whoever comes back binds the next machine of this model.
        this.deviceNo.set('');
        this.place.store.set(undefined);
        this.machine.set(undefined);
      },
    };
  });
}
