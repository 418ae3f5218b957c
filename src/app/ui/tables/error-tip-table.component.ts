import { Component, input } from '@angular/core';

export interface ReasonTable {
  title: string;
  tableTitle: { reasonName: string; infoName: string };
  list: { id?: number | string; reason: string; info: string }[];
}

/** Causes, and what helps against each. */
@Component({
  selector: 'app-error-tip-tale',
  template: `
    @if (tipObj(); as tip) {
      <p>{{ tip.title }}</p>
      <table>
        <thead>
          <tr>
            <th scope="col">{{ tip.tableTitle.reasonName }}</th>
            <th scope="col">{{ tip.tableTitle.infoName }}</th>
          </tr>
        </thead>
        <tbody>
          @for (entry of tip.list; track $index) {
            <tr>
              <td>{{ entry.reason }}</td>
              <td>{{ entry.info }}</td>
            </tr>
          }
        </tbody>
      </table>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    p {
      padding-block: var(--s8);
      font-weight: var(--strong);
    }
    table {
      inline-size: 100%;
      border-collapse: collapse;
    }
    th {
      padding: var(--s8);
      background: var(--sunken);
      color: var(--ink-2);
      font-weight: 400;
      text-align: center;
    }
    td {
      padding: var(--s12) var(--s8);
      white-space: pre-line;
    }
    td:first-child {
      inline-size: 35%;
      text-align: center;
    }
    tr:not(:last-child) > td {
      border-block-end: 1px solid var(--line);
    }
  `,
})
export class ErrorTipTableComponent {
  readonly tipObj = input<ReasonTable>();
}
