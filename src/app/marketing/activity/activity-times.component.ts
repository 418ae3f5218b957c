import { Component, input } from '@angular/core';

/** From when to when, as texts. Where both don't stand in one line, each keeps its own. */
@Component({
  selector: 'app-activity-times',
  template: `<span>{{ from() }}{{ between() }}</span
    >&ngsp;<span>{{ to() }}</span>`,
  styles: `
    span {
      display: inline-block;
      white-space: pre;
    }
  `,
})
export class ActivityTimesComponent {
  readonly from = input('');
  readonly to = input('');
  readonly between = input('至');
}
