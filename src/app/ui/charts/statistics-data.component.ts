/*
 * Splits one flat list of figures by position: the first six always show, and the last four stand
 * in a second block that unfolds with the arrow. The parent supplies the list and the switches,
 * and both blocks follow the list by themselves. Only the folded state lives here. The header
 * carries either a button to the report or one that asks the parent for an explanation.
 */
import { booleanAttribute, Component, computed, inject, input, output, signal } from '@angular/core';
import { NavController } from '@ionic/angular';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { IconComponent } from '../icons/icon.component';

export interface StatisticsFigure {
  text: string;
  value: string | number;
}

/** The headline figures of a statistics screen, exactly as they come; the last four may fold out below. */
@Component({
  selector: 'app-statistics-data',
  imports: [DataBuriedPointDirective, IconComponent],
  template: `
    <header class="section-title">
      @if (isShowDetails()) {
        <h2>数据仪表</h2>
        <button
          type="button"
          class="link end"
          appDataBuriedPoint="店铺小票-查看报表"
          (click)="goStatistics()"
        >
          查看报表<app-icon class="icon is-minor" name="chevronForward" />
        </button>
      } @else {
        <h2>数据概况</h2>
        <button type="button" aria-label="数据概况说明" (click)="showPopupTip()">
          <app-icon class="icon" name="helpCircleOutline" />
        </button>
      }
    </header>
    <div class="figures headline">
      @for (figure of headline(); track $index) {
        <p>
          <b>{{ figure.value }}</b>
          <span>{{ figure.text }}</span>
        </p>
      }
    </div>
    @if (isShowMore()) {
      <header class="section-title"><h2>未消耗票额统计</h2></header>
      <div class="figures" style="--columns: 2">
        @for (figure of more(); track $index) {
          <p>
            <b>{{ figure.value }}</b>
            <span>{{ figure.text }}</span>
          </p>
        }
      </div>
    }
    @if (showArrow()) {
      <button
        type="button"
        class="link is-wide"
        [attr.aria-expanded]="isShowMore()"
        [attr.aria-label]="isShowMore() ? '收起' : '展开更多'"
        appDataBuriedPoint="店铺小票-数据仪表展开收缩"
        (click)="showMore()"
      >
        <app-icon class="icon is-minor" name="chevronDown" [class.is-up]="isShowMore()" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    /* Sums in the millions stand side by side on a narrow phone, too. */
    .headline b {
      font-size: min(var(--figure), 4.6vw);
    }
    .headline > p:first-child > * {
      color: var(--accent);
    }
    .headline > p:not(:nth-child(3n), :last-child) {
      border-inline-end: 1px solid var(--line);
    }
  `,
})
export class StatisticsDataComponent {
  private readonly nav = inject(NavController);

  /**
   * Order decides the place, as nothing here looks at the texts. Until the parent binds a list,
   * both blocks stay empty.
   */
  readonly overList = input<readonly StatisticsFigure[]>([]);
  /** A link to the report in place of the explanation. */
  readonly isShowDetails = input(false, { transform: booleanAttribute });
  /**
   * Governs the arrow alone: a block that is already unfolded stays so when this turns false.
   */
  readonly showArrow = input(false, { transform: booleanAttribute });
  readonly showPopupTipClick = output<void>();

  /**
   * Kept apart from the list, so new figures neither fold nor unfold the block.
   */
  protected readonly isShowMore = signal(false);
  protected readonly headline = computed(() => this.overList().slice(0, 6));
  /**
   * Counted from the end. Ten figures split cleanly into entries 0–5 above and 6–9 here; with
   * eight, entries 4 and 5 would stand in both blocks.
   */
  protected readonly more = computed(() => this.overList().slice(-4));

  /**
   * Opens nothing itself: the parent has to listen and show the explanation.
   */
  showPopupTip() {
    this.showPopupTipClick.emit();
  }

  showMore() {
    this.isShowMore.update(shown => !shown);
  }

  goStatistics() {
    this.nav.navigateForward('/ticket-home/statistics');
  }
}
