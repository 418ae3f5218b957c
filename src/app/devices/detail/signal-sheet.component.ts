import { booleanAttribute, Component, computed, input, model } from '@angular/core';
import { signalFieldName } from '@api/device.constants';
import { CopyDirective } from '@ui/directives/copy.directive';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { UNKNOWN } from '../figures';

export interface SignalRow {
  label: string;
  value: string | number;
}

/** These figures travel 250 higher than they are. */
const RAISED_BY = 250;

/** The named fields of a reading, in this order. A field without a value shows "--". */
export function signalRows(reading: object, fields: string[], raised: string[]): SignalRow[] {
  return fields.map(field => {
    const value = (reading as Record<string, string | number | null | undefined>)[field];
    const known = value !== undefined && value !== null && value !== '';
    return {
      label: `${signalFieldName(field)}：`,
      value: !known ? UNKNOWN : raised.includes(field) ? Number(value) - RAISED_BY : value,
    };
  });
}

/** The reading of a device's communication module. */
@Component({
  selector: 'app-signal-sheet',
  imports: [CopyDirective, PopupCustomComponent],
  template: `
    <app-popup-custom bold [isShowPopup]="open()" [tipText]="title()" (closePopupClick)="open.set(false)">
      @for (row of rows(); track row.label) {
        <p class="row">
          <span>{{ row.label }}</span><span>{{ row.value }}</span>
        </p>
      }
      @if (copy()) {
        <button type="button" class="btn is-quiet is-wide" [appCopy]="text()">复制</button>
      }
    </app-popup-custom>
  `,
  styles: `
    .btn {
      margin-block-start: var(--s12);
    }
  `,
})
export class SignalSheetComponent {
  readonly open = model(false);
  readonly title = input('查询结果');
  readonly rows = input<SignalRow[]>([]);
  /** The operator can take the figures along. */
  readonly copy = input(false, { transform: booleanAttribute });

  protected readonly text = computed(() =>
    this.rows()
      .map(({ label, value }) => `${label}${value}`)
      .join(';'),
  );
}
