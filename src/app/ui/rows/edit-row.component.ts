import { Component, input, output } from '@angular/core';
import { CheckPermissionDirective } from '../directives/check-permission.directive';
import { DataBuriedPointDirective } from '../directives/data-buried-point.directive';
import { IconComponent } from '../icons/icon.component';
import { InfoRowComponent } from './info-row.component';

/** A label and its value, with a pencil for whoever may change it. */
@Component({
  selector: 'app-edit-row',
  imports: [CheckPermissionDirective, DataBuriedPointDirective, IconComponent, InfoRowComponent],
  host: { class: 'rows' },
  template: `
    <app-info-row [label]="label()" [value]="value()" [copy]="!!copyReported()" [reported]="copyReported()">
      <button
        type="button"
        slot="end"
        class="link"
        [attr.aria-label]="action()"
        [appCheckPermission]="permission()"
        [appDataBuriedPoint]="reported()"
        (click)="edit.emit()"
      >
        <app-icon class="icon" name="createOutline" />
      </button>
    </app-info-row>
  `,
})
export class EditRowComponent {
  readonly label = input.required<string>();
  readonly value = input.required<string | undefined>();
  /** What the pencil does, in words. */
  readonly action = input.required<string>();
  readonly permission = input('');
  /** Reports a tap on the pencil under this name. */
  readonly reported = input.required<string>();
  /** Offers "复制" too, and reports it under this name. */
  readonly copyReported = input('');
  readonly edit = output<void>();
}
