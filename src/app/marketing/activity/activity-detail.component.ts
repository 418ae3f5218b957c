/*
 * Frames the detail screen of an activity: header, loading state, code for customers, projected
 * rows and a footer for ending it. The parent owns the record and passes it in; everything
 * conditional here follows from the record's value and its status. A tap on the button just emits
 * voided, so asking, sending and reloading are up to the parent.
 */
import { Component, computed, input, output } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import { IonContent, IonFooter } from '@ionic/angular';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import type { Latest } from '@ui/flow/latest';
import type { ActivityKey } from '../activity-kinds';
import { OperationQrcodeComponent } from '../operation-qrcode/operation-qrcode.component';
import type { SharedActivity, ShareKind } from '../operation-qrcode/share-content';
import { ActivityHeaderComponent } from './activity-header.component';

/**
 * Adds the status that isOpen reads to what the code for customers needs.
 */
type Shown = SharedActivity & { status?: number };

/**
 * One activity. Its rows go inside, in cards; around them stand the header, the code for customers (`code` says of which
 * kind), and "作废活动" while the activity can still be ended.
 */
@Component({
  selector: 'app-activity-detail',
  imports: [
    ActivityHeaderComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
    NorvubuttonComponent,
    OperationQrcodeComponent,
  ],
  template: `
    <app-activity-header [kind]="kind()" />
    <ion-content>
      <main class="page">
        <app-load-state [of]="record()" />
        @if (record().value(); as activity) {
          @if (isOpen() && code(); as code) {
            <section class="card"><app-operation-qrcode [type]="code" [details]="activity" /></section>
          }
          <ng-content />
        }
      </main>
    </ion-content>
    @if (isOpen()) {
      <ion-footer class="ion-no-border">
        <div class="bar">
          <app-norvubutton buttonText="作废活动" [buttonStyle]="red" (clickFn)="voided.emit()" />
        </div>
      </ion-footer>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ActivityDetailComponent {
  readonly kind = input.required<ActivityKey>();
  /**
   * Asks for four members of Latest and no more. Angular creates projected rows in the parent even
   * while the value is missing, so the parent's bindings must cope with that.
   */
  readonly record = input.required<Pick<Latest<never, Shown>, 'state' | 'value' | 'missed' | 'reload'>>();
  /**
   * Left out, no code is shown. In the template isOpen() && code() yields the kind itself, which
   * becomes the type of the code.
   */
  readonly code = input<ShareKind>();
  /** "作废活动" was tapped. */
  readonly voided = output<void>();

  protected readonly red = RED_BUTTON;
  /**
   * True for pending and running activities. While the record loads the status is undefined, which
   * matches neither, so code and footer stay hidden until it is known.
   */
  protected readonly isOpen = computed(() => {
    const status = this.record().value()?.status;
    return status === ActivityStatus.pending || status === ActivityStatus.running;
  });
}
