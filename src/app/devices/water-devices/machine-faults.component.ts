import { Component, input, model } from '@angular/core';
import type { WaterFault } from '@api/water.records';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** The known ones among the fault codes of a water machine, which come joined by ",". */
export function faultsOf(codes: string | undefined, table: Record<string, WaterFault>): WaterFault[] {
  return (codes ?? '').split(',').flatMap(code => (Object.hasOwn(table, code) ? [table[code]] : []));
}

/** What is wrong with a water machine, and what helps. What is put inside stands there while no fault is known. */
@Component({
  selector: 'app-machine-faults',
  imports: [IconComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" (closePopupClick)="open.set(false)">
      @for (fault of faults(); track $index) {
        <h3 class="alarm">
          <app-icon class="icon" name="alertCircleOutline" />{{ fault.errorCode }} {{ fault.shortMsg }}
        </h3>
        <h4>故障说明</h4>
        <p>{{ fault.reason }}</p>
        <h4>解决方案</h4>
        <p>{{ fault.solution }}</p>
      } @empty {
        <ng-content />
      }
    </app-popup-custom>
  `,
  styles: `
    h3 {
      display: flex;
      align-items: center;
      gap: var(--s8);
      margin-block-start: var(--s16);
      font-size: var(--title);
    }
    h4 {
      margin-block: var(--s12) var(--s4);
      font-size: var(--body);
    }
    p {
      color: var(--ink-2);
      white-space: pre-line;
    }
  `,
})
export class MachineFaultsComponent {
  readonly open = model(false);
  readonly faults = input.required<WaterFault[]>();
}
