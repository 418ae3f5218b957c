/*
 * Draws one row for each number and reports edits, additions and removals without changing the
 * list itself; the parent has to pass in a new one. Rows are tracked by position, because numbers
 * still being typed may be empty or alike. Removal is offered only while there is more than one
 * row.
 */
import { Component, computed, input, output } from '@angular/core';
import { IconComponent } from '@ui/icons/icon.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PhoneRowComponent } from '../../activity/phone-row.component';

/** Whom a phone coupon goes to: rows with what was typed, or in "detail" the numbers themselves. */
@Component({
  selector: 'app-grantusers',
  imports: [IconComponent, InfoRowComponent, PhoneRowComponent],
  host: { class: 'card' },
  template: `
    <header class="section-title"><h2>发放用户</h2></header>
    @for (mobile of mobiles(); track $index) {
      @if (from() === 'detail') {
        <app-info-row label="手机号" [value]="mobile" />
      } @else {
        <app-phone-row
          label="手机号"
          [mobile]="mobile"
          [removable]="list().length > 1"
          (mobileChange)="changeFn.emit({ index: $index, value: $event })"
          (remove)="deletePhoneFn.emit($index)"
        />
      }
    }
    @if (from() !== 'detail') {
      <button type="button" class="link is-wide" (click)="addPhoneFn.emit()">
        <app-icon class="icon" name="addCircleOutline" />新增手机号
      </button>
    }
  `,
})
export class GrantUsersComponent {
  readonly list = input<readonly (string | { value: string })[]>([]);
  readonly from = input<string>();
  readonly addPhoneFn = output<void>();
  /**
   * The position of the row in list, which is valid only until the list changes.
   */
  readonly deletePhoneFn = output<number>();
  readonly changeFn = output<{ index: number; value: string }>();

  /**
   * Brings both forms of a row down to plain text. Order and length stay the same, so an index in
   * the template also fits the parent's list.
   */
  protected readonly mobiles = computed(() =>
    this.list().map(row => (typeof row === 'string' ? row : row.value)),
  );
}
