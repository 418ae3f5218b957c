import { Component, computed, inject, input } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { settings } from '@settings';
import { activityKind, type ActivityKey } from '../activity-kinds';

/** The top bar of everything about one kind of activity: its name, and its article of the help centre. */
@Component({
  selector: 'app-activity-header',
  imports: [NavHeaderComponent],
  template: `
    <app-nav-header
      [title]="title() || known()?.title || ''"
      [showRightBtn]="true"
      rightBtnText="帮助中心"
      (handleRightBtn)="help()"
    >
      <ng-content />
    </app-nav-header>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ActivityHeaderComponent {
  private readonly browser = inject(InAppBrowserService);

  /** The key of a kind, as addresses carry it. */
  readonly kind = input.required<ActivityKey | (string & {})>();
  /** In place of the kind's own name. */
  readonly title = input('');

  protected readonly known = computed(() => activityKind(this.kind()));

  help() {
    const article = this.known()?.article;
    if (article) this.browser.createBrowser(settings.helpHome + article);
  }
}
