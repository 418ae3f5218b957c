/*
 * Shows one member of the staff list: name, role with mobile number, and whether the account is
 * enabled. An account without a role shows no mobile number either, as both stand in the same
 * line. It only displays; opening the account is left to the parent.
 */
import { Component, computed, input } from '@angular/core';
import type { StaffRow } from '@api/role.records';
import { IconComponent } from '@ui/icons/icon.component';

@Component({
  selector: 'app-staff-item',
  imports: [IconComponent],
  template: `
    <img src="assets/images/person_avatar.png" alt="" />
    <span>
      <b>{{ item().name }}</b>
      @if (item().roleName) {
        <small>{{ item().roleName }}-{{ item().mobile }}</small>
      }
    </span>
    <span [class]="enabled() ? 'accent' : 'disabled'">{{ enabled() ? '已启用' : '已停用' }}</span>
    <app-icon class="icon is-minor" name="chevronForward" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s12);
      padding-block: var(--s12);
    }
    :host:not(.is-last) {
      border-block-end: 1px solid var(--line);
    }
    img {
      inline-size: var(--touch);
      block-size: var(--touch);
      border-radius: 50%;
    }
    img + span {
      flex: 1;
      min-inline-size: 0;
      overflow-wrap: anywhere;
    }
    b,
    small {
      display: block;
    }
    small {
      color: var(--ink-2);
      font-size: var(--note);
    }
    .disabled {
      color: var(--warn);
    }
    .icon {
      color: var(--ink-3);
    }
  `,
  host: { '[class.is-last]': 'isLast()' },
})
export class StaffItemComponent {
  readonly item = input.required<StaffRow>();
  /**
   * Set by the parent, as a row cannot know its place in the list; it puts the class `is-last` on
   * the host.
   */
  readonly isLast = input(false);
  /**
   * Number() lets 1 and "1" both count as enabled; any other status, or none, shows as disabled.
   */
  protected readonly enabled = computed(() => Number(this.item().status) === 1);
}
