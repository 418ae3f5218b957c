/*
 * Shows one role as a row with two uses, decided by `roleId`. In manage mode the row carries a
 * link to the page that edits the role; otherwise it shows whether the role is chosen and hands it
 * to the parent when tapped. The choice itself is kept by the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import type { Role } from '@api/role.records';
import { DebounceClickDirective } from '@ui/directives/debounce-click.directive';
import { IconComponent } from '@ui/icons/icon.component';

/** A role: to be edited in manage mode, to be chosen otherwise. */
@Component({
  selector: 'app-role-item',
  imports: [DebounceClickDirective, IconComponent, RouterLink],
  template: `
    <button type="button" appDebounceClick="franchisee" (debounceClick)="choose()">
      @if (!managing()) {
        <app-icon class="icon" [name]="isChosen() ? 'checkmarkCircle' : 'ellipseOutline'" />
      }
      <span>
        <b>{{ item().roleName }}</b>
        @if (item().description) {
          <small>{{ item().description }}</small>
        }
      </span>
    </button>
    @if (managing()) {
      <a class="link" [routerLink]="['/update-role', item().roleId, 'update']">修改</a>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s12);
    }
    button {
      flex: 1;
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-inline-size: 0;
      min-block-size: var(--touch);
      padding-block: var(--s12);
    }
    span {
      min-inline-size: 0;
      overflow-wrap: anywhere;
    }
    b,
    small {
      display: block;
    }
    b {
      font-size: var(--title);
    }
    small {
      color: var(--ink-2);
      font-size: var(--note);
    }
    .icon {
      color: var(--accent);
    }
  `,
  host: { class: 'card' },
})
export class RoleItemComponent {
  readonly item = input.required<Role>();
  /**
   * The role chosen at present; left undefined while there is none, and then no row is marked.
   */
  readonly selectRoleItem = input<Role>();
  /** What the list was opened with: "default" to manage roles. */
  readonly roleId = input.required<string>();
  readonly selectRoleFn = output<Role>();

  protected readonly managing = computed(() => this.roleId() === 'default');
  /**
   * Compared as text, so that an id of 7 and one of "7" count as the same. Without a choice the
   * left side is "undefined", which matches no real id.
   */
  protected readonly isChosen = computed(
    () => String(this.selectRoleItem()?.roleId) === String(this.item().roleId),
  );

  /**
   * The button is there in manage mode as well, but a tap on it then does nothing: only the link
   * leads on.
   */
  protected choose() {
    if (!this.managing()) this.selectRoleFn.emit(this.item());
  }
}
