import { Component, input, output } from '@angular/core';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { IconComponent } from '@ui/icons/icon.component';

/**
 * The end of a bind: what was bound stands inside, in cards, and below it where the operator can go on. It takes the place of
 * the form, whose button has just been tapped.
 */
@Component({
  selector: 'app-bind-result',
  imports: [CheckPermissionDirective, IconComponent, NorvubuttonComponent],
  template: `
    <header class="success">
      <app-icon name="checkmarkCircle" />
      <h1>{{ title() }}</h1>
    </header>
    <ng-content />
    <app-norvubutton
      [appCheckPermission]="nextPermission()"
      [buttonText]="nextText()"
      (clickFn)="next.emit()"
    />
    <button type="button" class="link" [appCheckPermission]="openPermission()" (click)="open.emit()">
      查看设备信息
    </button>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    .link {
      justify-self: center;
    }
  `,
})
export class BindResultComponent {
  readonly title = input('绑定成功');
  readonly nextText = input('绑定下一个');
  /** The rights that the two ways on take. */
  readonly nextPermission = input('');
  readonly openPermission = input('');
  readonly next = output<void>();
  readonly open = output<void>();
}
