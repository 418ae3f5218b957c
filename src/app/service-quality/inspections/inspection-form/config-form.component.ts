/*
 * Edits one check item on a private copy and emits it when the operator confirms. Title, type and
 * options are signals linked to the given item, so they start from its values and start over when
 * another item is given. One option at a time can be written: its place and its text are held
 * apart from the list until it is accepted. The item with index 0 is the plan's result and is
 * largely fixed, and the other items of the plan are consulted for double titles and a second
 * location.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { CheckItemType } from '@api/inspection.constants';
import type { CheckItem } from '@api/inspection.records';
import { ToastService } from '@core/toast.service';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';

/** A new item has no place in the plan yet. */
export type DraftItem = Omit<CheckItem, 'index'> & { index?: number };

/**
 * The option type has to stay first, as the result is offered the first entry alone.
 */
const TYPES = [
  { code: CheckItemType.Option, name: '选项' },
  { code: CheckItemType.Input, name: '输入' },
  { code: CheckItemType.Location, name: '定位' },
  { code: CheckItemType.Picture, name: '图片' },
];

/** What one check item asks, and how it is answered. Nothing changes the plan before "确定". */
@Component({
  selector: 'app-config-form',
  imports: [NorvubuttonComponent],
  template: `
    <p>检查内容</p>
    @if (isResult()) {
      <p class="fixed">{{ title() }}</p>
    } @else {
      <input #name class="box" placeholder="请输入" [value]="title()" (input)="title.set(name.value)" />
    }
    <p>检查形式</p>
    <div class="chips">
      @for (one of types(); track one.code) {
        <button
          type="button"
          class="chip"
          [attr.aria-pressed]="one.code === type()"
          (click)="change(one.code)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    @if (type() === optionType) {
      <p>选项内容</p>
      <div class="chips">
        @for (option of options(); track $index) {
          @if ($index === edited()) {
            <span class="edit" [class.is-wrong]="isWrong()">
              <input
                #field
                maxlength="5"
                aria-label="选项"
                [value]="text()"
                (input)="write(field.value)"
                (keydown.enter)="accept()"
              />
              <button type="button" aria-label="放弃" (click)="giveUp()">×</button>
              <button type="button" aria-label="完成" (click)="accept()">✓</button>
            </span>
          } @else {
            <span class="chip">
              <button type="button" (click)="edit($index)">{{ option }}</button>
              @if (edited() === undefined && !isFixed($index)) {
                <button type="button" [attr.aria-label]="'删除' + option" (click)="remove($index)">×</button>
              }
            </span>
          }
        }
        @if (edited() === undefined) {
          <button type="button" class="chip" aria-label="添加选项" (click)="add()">+</button>
        }
      </div>
    }
    <!-- Its room stays: what lies above would slide under a hasty finger. -->
    <app-norvubutton
      buttonText="确定"
      [style.visibility]="edited() === undefined ? null : 'hidden'"
      (clickFn)="confirm()"
    />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    p {
      color: var(--ink-2);
    }
    .box,
    .fixed {
      min-block-size: var(--touch);
      padding: var(--s12);
      border: 1px solid var(--line);
      border-radius: var(--round-s);
    }
    .fixed {
      border: 0;
      background: var(--accent-tint);
      color: var(--accent);
    }
    .chips > .chip > button {
      min-block-size: var(--pill);
    }
    .edit {
      display: inline-flex;
      align-items: center;
      block-size: var(--pill);
      padding-inline-start: var(--s12);
      border: 1px solid var(--accent);
      border-radius: var(--round-l);
      & > input {
        inline-size: 6em;
      }
      & > button {
        inline-size: var(--touch);
        block-size: var(--pill);
        text-align: center;
      }
      &.is-wrong {
        border-color: #ff6258;
      }
    }
  `,
})
export class ConfigFormComponent {
  private readonly toast = inject(ToastService);
  /**
   * Found while an option is being written, otherwise undefined.
   */
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  readonly configData = input.required<DraftItem>();
  /** All items of the plan. */
  readonly config = input.required<CheckItem[]>();
  readonly save = output<DraftItem>();

  protected readonly optionType = CheckItemType.Option;
  /**
   * Writable copies: the operator changes these, while the given item stays untouched.
   */
  protected readonly title = linkedSignal(() => this.configData().title);
  protected readonly type = linkedSignal(() => this.configData().type);
  protected readonly options = linkedSignal(() => this.configData().content ?? []);
  /** The place of the option that is being written. */
  protected readonly edited = signal<number | undefined>(undefined);
  /**
   * The text being written. The list keeps the old option until accept(), which is what lets
   * giveUp() restore it.
   */
  protected readonly text = signal('');
  protected readonly isWrong = signal(false);
  /** The plan's result: its title, its kind and its first two options stay. */
  protected readonly isResult = computed(() => this.configData().index === 0);
  protected readonly types = computed(() => (this.isResult() ? TYPES.slice(0, 1) : TYPES));

  constructor() {
    // Runs again when the query finds another input, so the cursor stands in the field as soon as
    // an option is opened for writing.
    afterRenderEffect(() => this.field()?.nativeElement.focus());
  }

  protected isFixed(index: number) {
    // Places 0 and 1 of the result can be neither edited nor removed; options added after them
    // can.
    return this.isResult() && index < 2;
  }

  protected change(type: CheckItemType) {
    // Without this a second tap on the chosen type would empty the options below.
    if (type === this.type()) return;
    // Only the other items count, so an item that was a location when the form opened may become
    // one again.
    const isTaken = this.others().some(item => item.type === CheckItemType.Location);
    if (type === CheckItemType.Location && isTaken)
      return void this.toast.showToast('定位类型选项只能有一个');
    this.type.set(type);
    // The options belong to the old type. Writing has to end with them, or the edited place would
    // point to an option that is gone.
    this.options.set([]);
    this.stop();
  }

  protected edit(index: number) {
    // A second option can't be opened before the first is accepted or given up, so no half-written
    // text is lost.
    if (this.edited() !== undefined) return;
    if (this.isFixed(index)) return void this.toast.showToast('默认选项不可编辑');
    this.text.set(this.options()[index]);
    this.edited.set(index);
  }

  protected add() {
    // An empty option is put at the end and opened at once. This must not be called while another
    // option is being written: edit() would refuse and the empty one would stay in the list. The
    // template hides the button then.
    this.options.update(options => [...options, '']);
    this.edit(this.options().length - 1);
  }

  protected remove(index: number) {
    this.options.update(options => options.toSpliced(index, 1));
  }

  /**
   * Marks the field while typing, without a toast; that comes when the operator accepts.
   */
  protected write(text: string) {
    this.text.set(text);
    this.isWrong.set(!text || this.isDouble(text));
  }

  protected accept() {
    const text = this.text();
    // Text of nothing but spaces counts as empty. A wrong text leaves the field open for another
    // try.
    const wrong = !text.trim() ? '选项不能为空' : this.isDouble(text) ? '选项不可重复' : '';
    this.isWrong.set(!!wrong);
    if (wrong) return void this.toast.showToast(wrong);
    this.options.update(options => options.map((option, index) => (index === this.edited() ? text : option)));
    this.stop();
  }

  protected giveUp() {
    // A new option is still '' in the list and is taken out again. An existing one has kept its
    // old text, so ending the writing is enough.
    const index = this.edited()!;
    if (!this.options()[index]) this.remove(index);
    this.stop();
  }

  protected confirm() {
    const wrong = this.wrong();
    if (wrong) return void this.toast.showToast(wrong);
    const [title, type] = [this.title(), this.type()];
    // Options are sent along for the option type alone; for other types the content is undefined.
    const content = type === CheckItemType.Option ? this.options() : undefined;
    // The index goes back as it came: undefined tells the receiver that the item is new.
    this.save.emit({ index: this.configData().index, type, title, content });
  }

  /**
   * The first thing that is wrong, or '' when the item may be saved.
   */
  private wrong() {
    const title = this.title();
    if (!title.trim()) return '标题不能为空';
    if (this.others().some(item => item.title === title)) return '标题不可重复';
    return this.type() === CheckItemType.Option && this.options().length < 2 ? '选项不可少于2个' : '';
  }

  private others() {
    // A new item has no index, so nothing is left out and it is compared with the whole plan.
    return this.config().filter(({ index }) => index !== this.configData().index);
  }

  /**
   * The option being written is skipped, so one that is opened and accepted unchanged is not its
   * own double.
   */
  private isDouble(text: string) {
    return this.options().some((option, index) => option === text && index !== this.edited());
  }

  private stop() {
    this.edited.set(undefined);
    this.isWrong.set(false);
  }
}
