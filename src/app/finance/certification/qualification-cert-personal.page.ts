/*
 * Lets the operator tick one or more reasons for having no business licence, sends them and then
 * moves on to the personal certification. The texts come from the platform, while the choice is
 * kept as places in that list, counted from 1. Submitting sends the places; once that is done,
 * goOn looks up the certification status and picks the next page. A second button leads to the
 * company certification instead and sends nothing.
 */
import { Component, inject, OnInit, signal } from '@angular/core';
import { CertificationService } from '@api/certification.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/**
 * Two values of authStatus that goOn treats apart; the others are handed on as the step to open.
 */
const REFUSED = 3;
const CERTIFIED = 4;

/** A shop without a business licence declares which of the legal cases allow it to have none. */
@Component({
  selector: 'app-qualification-cert-personal',
  imports: [
    ChoiceRowComponent,
    DataBuriedPointDirective,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  template: `
    <app-nav-header title="免登声明" />
    <ion-content>
      <main class="page">
        <section class="card law">
          <p>
            根据<span>《电子商务法》</span>及<span>《网络交易监督管理办法》</span>要求，贵店铺需要公示营业执照信息或者勾选“属于不需要办理
            市场主体登记的情形”。
            如您实际经营情况满足以下任一类型则无需办理营业执照。请依照您的自身情况进行选择，提交后Norvu将就您的选择对外展示。后续您可根据实际经营情况随时调整类型。
          </p>
        </section>
        <section class="card">
          <header class="section-title"><h2>不需要办理市场主体登记的情形（可多选）：</h2></header>
          @for (text of options.value(); track text) {
            <app-choice-row
              [name]="text"
              [chosen]="selected().includes($index + 1)"
              [appDataBuriedPoint]="'选择免登情形-' + text"
              (click)="toggle($index + 1)"
            />
          }
          <app-load-state [of]="options" />
        </section>
        <section class="card law">
          <p>
            若您不符合任一类型，请您联系当地市场监督管理局咨询营业执照办理事项，并在办理后补充到主体信息。
          </p>
          <button
            type="button"
            class="link is-wide"
            appDataBuriedPoint="上传营业执照"
            (click)="openEnterprise()"
          >
            上传营业执照
          </button>
        </section>
        <app-norvubutton buttonText="确认提交" appDataBuriedPoint="确认提交" (clickFn)="submit()" />
      </main>
    </ion-content>
  `,
  styles: `
    .law {
      padding-block-start: var(--s12);
    }
    .law span {
      color: var(--accent);
    }
  `,
})
export class QualificationCertPersonalPage implements OnInit {
  private readonly client = inject(CertificationService);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);
  private readonly leave = leavePage();

  protected readonly options = latest<void, string[]>(() => this.client.getNoRegistrationRequiredOptions());
  /** The places of the chosen cases in the list, the first being 1, in the order of the taps. */
  protected readonly selected = signal<number[]>([]);

  /**
   * With nothing ticked the command returns a text in place of a request, so nothing is sent.
   */
  protected readonly submit = command(() => {
    const cases = this.selected();
    if (!cases.length) return '请至少选择一项免登情形';
    return {
      send: () => this.client.setNoRegistrationRequiredOption(cases),
      done: () => this.goOn(),
    };
  });

  /** After the declaration comes the certification, at the step that it has reached. */
  private readonly goOn = command(async (_, given) => {
    // The wait comes before the status is read from the user info; read earlier, it could be an
    // outdated one.
    await given(this.userInfo.asyncUserInfoData());
    const { authStatus = 0 } = this.userInfo.getUserInfo() ?? {};
    // Whoever is certified already has no step left to do, so the page is left without opening the
    // flow.
    if (authStatus === CERTIFIED) return void this.leave();
    // Status 1 opens the agreement and 2 the wait for the review. A refused application begins
    // again at 0, the data: handed on as 3, it would lie beyond the last step of the flow, which
    // would turn to the result page at once.
    const queryParams = { stepIndex: authStatus === REFUSED ? 0 : authStatus };
    return void this.nav.navigateForward('/my/personal-authentication', { queryParams });
  });

  /**
   * Loaded once for the life of the page and not on each entry, so the chosen places keep pointing
   * into the same list.
   */
  ngOnInit() {
    this.options.load();
  }

  /**
   * Takes a chosen place out, or adds a new one at the end: with 1 and 3 chosen, a tap on 3 leaves
   * 1, and a tap on 2 then gives 1 and 2. A new array is built each time, as a signal does not
   * notice a change made inside the old one.
   */
  protected toggle(place: number) {
    this.selected.update(places =>
      places.includes(place) ? places.filter(other => other !== place) : [...places, place],
    );
  }

  /**
   * Step 0 makes the company flow begin at its data.
   */
  protected openEnterprise() {
    this.nav.navigateForward('/my/enterprise-authentication', { queryParams: { stepIndex: 0 } });
  }
}
