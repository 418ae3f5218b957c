import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { applianceName } from '@api/device.constants';
import type { ControlBoxPriceItem } from '@api/price.records';
import { sentPrice } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { ProgramSheetComponent } from '@devices/appliance-program/program-sheet.component';
import { AlertController } from '@ionic/angular';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { confirmed } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PriceEditor, type ToSave } from '../editor/price-editor';
import { PriceEditorComponent } from '../editor/price-editor.component';
import { firstPrograms, newProgram, PORTS, wrongPrice } from './appliance-program';

/**
 * With this many programs the button for another one disappears. `keep` itself does not check the
 * number.
 */
const MOST_PROGRAMS = 10;

/** One price group of an appliance that power controllers start. */
@Component({
  selector: 'app-control-box-set-price',
  imports: [IconComponent, InfoRowComponent, PriceEditorComponent, ProgramSheetComponent, ToggleComponent],
  template: `
    <app-price-editor
      category="电源控制器"
      [editor]="editor"
      [title]="isDefault() === 'true' ? '默认价格' : '特殊价格'"
    >
      <app-info-row label="已选中：" [value]="typeName()" />

      <section class="card">
        <header class="section-title"><h2>设置价格</h2></header>
        @for (program of programs(); track $index) {
          <div class="row is-text">
            <button
              type="button"
              class="link alarm"
              [attr.aria-label]="'删除程序' + ($index + 1)"
              (click)="remove(program)"
            >
              <app-icon class="icon" name="removeCircleOutline" />
            </button>
            <button type="button" class="program" (click)="show($index)">
              <span>
                <small>程序{{ $index + 1 }}{{ program.isOpen ? '' : '(已隐藏)' }}</small>
                <b>{{ program.workModel }}</b> {{ program.time }}分钟
              </span>
              <span class="end">{{ program.price }}元</span>
              <app-icon class="icon is-minor" name="chevronForward" />
            </button>
          </div>
        }
        @if (programs().length < most) {
          <button type="button" class="link is-wide" (click)="show(programs().length)">+程序</button>
        }
      </section>
    </app-price-editor>

    <app-program-sheet [heading]="'程序' + (index() + 1)" [(program)]="shown" (saved)="keep()">
      @if (shown(); as program) {
        <label class="row">
          <span>展示程序</span>
          <app-toggle
            [value]="!!program.isOpen"
            (handleChange)="shown.set({ ...program, isOpen: $event ? 0 : 1 })"
          />
        </label>
        <div class="row">
          <span>适用端口</span>
          <div class="choice">
            @for (name of ports; track name) {
              <button
                type="button"
                [attr.aria-pressed]="program.applicableIndex === $index"
                (click)="shown.set({ ...program, applicableIndex: $index })"
              >
                {{ name }}
              </button>
            }
          </div>
        </div>
      }
    </app-program-sheet>
  `,
  styles: `
    .program {
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-block-size: var(--touch);
    }
    small {
      display: block;
      color: var(--ink-3);
      font-size: var(--note);
    }
  `,
})
export class ControlBoxSetPricePage {
  private readonly toast = inject(ToastService);
  private readonly alerts = inject(AlertController);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly deviceTypeId = input('');
  readonly isDefault = input('');
  readonly isEdit = input('');

  protected readonly most = MOST_PROGRAMS;
  /**
   * The place of a name in this list is what a program stores as `applicableIndex`, so the order
   * must not change.
   */
  protected readonly ports = PORTS;
  protected readonly typeName = computed(() => applianceName(this.deviceTypeId()));
  protected readonly editor = new PriceEditor(this, {
    kind: () => 'power_controller',
    typeId: () => this.deviceTypeId(),
    newDefault: '特殊',
    // Answers with a text when something is wrong, or else with the prices.
    save: () => this.prices(),
    saved: () => '操作成功',
  });

  /**
   * Can be written to like a signal, yet starts over whenever `isNew` or `items` of the editor
   * change. Edits that were not saved are gone then.
   */
  protected readonly programs = linkedSignal(() =>
    this.editor.isNew() ? firstPrograms() : this.editor.items(),
  );
  /** The program in the sheet, and its place in the list. */
  protected readonly shown = signal<ControlBoxPriceItem | undefined>(undefined);
  protected readonly index = signal(0);

  protected show(index: number) {
    this.index.set(index);
    // A place past the end means a new program. With three programs the button asks for index 3,
    // finds none there and opens an empty one.
    this.shown.set(this.programs()[index] ?? newProgram());
  }

  protected keep() {
    const program = this.shown();
    // No draft means that the sheet is closed, and there is nothing to keep.
    if (!program) return undefined;
    // The name of the group is checked before the program, and the first complaint is the one
    // shown. The draft stays in `shown`, so the sheet remains open for the correction.
    const wrong = this.editor.wrongTag() || wrongPrice(program);
    if (wrong) return this.toast.showToast(wrong);
    const kept = { ...program, price: sentPrice(program.price) };
    // One call both replaces and appends. Index 1 swaps the second program; index 3 in a list of
    // three removes nothing and adds a fourth. The signal gets a new array, which it needs to
    // notice the change.
    this.programs.update(programs => programs.toSpliced(this.index(), 1, kept));
    // Clearing the draft closes the sheet.
    return this.shown.set(undefined);
  }

  protected async remove(program: ControlBoxPriceItem) {
    const question = { header: '谨慎操作', message: '是否删除该程序？', confirm: '确定' };
    if (!(await confirmed(this.alerts, question))) return;
    // Compares the objects themselves, so of two programs with the same content just the chosen
    // one goes, whatever its place is after the question. It leaves the list here; the platform
    // hears of it with the next save.
    this.programs.update(programs => programs.filter(one => one !== program));
  }

  /**
   * Puts the list into the form that the editor saves. An empty list is refused before the stores
   * are looked at. Single programs are not checked again, as `keep` has done that for those edited
   * here.
   */
  private prices(): ToSave<'power_controller'> {
    const priceInfo = this.programs();
    if (!priceInfo.length) return '请添加程序！';
    return this.editor.wrongStores() || { priceInfo };
  }
}
