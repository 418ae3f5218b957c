import { Component, inject, input, output } from '@angular/core';
import { LogService } from '@core/log.service';
import { IconComponent } from '@ui/icons/icon.component';

/** A service subject that opens to show its stores. The screen puts them inside while `open` holds. */
@Component({
  selector: 'app-subject-card',
  imports: [IconComponent],
  template: `
    <div>
      <button type="button" class="fold" [attr.aria-expanded]="open()" (click)="fold()">
        <app-icon class="icon" name="caretForward" />
        <span>
          <b>{{ name() }}</b>
          <ng-content select="[caption]" />
        </span>
      </button>
      <ng-content select="[end]" />
    </div>
    <ng-content />
  `,
  styleUrl: './subject-card.component.css',
  host: { class: 'store', '[class.is-open]': 'open()' },
})
export class SubjectCardComponent {
  private readonly log = inject(LogService);

  readonly name = input.required<string>();
  readonly open = input(false);
  /** The name under which a tap on the head is reported. */
  readonly report = input<string>();
  // The screens' word for it; the button inside has no such event of its own.
  // eslint-disable-next-line @angular-eslint/no-output-native
  readonly toggle = output();

  protected fold() {
    if (this.report()) this.log.franchiseeEvent('点击按钮', { name: this.report() });
    this.toggle.emit();
  }
}
