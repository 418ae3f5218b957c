import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  input,
  model,
} from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';

const FOLDED_ROWS = 3;

/** A table that shows its first rows until the operator wants them all. */
@Component({
  selector: 'app-fold-table',
  imports: [DataBuriedPointDirective, IconComponent],
  template: `
    <table class="table">
      <tr>
        @for (head of heads(); track $index) {
          <th>{{ head }}</th>
        }
      </tr>
      @for (row of drawn(); track row[0]) {
        <tr>
          @for (cell of row; track $index) {
            @if ($first) {
              <th>{{ cell }}</th>
            } @else {
              <td>{{ cell }}</td>
            }
          }
        </tr>
      }
    </table>
    <button
      type="button"
      class="link is-wide"
      [attr.aria-expanded]="open()"
      [appDataBuriedPoint]="reported()"
      (click)="fold()"
    >
      {{ open() ? '收起' : '展开更多' }}
      <app-icon class="icon is-minor" name="chevronDown" [class.is-up]="open()" />
    </button>
  `,
})
export class FoldTableComponent {
  readonly heads = input.required<string[]>();
  /** The texts of each row; the first names it. */
  readonly rows = input.required<(string | number)[][]>();
  /** Reports taps on "展开更多" and "收起" under this name. */
  readonly reported = input('');

  /** A page that takes the table away while other rows come keeps it for itself. */
  readonly open = model(false);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  protected readonly drawn = computed(() => (this.open() ? this.rows() : this.rows().slice(0, FOLDED_ROWS)));

  protected fold() {
    this.open.set(!this.open());
    // Folded under the reader, it would leave them in what follows.
    const stay = () => this.element.scrollIntoView({ block: 'nearest' });
    if (!this.open()) afterNextRender(stay, { injector: this.injector });
  }
}
