import {
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  OnDestroy,
  output,
  signal,
} from '@angular/core';
import { ToastService } from '@core/toast.service';
import type { ChecklistEntry } from '@ui/choosers/checklist';
import { FilterCheckedComponent } from '@ui/choosers/filter-checked.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';

/** The chip whose list is open: a second list would lie over the first. */
const opened = signal<unknown>(undefined);

/** A filter that says what it lets through, and opens the checklist behind it. The marks live in the page's options. */
@Component({
  selector: 'app-filter-chip',
  imports: [DataBuriedPointDirective, FilterCheckedComponent, IconComponent],
  template: `
    <button
      type="button"
      class="chip"
      [class.is-on]="lit() || chosen().length"
      [attr.aria-expanded]="open()"
      [appDataBuriedPoint]="reported()"
      (click)="tap()"
    >
      <span>{{ label() }}</span><app-icon class="icon is-minor" name="caretDown" />
    </button>
    <app-filter-checked
      [checkedList]="options()"
      [isSingle]="single()"
      [isShowCheckout]="open()"
      [appDataBuriedPoint]="listReported()"
      (optionsCheckedChange)="choose($event)"
    />
  `,
  styles: `
    :host,
    .chip {
      max-inline-size: 100%;
    }
    /* The name of a store may be longer than the page is wide. */
    span {
      overflow: hidden;
      text-overflow: ellipsis;
    }
  `,
})
export class FilterChipComponent<Option extends ChecklistEntry> implements OnDestroy {
  private readonly toast = inject(ToastService);

  /** What it reads while nothing is chosen. */
  readonly all = input.required<string>();
  readonly options = input.required<Option[]>();
  readonly chosen = input.required<Option[]>();
  readonly single = input(false, { transform: booleanAttribute });
  /** What the operator has to do first; then a tap opens nothing and says so. */
  readonly missing = input('');
  /** Looks chosen before anything is. */
  readonly lit = input(false, { transform: booleanAttribute });
  readonly reported = input('');
  /** Names the taps in its list. */
  readonly listReported = input('');
  /** None means no restriction. */
  readonly chosenChange = output<Option[]>();

  protected readonly open = computed(() => opened() === this);
  protected readonly label = computed(() => {
    const chosen = this.chosen();
    if (!chosen.length) return this.all();
    return this.single() ? chosen[0].name : `已选${chosen.length}个`;
  });

  protected tap() {
    if (this.missing()) this.toast.showToast(this.missing());
    else opened.set(this.open() ? undefined : this);
  }

  protected choose(chosen: Option[]) {
    opened.set(undefined);
    this.chosenChange.emit(chosen);
  }

  ngOnDestroy() {
    if (this.open()) opened.set(undefined);
  }
}
