import {
  afterRenderEffect,
  Component,
  CUSTOM_ELEMENTS_SCHEMA,
  ElementRef,
  inject,
  input,
  Signal,
  signal,
  viewChildren,
} from '@angular/core';
import { ModalController } from '@ionic/angular';
import { defineCustomElement as defineColumn } from '@ionic/core/components/ion-picker-column.js';
import { defineCustomElement as defineOption } from '@ionic/core/components/ion-picker-column-option.js';
import { defineCustomElement as definePicker } from '@ionic/core/components/ion-picker.js';

// As components of Ionic they would come with the first file that the app loads.
for (const define of [definePicker, defineColumn, defineOption]) define();

export interface WheelColumn {
  options: { value: string; text: string }[];
  /** The option under the line. */
  value: string;
}

export interface Wheel {
  title?: string;
  /** The words of one more button, which ends the wheel without a choice. */
  extra?: string;
  columns: Signal<WheelColumn[]>;
  /** Each time a column comes to rest, with the values under the line. */
  turned?: (values: string[]) => void;
  /** Whether the choice may stand; the wheel stays open when not. */
  accept?: (values: string[]) => boolean | Promise<boolean>;
}

/** The one wheel of the app: columns to turn between "取消" and "确定". `WheelService` opens it. */
@Component({
  selector: 'app-wheel',
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  template: `
    <header>
      <button type="button" (click)="cancel()">取消</button>
      <b>{{ wheel().title }}</b>
      @if (wheel().extra; as extra) {
        <button type="button" (click)="modals.dismiss(undefined, 'extra')">{{ extra }}</button>
      }
      <button type="button" class="is-on" [attr.aria-disabled]="checking()" (click)="confirm()">确定</button>
    </header>
    <ion-picker>
      @for (column of wheel().columns(); track $index) {
        <ion-picker-column #column (ionChange)="turn()">
          @for (option of column.options; track option.value) {
            <ion-picker-column-option [value]="option.value">{{ option.text }}</ion-picker-column-option>
          }
        </ion-picker-column>
      }
    </ion-picker>
  `,
  styleUrl: './wheel.component.css',
})
export class WheelComponent {
  protected readonly modals = inject(ModalController);
  private readonly columns = viewChildren<string, ElementRef<HTMLIonPickerColumnElement>>('column', {
    read: ElementRef,
  });

  readonly wheel = input.required<Wheel>();
  protected readonly checking = signal(false);

  constructor() {
    // After every change, also one that puts back what the operator has turned away: a binding would not see that one.
    afterRenderEffect(() => {
      const columns = this.wheel().columns();
      this.columns().forEach(({ nativeElement }, index) => (nativeElement.value = columns[index].value));
    });
  }

  protected cancel() {
    this.modals.dismiss(undefined, 'cancel');
  }

  protected async confirm() {
    if (this.checking()) return;
    const { accept } = this.wheel();
    this.checking.set(true);
    const values = await this.settled();
    const accepted = !accept || (await accept(values));
    this.checking.set(false);
    if (accepted) await this.modals.dismiss(values, 'confirm');
  }

  /** A tap reports before its column has moved there; columns filled anew meanwhile would rest between two lines. */
  protected async turn() {
    await this.settled();
    this.wheel().turned?.(this.atRest());
  }

  private atRest() {
    return this.columns().map(({ nativeElement }) => String(nativeElement.value));
  }

  /**
   * Until the columns stand still. After a tap on an option its column has yet to move there, and after a spin its value
   * lags: both end alike.
   */
  private async settled() {
    let before = '';
    for (let still = 0, frame = 0; still < 3 && frame < 300; frame++) {
      await new Promise(requestAnimationFrame);
      const places = this.columns()
        .map(({ nativeElement }) => middleOf(nativeElement.firstElementChild!))
        .join();
      const hasArrived = places === before && this.underLine().join() === this.atRest().join();
      still = hasArrived ? still + 1 : 0;
      before = places;
    }
    return this.underLine();
  }

  /** What stands under the line, also while a column still turns: both its value and its mark may lag behind. */
  private underLine() {
    return this.columns().map(({ nativeElement }) => {
      const line = middleOf(nativeElement);
      const options = [...nativeElement.querySelectorAll('ion-picker-column-option')];
      if (!options.length) return '';
      const distance = (option: Element) => Math.abs(middleOf(option) - line);
      const nearest = options.reduce((one, other) => (distance(other) < distance(one) ? other : one));
      return String(nearest.value);
    });
  }
}

function middleOf(element: Element) {
  const { top, height } = element.getBoundingClientRect();
  return top + height / 2;
}
