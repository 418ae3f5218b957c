/*
 * Shows the certification record after the review, with a heading, rows, photos and buttons that
 * depend on its status. The record is loaded when the page is entered; the flags, rows and photos
 * are computed from it and follow when it changes. Until there is a record, the template shows the
 * load state in its place. A passed application offers the way home, a refused one the way to a
 * new application.
 */
import { Component, computed, inject } from '@angular/core';
import type { CertificationRecord } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, NavController } from '@ionic/angular';
import { settings } from '@settings';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/**
 * Values of the record's authStatus. With any other value, or with no record yet, both flags below
 * are false: the title is empty and neither button appears.
 */
const REFUSED = 3;
const PASSED = 4;

/** What the review has decided, and about which data. */
@Component({
  selector: 'app-certification-result',
  imports: [
    IconComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
    NorvubuttonComponent,
  ],
  template: `
    <app-nav-header [title]="hasPassed() ? '认证成功' : isRefused() ? '审核不通过' : ''" />
    <ion-content>
      <main class="page">
        @if (record.value(); as record) {
          @if (hasPassed()) {
            <section class="empty">
              <img src="assets/images/success.png" alt="已认证" />
              <b>已认证</b>
            </section>
          } @else if (isRefused()) {
            <section class="empty">
              <img src="assets/images/fail.png" alt="认证失败" />
              <b>审核不通过</b>
              <p class="alarm">身份信息不完整，照片太模糊等等</p>
            </section>
          }
          <section class="card">
            @for (row of rows(); track row[0]) {
              <app-info-row [label]="row[0]" [value]="row[1]" />
            }
          </section>
          <section class="card photos">
            @for (photo of photos(); track $index) {
              <img alt="" [src]="photo" />
            }
          </section>
          <section class="card">
            <div class="row">
              <span>认证协议</span>
              <button type="button" class="link" (click)="browser.createBrowser(agreement)">
                查看协议<app-icon class="icon is-minor" name="chevronForward" />
              </button>
            </div>
            <app-info-row
              label="认证状态"
              [value]="hasPassed() ? '审核通过' : isRefused() ? '审核不通过' : ''"
            />
          </section>
        } @else {
          <app-load-state [of]="record" />
        }
        @if (hasPassed()) {
          <app-norvubutton buttonText="回到首页" (clickFn)="goHome()" />
        }
        @if (isRefused()) {
          <app-norvubutton buttonText="重新填写" (clickFn)="startAnew()" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .empty > img {
      inline-size: 6rem;
      block-size: 6rem;
    }
    .photos {
      display: grid;
      gap: var(--s12);
      padding-block: var(--s16);
    }
    .photos > img {
      inline-size: 100%;
      aspect-ratio: 1.585;
      border-radius: var(--round-s);
      background: var(--sunken);
    }
  `,
})
export class CertificationResultPage {
  private readonly client = inject(CertificationService);
  private readonly userInfo = inject(UserInfoService);
  private readonly nav = inject(NavController);

  protected readonly browser = inject(InAppBrowserService);
  protected readonly agreement = settings.certificationAgreement;
  /**
   * Filled by load, which ionViewWillEnter calls; the fields below have to cope with an empty
   * value until then.
   */
  protected readonly record = latest<void, CertificationRecord>(() => this.client.fetchRegisterInfo());
  private readonly state = computed(() => this.record.value()?.authStatus);
  protected readonly hasPassed = computed(() => this.state() === PASSED);
  protected readonly isRefused = computed(() => this.state() === REFUSED);
  /**
   * Also false while there is no record. That does not show, because the template draws rows and
   * photos only once a record is there.
   */
  private readonly isPerson = computed(() => this.record.value()?.type === 0);

  /**
   * Pairs of label and value. The template tracks them by the label, so no label may occur twice
   * in one list.
   */
  protected readonly rows = computed(() => {
    const { name, idNumber, corpName, corpCode, corpCity } = this.record.value() ?? {};
    // The same two record fields serve both kinds: name and idNumber are the person's own here,
    // and those of the legal representative in the company list below.
    if (this.isPerson()) {
      return [
        ['类型', '个人认证'],
        ['姓名', name],
        ['身份证号', idNumber],
      ] as const;
    }
    return [
      ['类型', '企业认证'],
      ['企业名称', corpName],
      ['统一社会信用代码', corpCode],
      ['法人代表', name],
      ['法人身份证', idNumber],
      ['企业注册地区', corpCity],
    ] as const;
  });
  protected readonly photos = computed(() => {
    const { licencePic, idNumberPicFront, idNumberPicBack } = this.record.value() ?? {};
    // The licence comes first and counts for companies only; for a person that entry is false. The
    // filter then drops it along with missing or empty photos, so a person with both sides of the
    // identity card gets two pictures and no broken frame.
    const all = [!this.isPerson() && licencePic, idNumberPicFront, idNumberPicBack];
    return all.filter(photo => !!photo);
  });

  /**
   * Takes the application back on the platform, has the user info fetched again because it has
   * changed with that, and goes to the page where the kind of certification is chosen.
   */
  protected readonly startAnew = command(() => ({
    send: () => this.client.resetIdAuth(),
    changed: () => this.userInfo.userInfoData(),
    done: () => this.nav.navigateForward('/my/real-name'),
  }));

  /**
   * Ionic keeps pages alive in its stack and calls this hook on each entry, so coming back loads
   * the record again, where a constructor would run just once.
   */
  ionViewWillEnter() {
    this.record.load();
  }

  protected goHome() {
    this.nav.navigateRoot('/index/home');
  }
}
