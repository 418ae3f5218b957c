/*
 * Draws the message tab as a row of tabs above a fixed empty notice. Nothing is requested, and
 * choosing a tab changes nothing in this class.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { EasyTabComponent } from '@ui/tabs/easy-tab.component';

/** The platform sends no messages yet: every tab is empty. */
@Component({
  selector: 'app-message',
  imports: [EasyTabComponent, EmptyDataComponent, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="消息" [showBack]="false">
      <div class="band"><app-easy-tab [list]="tabs" /></div>
    </app-nav-header>
    <ion-content>
      <main class="page"><app-empty-data emptyText="暂无消息～" /></main>
    </ion-content>
  `,
  styles: `
    .band {
      padding-block: 0;
    }
  `,
})
export class MessagePage {
  /**
   * Every tab gets the same code, so only the name tells them apart.
   */
  protected readonly tabs = ['全部', '待处理', '待查看', '已完成'].map(name => ({ code: '', name }));
}
