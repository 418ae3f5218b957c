/*
 * Draws one device kind as a button with its icon, name, number of devices and a badge for
 * launchers short of liquid. The two figures are computed from the inputs and follow them when new
 * counts arrive. A tap emits the whole category and leaves it to the parent to act on it.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { PermissionService } from '@core/permission.service';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import type { HomeCategory } from './home-data';

/** The tile of one kind of device. */
@Component({
  selector: 'app-category-item',
  imports: [DataBuriedPointDirective, IconfontPipe, IconComponent],
  template: `
    <button type="button" [appDataBuriedPoint]="'首页-' + info().name" (click)="choseCategory.emit(info())">
      <app-icon class="icon" [src]="info().iconfont | iconfont" />
      <b>
        {{ info().name }}
        @if (info().isNew) {
          <span class="tag is-on">新</span>
        }
      </b>
      <span>{{ count() }}</span>
      @if (lacking()) {
        <span class="badge">缺液{{ lacking() }}台</span>
      }
    </button>
  `,
  styles: `
    :host {
      display: contents;
    }
    button > span:not(.badge) {
      min-block-size: 1.45em;
    }
  `,
})
export class CategoryItemComponent {
  private readonly permissions = inject(PermissionService);

  /**
   * Required, so reading it before the parent has bound it throws; the computed values below read
   * it lazily.
   */
  readonly info = input.required<HomeCategory>();
  /** Devices by kind. */
  readonly counts = input<Record<string, number>>({});
  /** Launchers short of liquid. */
  readonly total = input(0);
  readonly choseCategory = output<HomeCategory>();

  /**
   * A kind missing from the counts gives an empty text, while a known zero gives 0台. The style
   * keeps the height of the empty line, so the tile does not jump when the number arrives.
   */
  protected readonly count = computed(() => {
    const count = this.counts()[this.info().code];
    return count === undefined ? '' : `${count}台`;
  });
  protected readonly lacking = computed(() => {
    // The permission is asked for the washing_partner tile alone, since && stops at any other
    // code.
    const concerned =
      this.info().code === 'washing_partner' && this.permissions.checkPermission('washingPartnerDeviceInfo');
    // Zero hides the badge, because the template tests the value for truth. With a total of 4 the
    // permitted tile reads 缺液4台.
    return concerned ? this.total() : 0;
  });
}
