/*
 * Lays out a page of price groups from the `PriceGroups` object that the page hands in, and holds
 * no list of its own. The store chip calls `narrow`, which stores the choice and loads again; the
 * new answer then flows back through the signals. The load state stands until there is an answer,
 * and also whenever loading has failed. Ordinary groups are put inside by the page, while
 * promotions are drawn here and lead on through `showPromotion`. The first `load` has to come from
 * the page, as nothing here starts it.
 */
import { Component, computed, input, output } from '@angular/core';
import type { PriceGroup, PriceKind, WasherPriceItem } from '@api/price.records';
import { UNKNOWN } from '@devices/figures';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import { IonContent, IonFooter } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PriceGroupCardComponent } from './price-group-card.component';
import type { PriceGroups } from './price-groups';
import { PriceLineComponent } from './price-line.component';

/** Above so many groups no further one can be added. */
const MOST_GROUPS = 4;

/** A program of washers, or one of power controllers, which says its minutes. */
type PromotedProgram = Omit<WasherPriceItem, 'price' | 'isOpen'> & { time?: number | string };

/**
 * The page around the cards of `PriceGroups`: whose prices they are, the store that they are narrowed to, the promotions
 * that stand apart, and the way to a further special price. Rows put inside join those of the service subject.
 */
@Component({
  selector: 'app-price-groups',
  imports: [
    CheckPermissionDirective,
    DebounceClickDirective,
    EmptyDataComponent,
    FilterChipComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NavHeaderComponent,
    PriceGroupCardComponent,
    PriceLineComponent,
  ],
  template: `
    <app-nav-header title="价格" />
    <ion-content>
      <main class="page">
        <section class="card">
          <app-info-row label="服务主体：" [value]="groups().page.serviceSubjectName()" />
          <app-info-row label="适用品类：" [value]="category()" />
          <ng-content select="app-info-row" />
        </section>
        <div class="line">
          <app-filter-chip
            all="营业点"
            single
            [options]="groups().stores"
            [chosen]="groups().store()"
            [lit]="groups().stores.length > 0"
            [missing]="groups().stores.length ? '' : '暂无放置点'"
            (chosenChange)="groups().narrow($event)"
          />
        </div>

        @if (!answered() || groups().answer.state() === 'failed') {
          <app-load-state [of]="groups().answer" />
        }
        <ng-content />
        @if (answered() && !count()) {
          <app-empty-data emptyText="暂无价格信息～" />
        }
        @for (group of promotions(); track group.groupId) {
          <app-price-group-card
            appCheckPermission="marketingPromotion"
            [group]="group"
            [subject]="groups().page.serviceSubjectName()"
            (opened)="groups().showPromotion(group)"
          >
            @for (program of group.priceInfo; track $index) {
              <app-price-line
                [name]="program.workModelName ?? program.workModel"
                [note]="program.time ? program.time + '分钟' : ''"
              >
                {{ program.isPromotionOpen ? (program.promotionPrice ?? unknown) + '元' : '无促销价' }}
              </app-price-line>
            }
          </app-price-group-card>
        }
      </main>
    </ion-content>

    @if (answered() && count() < most) {
      <ion-footer class="ion-no-border">
        <div class="bar">
          <button type="button" class="link is-wide" appDebounceClick="priceSet" (debounceClick)="add.emit()">
            营业点有特殊计费规则？再增加一条
          </button>
        </div>
      </ion-footer>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    .bar {
      padding-block-start: 0;
    }
  `,
})
export class PriceGroupsComponent<Kind extends PriceKind> {
  /**
   * Created and loaded by the page. Its `stores` are read once when it is constructed, so the
   * chip's options stay the same for as long as the object lives.
   */
  readonly groups = input.required<PriceGroups<Kind>>();
  readonly category = input('');
  /** How many groups stand here; promotions apart don't count. */
  readonly count = input.required<number>();
  /**
   * Each program shows its promotion price only while `isPromotionOpen` holds: 1.5 becomes 1.5元,
   * and a price of 0 stays 0元, because `??` replaces nothing but a missing one. A closed program
   * reads 无促销价.
   */
  readonly promotions = input<PriceGroup<PromotedProgram>[]>([]);
  /**
   * Emitted by the button in the footer, which needs both an answer and room for another group.
   * The page decides what adding means.
   */
  readonly add = output<void>();

  /**
   * Compared with `count`: at 3 groups the button for a further one is there, at 4 it is gone.
   */
  protected readonly most = MOST_GROUPS;
  protected readonly unknown = UNKNOWN;
  /**
   * An empty list is truthy, so an answer without groups counts as answered and brings the empty
   * note rather than the load state.
   */
  protected readonly answered = computed(() => !!this.groups().answer.value());
}
