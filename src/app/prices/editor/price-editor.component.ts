/*
 * Draws the frame of a price editor page and leaves the state of the group to the `PriceEditor` it
 * is given. Name, chosen stores, saving and removing go straight to that editor. The component
 * itself holds just two switches, for the name field and for the stores sheet. The computed values
 * decide from the kind of group, special or default, new or stored, which texts and links appear.
 */
import { afterRenderEffect, Component, computed, ElementRef, input, signal, viewChild } from '@angular/core';
import type { PriceKind } from '@api/price.records';
import { PriceType } from '@api/price.constants';
import { IonContent } from '@ionic/angular';
import type { ButtonStyle } from '@ui/buttons/norvubutton.component';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { StoresSheetComponent } from '../stores-sheet/stores-sheet.component';
import type { PriceEditor } from './price-editor';

/**
 * The page around the prices of a `PriceEditor`: the group's name, its stores, "保存" and "删除". Rows put inside join
 * those of the service subject.
 */
@Component({
  selector: 'app-price-editor',
  imports: [
    FixConfirmFooterComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    StoresSheetComponent,
  ],
  template: `
    <app-nav-header
      [title]="title() || (page().isDefault() === 'true' ? '默认价格' : editor().firstTag())"
      [showRightBtn]="editor().isSpecial() && !editor().isNew()"
      rightBtnText="删除"
      (handleRightBtn)="editor().remove()"
    />
    <ion-content>
      <main class="page">
        <section class="card">
          <div class="row">
            <span>名称：</span>
            @if (renaming()) {
              <input #name aria-label="名称" [value]="editor().tag()" (input)="rename($event)" />
            } @else {
              <span>{{ editor().tag() }}</span>
            }
            @if (canRename()) {
              <button type="button" class="link" (click)="renaming.set(!renaming())">修改</button>
            }
          </div>
          <app-info-row [label]="scope()" [link]="storesLink()" (linkClick)="listing.set(true)">
            {{ page().serviceSubjectName() }}<span class="counted">{{ counted() }}</span>
          </app-info-row>
          <app-info-row label="适用品类：" [value]="category()" />
          <ng-content select="app-info-row" />
        </section>
        <ng-content />
      </main>
    </ion-content>
    <app-fix-confirm-footer title="保存" [buttonStyle]="buttonStyle()" (confirmFun)="editor().save()" />

    <app-stores-sheet
      [(open)]="listing"
      [subject]="page().serviceSubjectName()"
      [stores]="editor().stores()"
      [chosen]="editor().isSpecial() ? editor().chosen() : undefined"
      (chosenChange)="editor().chosen.set($event ?? [])"
    >
      @if (!editor().stores()) {
        <app-load-state [of]="editor().offered" />
      }
    </app-stores-sheet>
  `,
  styles: `
    :host {
      display: contents;
    }
    input {
      text-align: end;
    }
    .counted {
      display: inline-block;
    }
  `,
})
export class PriceEditorComponent<Kind extends PriceKind> {
  readonly editor = input.required<PriceEditor<Kind>>();
  /** "默认价格", or the name of the group, when absent. */
  readonly title = input('');
  readonly scope = input('服务主体：');
  readonly category = input('');
  /** Default groups keep their name. */
  readonly onlySpecialNames = input(false);
  /** Whether a default price without stores says "/0个营业点", and whether it can list them. */
  readonly countsNone = input(true);
  readonly listsNone = input(true);
  readonly buttonStyle = input<ButtonStyle>();

  /**
   * Switches between text and input. Turning it off takes nothing back, since the editor already
   * has the typed name.
   */
  protected readonly renaming = signal(false);
  private readonly name = viewChild<ElementRef<HTMLInputElement>>('name');
  protected readonly listing = signal(false);
  protected readonly page = computed(() => this.editor().page);
  /**
   * Without `onlySpecialNames` the type of the held group decides, so a group that has no type yet
   * can be renamed too.
   */
  protected readonly canRename = computed(() =>
    this.onlySpecialNames()
      ? this.editor().isSpecial()
      : this.editor().held().priceType !== PriceType.default,
  );
  /**
   * A default price that exists already. A new one has neither a count of zero nor a link to its
   * stores.
   */
  private readonly isStoredDefault = computed(() => !this.editor().isSpecial() && !this.editor().isNew());
  private readonly count = computed(() => {
    const editor = this.editor();
    // A special price counts the stores ticked so far, a default price those the editor lists, or
    // 0 while there is no list.
    return editor.isSpecial() ? editor.chosen().length : (editor.stores()?.length ?? 0);
  });
  /**
   * Three stores give "/3个营业点" for either kind. With none, a special price shows nothing, and a
   * stored default shows "/0个营业点" if `countsNone` is set.
   */
  protected readonly counted = computed(() => {
    const saysNone = this.isStoredDefault() && this.countsNone();
    return this.count() || saysNone ? `/${this.count()}个营业点` : '';
  });
  /**
   * A special price can choose stores even when it has none yet. A default price can at most look
   * at them, and an empty text means no link.
   */
  protected readonly storesLink = computed(() => {
    if (this.editor().isSpecial()) return '选择';
    return this.isStoredDefault() && (this.count() || this.listsNone()) ? '查看' : '';
  });

  constructor() {
    // The input exists only after the render that follows `renaming`, so it cannot be focused in
    // the click itself. The effect depends on the view child: it runs when the input appears, not
    // with each typed letter, and does nothing once the input is gone.
    afterRenderEffect(() => this.name()?.nativeElement.focus());
  }

  protected rename({ target }: Event) {
    // Stores the text as typed, even when empty. Nothing is checked at this point.
    this.editor().tag.set((target as HTMLInputElement).value);
  }
}
