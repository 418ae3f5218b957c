/*
 * Shows one batch start as a card, with its details on the left and its state on the right. It has
 * no output and no click handler, and neither has its button: a click bubbles up to the host
 * element, where the list that draws the card listens. Whoever stops that click inside the card
 * also keeps the record from opening.
 */
import { Component, input } from '@angular/core';
import { names } from '@api/names';
import { batchStartStates } from '@api/washer.constants';
import type { BatchStartRecord } from '@api/washer.records';
import { DateFormatPipe } from '@ui/pipes/time.pipes';
import { Cmd2NamePipe } from '@ui/pipes/washer.pipes';

/** A batch start among the others; a tap anywhere on it opens it. */
@Component({
  selector: 'app-start-record-item',
  imports: [Cmd2NamePipe, DateFormatPipe],
  host: { class: 'card' },
  template: `
    <dl>
      <dt>编号：</dt>
      <dd>{{ record().no }}</dd>
      <dt>操作类型：</dt>
      <dd>
        <b>{{ record().cmdType | cmd2Name }}</b>
      </dd>
      <dt>设备数量：</dt>
      <dd>{{ record().deviceCount }}台</dd>
      <dt>创建时间：</dt>
      <dd>{{ record().createAt | dateFormat: 'yyyy-MM-DD HH:mm' }}</dd>
      <dt>操作人：</dt>
      <dd>{{ record().manager }}</dd>
    </dl>
    <aside>
      <b>{{ statusName(record().status) }}</b>
      <button type="button" class="link">查看</button>
    </aside>
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--s12);
      padding-block: var(--s12);
      font-size: min(var(--body), 3.8vw);
    }
    dl {
      flex: 1;
      display: grid;
      grid-template-columns: auto 1fr;
      gap: var(--s4);
      margin: 0;
    }
    dt {
      color: var(--ink-2);
    }
    dd {
      margin: 0;
      overflow-wrap: anywhere;
    }
    aside {
      display: flex;
      flex-direction: column;
      align-items: flex-end;
      justify-content: space-between;
    }
  `,
})
export class StartRecordItemComponent {
  /**
   * Everything on the card comes from this record; the pipes and `statusName` turn its codes and
   * its time into text.
   */
  readonly record = input.required<BatchStartRecord>();

  /**
   * Built once per card; the template calls it with the record's status.
   */
  protected readonly statusName = names(batchStartStates, '');
}
