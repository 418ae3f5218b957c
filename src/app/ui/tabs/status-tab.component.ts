import { Component, input, OnChanges, output, signal, SimpleChanges } from '@angular/core';
import { reportLater } from '../flow/report-later';

export interface StatusTab {
  code: string | number;
  name: string;
  number: string | number;
  /** Colour of the number; the mark beside it keeps it exactly. */
  color?: string;
}

/** Counts over names, one chosen. The choice stays on its code when new counts arrive. */
@Component({
  selector: 'app-status-tab',
  template: `
    @if (list(); as tabs) {
      <div class="counts" role="tablist">
        @for (tab of tabs; track tab.code) {
          <button
            type="button"
            role="tab"
            [class.has-mark]="tab.color"
            [attr.aria-selected]="tab.code === chosen()"
            (click)="choose(tab)"
          >
            <b [class.hue]="tab.color" [style.color]="tab.color">{{ tab.number }}</b>
            <span>{{ tab.name }}</span>
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      min-inline-size: 0;
    }
  `,
})
export class StatusTabComponent<Tab extends StatusTab> implements OnChanges {
  private readonly later = reportLater();

  readonly list = input<Tab[]>();
  readonly defaultIndex = input<number>();
  readonly tabChange = output<Tab>();
  protected readonly chosen = signal<Tab['code'] | undefined>(undefined);

  /** A new list alone chooses nothing. */
  ngOnChanges({ defaultIndex }: SimpleChanges) {
    const tab = defaultIndex && this.list()?.[this.defaultIndex() || 0];
    if (!tab) return;
    this.chosen.set(tab.code);
    this.later(() => this.tabChange.emit(tab));
  }

  /** Unmarks every tab and reports nothing. */
  clear() {
    this.chosen.set(undefined);
  }

  protected choose(tab: Tab) {
    this.chosen.set(tab.code);
    this.tabChange.emit(tab);
  }
}
