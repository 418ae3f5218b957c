/*
 * Draws one row that leads to the ticket income page. A tap goes through the menu service with a
 * handmade entry that names a permission, not straight to the router.
 */
import { Component, inject, input } from '@angular/core';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { MenuService } from '@ui/menu/menu.service';

/** Leads to what customers have paid for shop tickets: devices that take those earn nothing else. */
@Component({
  selector: 'app-ticket-income',
  imports: [DataBuriedPointDirective, IconComponent],
  template: `
    <button type="button" class="row is-text" [appDataBuriedPoint]="reported()" (click)="open()">
      <app-icon class="icon" name="ticketOutline" />
      <span>查询店铺小票充值收入</span>
      <app-icon class="icon is-minor" name="chevronForward" />
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
    .row > :first-child {
      color: var(--accent);
    }
  `,
})
export class TicketIncomeComponent {
  private readonly menu = inject(MenuService);

  /** Reports taps under this name. */
  readonly reported = input('');

  protected open() {
    // The same shape of entry as the order panel uses for complaints. The answer of `open` is
    // dropped here, since nothing has to follow a tap that succeeds.
    this.menu.open({
      name: '查询店铺小票充值收入',
      iconfont: '',
      route: ['ticket-home'],
      permission: 'billinfo',
    });
  }
}
