import { Component, input, output } from '@angular/core';

export interface ActivityTab {
  name: string;
  status: number;
}

/** The activities of a list by how far they have come. A red dot says that some are still to begin. */
@Component({
  selector: 'app-status-tab-activity',
  template: `
    <div class="tabs" role="tablist">
      @for (tab of tabList(); track tab.status) {
        <button
          type="button"
          role="tab"
          [class.has-dot]="$index === 1 && !!listLength()"
          [attr.aria-selected]="tab.status === selectIndex()"
          (click)="changeTabFn.emit(tab)"
        >
          {{ tab.name }}
        </button>
      }
    </div>
  `,
  styles: `
    .tabs > button {
      flex: 1;
      text-align: center;
    }
    .has-dot::after {
      content: '';
      display: inline-block;
      inline-size: 0.5em;
      block-size: 0.5em;
      border-radius: 50%;
      background: var(--danger);
      transform: translate(0.2em, -0.6em);
    }
  `,
})
export class StatusTabActivityComponent {
  readonly tabList = input.required<readonly ActivityTab[]>();
  /** The status of the chosen tab. */
  readonly selectIndex = input<number>();
  /** How many activities are still to begin. */
  readonly listLength = input<number>();
  readonly changeTabFn = output<ActivityTab>();
}
