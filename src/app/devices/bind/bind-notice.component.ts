import { Component, inject, input, output } from '@angular/core';
import { StorageService } from '@core/storage.service';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';

/**
 * What has to be ready before a device is bound: its lines stand inside. Whoever knows them skips the notice from then on:
 * the phone keeps "1" under `skipKey`, also for the next operator, and the page that leads here reads it.
 */
@Component({
  selector: 'app-bind-notice',
  imports: [NorvubuttonComponent],
  template: `
    <section class="card">
      <header class="section-title"><h2>绑定须知</h2></header>
      <ng-content />
    </section>
    <app-norvubutton buttonText="开始绑定" (clickFn)="go.emit()" />
    <button type="button" class="link" (click)="skip()">以后跳过此页</button>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
      --button-width: 100%;
    }
    .link {
      justify-self: center;
    }
  `,
})
export class BindNoticeComponent {
  private readonly storage = inject(StorageService);

  readonly skipKey = input.required<string>();
  readonly go = output<void>();

  protected skip() {
    this.storage.setItem(this.skipKey(), '1');
    this.go.emit();
  }
}
