/*
 * Lays out a title, one row of headers and rows of plain text from a single object that the parent
 * hands in. Headers, rows and cells are tracked by position, so equal texts may repeat, and a new
 * object rewrites the cells in place. Data only flows in; nothing is reported back.
 */
import { Component, input } from '@angular/core';

export interface TableContent {
  title: string;
  column: string[];
  /**
   * Cells meet their headers by position alone, so a row needs as many entries as `column`, in the
   * same order: under ['A', 'B'] belongs ['x', 1].
   */
  row: (string | number)[][];
}

/**
 * A reference table under its title; all columns are equally wide. With `is-prose` it holds sentences: the first column is a
 * narrow one, and lines stand between the rows alone.
 */
@Component({
  selector: 'app-common-table',
  template: `
    @if (tableObj(); as table) {
      <p>{{ table.title }}</p>
      <table>
        <thead>
          <tr>
            @for (text of table.column; track $index) {
              <th scope="col">{{ text }}</th>
            }
          </tr>
        </thead>
        <tbody>
          @for (cells of table.row; track $index) {
            <tr>
              @for (text of cells; track $index) {
                <td>{{ text }}</td>
              }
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
      min-block-size: 1.45em;
      padding-block: var(--s8);
      font-weight: var(--strong);
    }
    table {
      inline-size: 100%;
      border-collapse: collapse;
      table-layout: fixed;
      text-align: center;
    }
    th,
    td {
      padding: var(--s8) var(--s4);
      border: 1px solid var(--line);
      overflow-wrap: anywhere;
    }
    th {
      background: var(--sunken);
      color: var(--ink-2);
      font-weight: 400;
    }
    :host(.is-prose) th {
      border: 0;
    }
    :host(.is-prose) th:first-child {
      inline-size: 35%;
    }
    :host(.is-prose) td {
      padding: var(--s12) var(--s8);
      border-width: 0 0 1px;
      white-space: pre-line;
    }
    :host(.is-prose) td:not(:first-child) {
      text-align: start;
    }
    :host(.is-prose) tr:last-child > td {
      border: 0;
    }
  `,
})
export class CommonTableComponent {
  /**
   * While undefined, neither title nor table is drawn; an object whose `row` is empty still shows
   * its title and headers.
   */
  readonly tableObj = input<TableContent>();
}
