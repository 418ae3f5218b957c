/*
 * Shows whether a washer or box is out of use, adding its remarks in brackets only while it is,
 * with a toggle at the end. The toggle changes nothing here: it emits `switched`, and the row
 * shows another state only once the `washer` input brings another status.
 */
import { Component, computed, input, output } from '@angular/core';
import type { Washer } from '@api/washer.records';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** Whether a washer or a box is out of use, and why; `washerDisuse` does what its switch asks for. */
@Component({
  selector: 'app-washer-disuse-row',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, InfoRowComponent, ToggleComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row label="停用" [value]="isDisabled() ? '已停用' : '已启用'">
      @if (isDisabled() && washer().remarks) {
        ({{ washer().remarks }})
      }
      <app-toggle
        slot="end"
        [appCheckPermission]="permission()"
        [appDataBuriedPoint]="reported()"
        [value]="isDisabled()"
        (handleChange)="switched.emit()"
      />
    </app-info-row>
  `,
})
export class WasherDisuseRowComponent {
  readonly washer = input.required<Washer>();
  readonly permission = input('');
  readonly reported = input.required<string>();
  readonly switched = output<void>();

  /**
   * The status is the text '3', the same code that `washerDisuse` compares with; if they differed,
   * the row and the command would disagree on which way to switch.
   */
  protected readonly isDisabled = computed(() => this.washer().status === '3');
}
