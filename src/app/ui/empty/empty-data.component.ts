import { Component, input } from '@angular/core';

/** Says that there is nothing yet. */
@Component({
  selector: 'app-empty-data',
  host: { class: 'empty' },
  template: `
    <img src="assets/images/abnormal.png" alt="" />
    <p>{{ emptyText() }}</p>
  `,
})
export class EmptyDataComponent {
  readonly emptyText = input('暂无数据~');
}
