import {
  Component,
  effect,
  EventEmitter,
  inject,
  input,
  linkedSignal,
  OnDestroy,
  OnInit,
  output,
  Output,
} from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import { SearchBarService } from '@core/search-bar.service';
import { IonHeader, NavController } from '@ionic/angular';
import { Subscription } from 'rxjs';
import { IconComponent } from '../icons/icon.component';
import { parseSearchAnswer } from './search-answer';

/**
 * The top bar of a screen: back, title or search field, one text button.
 * What is put inside it stays under the bar while the page scrolls.
 */
@Component({
  selector: 'app-nav-header',
  imports: [IonHeader, IconComponent],
  templateUrl: './nav-header.component.html',
  styleUrl: './nav-header.component.css',
})
export class NavHeaderComponent implements OnInit, OnDestroy {
  private readonly nav = inject(NavController);
  private readonly events = inject(EventsBusService);
  private readonly log = inject(LogService);
  private readonly searches = inject(SearchBarService);

  readonly title = input('');
  readonly showBack = input(true);
  /** Where back leads when that is not the page before. */
  readonly backTo = input('');
  readonly showRightBtn = input(false);
  readonly rightBtnText = input('');
  readonly rightBtnStyle = input<Record<string, string>>();
  readonly showSearchBar = input(false);
  readonly searchBarPlaceholder = input('请输入搜索项');
  /** Search keys that the search screen offers, joined by commas. */
  readonly searchFilterKeyList = input('');
  readonly defaultSearchFilterKey = input('');
  readonly searchVal = input('');
  /** Reports a tap on the search field under this name. */
  readonly searchReported = input('');

  /** When a screen listens to it, the screen decides what a tap on back does. */
  @Output() readonly handleLeftBtn = new EventEmitter<void>();
  readonly handleRightBtn = output<void>();
  /** The whole answer of a search that this header opened, or the empty text when the field is cleared. */
  readonly handleSearchBar = output<string>();

  protected readonly searched = linkedSignal(() => this.searchVal());
  private readonly searchKey = linkedSignal(() => this.defaultSearchFilterKey());
  /** Tells the searches of this header from those of others. */
  private readonly tempStr = Date.now();
  private answers?: Subscription;

  constructor() {
    effect(() => {
      if (this.title()) this.log.franchiseeEvent('页面展出', { name: this.title() });
    });
  }

  ngOnInit() {
    if (!this.showSearchBar()) return;
    this.answers = this.searches.searchBar$.subscribe(({ val, tempStr }) => {
      if (tempStr !== this.tempStr) return;
      const { key, text } = parseSearchAnswer(val, this.searchFilterKeyList());
      this.searched.set(text);
      this.searchKey.set(key);
      this.handleSearchBar.emit(val);
    });
  }

  ngOnDestroy() {
    this.answers?.unsubscribe();
  }

  protected goBack() {
    this.log.franchiseeEvent('点击返回', { name: `头部导航-${this.title()}` });
    if (!this.showBack()) return;
    if (this.handleLeftBtn.observed) return this.handleLeftBtn.emit();
    if (this.backTo()) return void this.nav.navigateBack(this.backTo());
    this.events.$emit('clickNavBack');
    this.nav.pop();
  }

  protected goSearch() {
    if (this.searchReported()) this.log.franchiseeEvent('点击按钮', { name: this.searchReported() });
    const queryParams = {
      placeholder: this.searchBarPlaceholder(),
      searchVal: this.searched(),
      searchFilterKeyList: this.searchFilterKeyList(),
      defaultSearchFilterKey: this.searchKey(),
      tempStr: String(this.tempStr),
    };
    this.nav.navigateForward('/search', { queryParams });
  }

  protected clearSearch() {
    this.searched.set('');
    this.handleSearchBar.emit('');
  }
}
