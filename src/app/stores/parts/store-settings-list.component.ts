import { Component, computed, DestroyRef, inject, input, OnInit, output, signal } from '@angular/core';
import type { ServiceSubjectSettings, StoreSettingsQuery } from '@api/sales-points.records';
import { type AppEvent, EventsBusService } from '@core/events-bus.service';
import type { Reply } from '@core/request.service';
import { toggled } from '@ui/choosers/toggled';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { PagedList } from '@ui/flow/paged-list';
import { watchPresence } from '@ui/flow/presence';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { categoryName } from './businesses';
import { SubjectCardComponent } from './subject-card.component';

type Subject<Settings> = ServiceSubjectSettings<Settings>;
type Store<Settings> = Subject<Settings>['stores'][number];

/** What one setting of a business is in every store, and the ways to set it: for many stores, or from one of them. */
@Component({
  selector: 'app-store-settings-list',
  imports: [
    DataBuriedPointDirective,
    IconComponent,
    NavHeaderComponent,
    PagedListComponent,
    SubjectCardComponent,
  ],
  templateUrl: './store-settings-list.component.html',
  styleUrl: './store-line.css',
  styles: `
    :host {
      display: contents;
    }
    p.hint {
      text-align: center;
    }
  `,
})
export class StoreSettingsListComponent<Settings> implements OnInit {
  private readonly events = inject(EventsBusService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly presence = watchPresence();
  private tapped?: Store<Settings>;

  readonly category = input.required<string>();
  readonly ask = input.required<(query: StoreSettingsQuery) => Reply<Subject<Settings>[]>>();
  /** Tells that the setting has changed. */
  readonly refreshEvent = input.required<AppEvent>();
  /** The words of the button that sets it for many stores. */
  readonly action = input.required<string>();
  /** How reports call the list of stores. */
  readonly listName = input.required<string>();
  readonly label = input.required<string>();
  readonly unset = input.required<string>();
  readonly value = input.required<(store: Store<Settings>) => string | undefined>();

  readonly setMany = output();
  readonly setOne = output<Store<Settings>>();

  protected readonly title = computed(() => categoryName(this.category()));
  protected readonly open = signal<ReadonlySet<Subject<Settings>>>(new Set());
  /** The platform sends all of them at once. */
  protected readonly subjects = new PagedList(
    (query: StoreSettingsQuery, _) => this.ask()(query),
    subjects => subjects,
    { pageSize: Infinity },
  );

  ngOnInit() {
    this.destroyRef.onDestroy(this.events.$on(this.refreshEvent(), () => this.subjects.reload()));
    this.search('');
  }

  protected search(storeName: string) {
    this.subjects.load({ type: this.category(), storeName, serviceSubjectId: '', storeIds: [] });
  }

  /** The store tapped last opens, whatever was tapped while the newest list was on its way: its form doesn't name it. */
  protected async change(tapped: Store<Settings>) {
    const isHere = this.presence();
    this.tapped = tapped;
    const subjects = await this.subjects.current();
    if (!subjects || this.tapped !== tapped || !isHere()) return;
    this.tapped = undefined;
    const stores = subjects.flatMap(subject => subject.stores);
    const store = stores.find(({ storeId }) => storeId === tapped.storeId);
    if (store) this.setOne.emit(store);
  }

  /** A new list brings new subjects, so after each load all are folded. */
  protected fold(subject: Subject<Settings>) {
    this.open.update(open => toggled(open, subject));
  }
}
