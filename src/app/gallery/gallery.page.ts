/*
 * Shows one chapter of the gallery at a time under a bar of tabs. The bar emits the tapped entry,
 * its code goes into `chapter`, and the template picks the component by that code. Two chapters,
 * 'lists' and 'password', are placed beside the header without the shared ion-content; the others
 * are drawn inside it. Leaving a chapter destroys its component, so what was tapped or typed there
 * is gone on return.
 */
import { Component, signal } from '@angular/core';
import { AdminPasswordComponent } from '@devices/detail/admin-password.component';
import { IonContent } from '@ionic/angular';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { ButtonGalleryComponent } from './button-gallery.component';
import { ChartGalleryComponent } from './chart-gallery.component';
import { DateGalleryComponent } from './date-gallery.component';
import { DeviceGalleryComponent } from './device-gallery.component';
import { EmptyGalleryComponent } from './empty-gallery.component';
import { MediaGalleryComponent } from './media-gallery.component';
import { PopupGalleryComponent } from './popup-gallery.component';
import { RowGalleryComponent } from './row-gallery.component';
import { TabGalleryComponent } from './tab-gallery.component';
import { FilterGalleryComponent } from './filter-gallery.component';
import { ListGalleryComponent } from './list-gallery.component';
import { delay, of } from 'rxjs';

/** Every part of the kit with normal, long, empty and failing content. Only the development build has it. */
@Component({
  selector: 'app-gallery',
  imports: [
    AdminPasswordComponent,
    ButtonGalleryComponent,
    ChartGalleryComponent,
    DateGalleryComponent,
    DeviceGalleryComponent,
    FilterGalleryComponent,
    EasyTabComponent,
    EmptyGalleryComponent,
    IonContent,
    ListGalleryComponent,
    MediaGalleryComponent,
    NavHeaderComponent,
    PopupGalleryComponent,
    RowGalleryComponent,
    TabGalleryComponent,
  ],
  template: `
    <app-nav-header title="部件" />
    <div class="band"><app-easy-tab [list]="chapters" (tabChange)="chapter.set($event.code)" /></div>
    @if (chapter() === 'lists') {
      <app-list-gallery />
    } @else if (chapter() === 'password') {
      <app-admin-password deviceId="1" hint="请输入6-8位数字" [wrong]="tooShort" [client]="passwords" />
    } @else {
      <ion-content>
        <main class="page">
          @switch (chapter()) {
            @case ('buttons') {
              <app-button-gallery />
            }
            @case ('popups') {
              <app-popup-gallery />
            }
            @case ('tabs') {
              <app-tab-gallery />
            }
            @case ('rows') {
              <app-row-gallery />
            }
            @case ('filters') {
              <app-filter-gallery />
            }
            @case ('dates') {
              <app-date-gallery />
            }
            @case ('charts') {
              <app-chart-gallery />
            }
            @case ('devices') {
              <app-device-gallery />
            }
            @case ('media') {
              <app-media-gallery />
            }
            @case ('empty') {
              <app-empty-gallery />
            }
          }
        </main>
      </ion-content>
    }
  `,
})
export class GalleryPage {
  /**
   * The codes have to match the strings in the template letter for letter. An entry whose code has
   * no branch there would still get its tab but lead to an empty page. A new chapter therefore
   * needs an entry here, a branch in the template and its component among the imports.
   */
  protected readonly chapters = [
    { code: 'buttons', name: '标题与按钮' },
    { code: 'popups', name: '弹窗' },
    { code: 'tabs', name: '标签' },
    { code: 'empty', name: '空态与说明' },
    { code: 'filters', name: '筛选' },
    { code: 'dates', name: '时间与区域' },
    { code: 'charts', name: '图表' },
    { code: 'media', name: '扫码与照片' },
    { code: 'rows', name: '行' },
    { code: 'devices', name: '设备' },
    { code: 'password', name: '管理员密码' },
    { code: 'lists', name: '列表' },
  ];
  /**
   * The empty start value matches no branch, so the template falls through to an ion-content with
   * an empty main element until the tab bar emits its first code.
   */
  protected readonly chapter = signal('');

  /**
   * Returns the message to show, or an empty text when there is nothing to object to. A password
   * of 5 characters gets the message, one of 6 gets the empty text.
   */
  protected readonly tooShort = (password: string) => (password.length < 6 ? '请输入6-8位数字' : '');
  /**
   * Answers the password form from memory, so the chapter needs no server. The form receives this
   * object as its client and calls it by these two method names, which therefore have to stay.
   */
  protected readonly passwords = {
    // The half second leaves time to see the waiting state. The password is a string because a
    // number would lose its leading zero.
    getPassword: () => of({ code: 0, data: { password: '012345' } }).pipe(delay(500)),
    // Replies with code 0 whatever it is given, and the new password is not kept: a later
    // getPassword still yields the old one.
    updatePassword: () => of({ code: 0 }).pipe(delay(500)),
  };
}
