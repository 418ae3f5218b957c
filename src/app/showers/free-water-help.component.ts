import { Component, input, model } from '@angular/core';
import type { FreeWaterHelp } from '@api/shower.constants';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** Answers what operators ask about a way of free water. */
@Component({
  selector: 'app-free-water-help',
  imports: [PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" (closePopupClick)="open.set(false)">
      <h2>{{ help().title }}</h2>
      @for (entry of help().list; track entry.name) {
        <h3>{{ entry.name }}</h3>
        @for (line of entry.desc; track $index) {
          <p>
            {{ line.text }}<b class="alarm">{{ line.strong }}</b
            >{{ line.text1 }}
          </p>
        }
      }
    </app-popup-custom>
  `,
  styles: `
    h2 {
      font-size: var(--title);
      text-align: center;
    }
    h3 {
      padding-block: var(--s16) var(--s4);
      font-weight: var(--strong);
    }
    p {
      color: var(--ink-2);
    }
  `,
})
export class FreeWaterHelpComponent {
  readonly help = input.required<FreeWaterHelp>();
  readonly open = model(false);
}
