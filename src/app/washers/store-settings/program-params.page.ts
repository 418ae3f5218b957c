/*
 * Lets an operator choose stores, open a wash program, change its options and save the result to
 * those stores. The program list loads at the start; opening a program sets the editing signal,
 * and each confirmed pick replaces it with new picks. Picks are positions in a parameter's list of
 * options and become values only when a request is built. The running time follows the picks,
 * because saving needs a time that belongs to exactly the values sent.
 */
import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import type { Id } from '@api/values';
import type { WashParam, WashParamValues, WashProgramParams } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { KZQ } from '@api/washer-types';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { IonContent } from '@ionic/angular';
import { type ButtonStyle, NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { DropPanelComponent } from '@ui/choosers/drop-panel.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command, type CommandSteps } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PickerService } from '@ui/pickers/picker.service';
import { AlertCustomedComponent } from '@ui/popups/alert-customed.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { WheelService } from '@ui/wheel/wheel.service';
import { settings } from '@settings';
import { isFixed, isOwn, ownPicks, type Picks, valuesOf } from './program-values';

/**
 * The program and its picks change together in one signal, so the picks are never read against
 * another program.
 */
interface EditedProgram {
  program: WashProgramParams;
  picks: Picks;
}

/**
 * Types without an entry have no help page, and help is then undefined.
 */
const HELP: Record<number, string> = { [KZQ]: 'wash-programs-kzq', 9: 'wash-programs-10kg' };

/**
 * How long the programs of one washer type wash, rinse and spin in the chosen stores. A single store shows what it has
 * saved, several show the defaults.
 */
@Component({
  selector: 'app-washer-bat-params',
  imports: [
    AlertCustomedComponent,
    DropPanelComponent,
    IonContent,
    IconComponent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
    StoreRowComponent,
  ],
  templateUrl: './program-params.page.html',
  styles: `
    .is-on > * {
      color: var(--accent);
    }
    p {
      padding-block: var(--s12);
      color: var(--ink-2);
    }
    footer {
      padding: var(--s8) var(--s16) var(--s16);
    }
    .section-title > .link {
      margin-inline-end: 0;
    }
  `,
})
export class ProgramParamsPage implements OnInit {
  private readonly client = inject(WasherService);
  private readonly pickers = inject(PickerService);
  private readonly wheels = inject(WheelService);
  private readonly browser = inject(InAppBrowserService);

  /**
   * A missing or empty id becomes 0, while a given one stays the string it came as, such as "9".
   * That is why comparisons put Number around it.
   */
  readonly deviceTypeId = input<Id, string | undefined>(0, { transform: id => id || 0 });
  readonly title = input('', { transform: (title?: string) => title ?? '' });

  protected readonly quiet: ButtonStyle = {
    backgroundColor: 'var(--surface)',
    color: 'var(--accent)',
    borderColor: 'var(--line)',
  };
  protected readonly help = computed(() => HELP[Number(this.deviceTypeId())]);
  /** What was picked for several stores stands again when the program is opened once more. */
  protected readonly keepsPicks = computed(() => Number(this.deviceTypeId()) === KZQ);
  /**
   * Picks by program id, filled only for the type that keeps them and only with several stores
   * chosen. They are dropped once a single store's settings have been read, and when the defaults
   * are saved.
   */
  private readonly kept = new Map<Id, Picks>();

  protected readonly storeIds = signal<Id[]>([]);
  protected readonly programs = latest((deviceTypeId: Id) => this.client.getDefaultParams(deviceTypeId));
  protected readonly editing = signal<EditedProgram | undefined>(undefined);
  protected readonly turning = signal<WashParam | undefined>(undefined);
  protected readonly asking = signal(false);

  private readonly runningTime = latest((values: WashParamValues) =>
    this.client.getRunningTime(values, this.deviceTypeId()),
  );
  /** How long the program takes with exactly the options that are shown; nothing while that is not known. */
  protected readonly minutes = computed(() => {
    // The program's own options need no request, since its time comes with it. For others a time
    // of 0 counts as unknown, so it turns into undefined.
    const edited = this.editing();
    if (!edited) return undefined;
    const { program, picks } = edited;
    return isOwn(program, picks) ? program.time : this.runningTime.value()?.timeRemaining || undefined;
  });

  ngOnInit() {
    // Inputs are not yet set while the fields are created, so the first load waits for this hook.
    this.programs.load(this.deviceTypeId());
  }

  protected async chooseStores() {
    const stores = await this.pickers.pickStores({ mode: 'multiple', type: 1, chosen: this.storeIds() });
    // A picker that gives nothing back leaves the earlier choice alone, while an empty list does
    // replace it.
    if (stores) this.storeIds.set(stores.map(({ storeId }) => storeId));
  }

  protected openHelp() {
    this.browser.createBrowser(`${settings.helpPages}${this.help()}`);
  }

  /** Without an answer about a single store nothing opens: its own settings would be saved over with the defaults. */
  protected readonly open = command(async (program: WashProgramParams, given) => {
    const storeIds = this.storeIds();
    // A program without kept picks gives undefined here, and edit then falls back to the program's
    // own options.
    if (storeIds.length > 1) this.edit(program, this.kept.get(program.id));
    else {
      const query = { storeIds, deviceWashModelId: Number(program.id) };
      const saved = await given(this.client.getProgramSettingByStore(query, this.deviceTypeId()));
      this.kept.clear();
      // Ids are compared as strings, so 5 and "5" are the same program. If the answer is about a
      // different program, the one from the list opens with its defaults.
      this.edit(String(saved.id) === String(program.id) ? saved : program);
    }
    return undefined;
  });

  protected close() {
    this.editing.set(undefined);
    // Reset with the program, so that the next one does not open with the question still up.
    this.asking.set(false);
  }

  protected canPick(param: WashParam) {
    // A single option leaves nothing to choose. The water level of type 9 stays closed however
    // many options it has.
    return param.paramProtocolArray.length > 1 && !isFixed(param, this.deviceTypeId());
  }

  protected async pick(param: WashParam) {
    // Must be called only while a program is open. The picks are taken before the wheel opens, and
    // the choice is added to them afterwards.
    const { program, picks } = this.editing()!;
    // The wheel deals in strings, so the position serves as its value: the third option is "2" and
    // comes back below as the pick 2.
    const options = param.paramProtocolArray.map(({ name }, index) => ({ value: String(index), text: name }));
    this.turning.set(param);
    const columns = signal([{ options, value: String(picks[param.commandName]) }]);
    const end = await this.wheels.open({ columns });
    this.turning.set(undefined);
    // Any end but a confirmation leaves the picks as they were; the marked parameter has been
    // cleared already.
    if (end.role !== 'confirm') return;
    // A new object, so that the signal notices the change and picks kept earlier are not altered.
    const picked = { ...picks, [param.commandName]: Number(end.values[0]) };
    if (this.keepsPicks() && this.storeIds().length > 1) this.kept.set(program.id, picked);
    this.edit(program, picked);
  }

  /** Saves what is shown or the program's defaults, with the time that exactly these values take. */
  protected readonly save = command(async (what: 'picks' | 'defaults', given) => {
    const { program, picks } = this.editing()!;
    if (what === 'picks') {
      const values = valuesOf(program, picks, this.deviceTypeId());
      // A known time is used directly, otherwise it is asked for now. If the answer has none or 0,
      // the message is returned and nothing is sent.
      const minutes = this.minutes() || (await given(this.runningTime.load(values))).timeRemaining;
      return minutes ? this.saving(values, minutes) : '未能获取程序运行时长，请重试';
    }
    // The list is read again because the open program may hold a store's saved settings rather
    // than the defaults. If the program is no longer in the list, nothing is saved.
    const programs = await given(this.programs.reload());
    this.kept.clear();
    const now = programs.find(({ id }) => id === program.id);
    return now && this.saving(valuesOf(now, ownPicks(now), this.deviceTypeId()), now.time);
  });

  private edit(program: WashProgramParams, picks = ownPicks(program)) {
    this.editing.set({ program, picks });
    // Asked for only when the options differ from the program's own, whose time is already there.
    if (!isOwn(program, picks)) void this.runningTime.load(valuesOf(program, picks, this.deviceTypeId()));
  }

  private saving({ deviceWashModelId, parameters }: WashParamValues, minutes: number): CommandSteps<unknown> {
    // The time travels among the parameters as a whole number, cut off and not rounded: 42.7
    // becomes 42.
    const request = {
      storeIds: this.storeIds(),
      deviceWashModelId,
      parameters: { ...parameters, time_remaining: Math.trunc(Number(minutes)) },
    };
    return {
      send: () => this.client.saveParamsToStores(request, this.deviceTypeId()),
      said: () => '设置成功！',
      done: () => this.close(),
      // The panel closes only when a refusal is passed in; otherwise it stays open with the picks
      // still in place.
      failed: refusal => refusal && this.close(),
    };
  }
}
