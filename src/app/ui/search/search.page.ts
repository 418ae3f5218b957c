/*
 * Lets the operator edit a search text and pick one of the offered search keys, then hands both to
 * `SearchBarService` as one string and leaves the page. The inputs only seed the state: `chosen`
 * and `text` are linked signals, which keep local edits until an input they derive from changes.
 */
import {
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import SEARCH_KEYS from '@assets/data/searchKey.json';
import { SearchBarService } from '@core/search-bar.service';
import { ToastService } from '@core/toast.service';
import { IonContent, IonHeader, NavController } from '@ionic/angular';
import { IconComponent } from '../icons/icon.component';

/** Until the keyboard may rise without disturbing the page that is still sliding in. */
const FOCUS_AFTER_MS = 500;

/** Takes the search text for every read-only search field of the app, and what it is to be matched against. */
@Component({
  selector: 'app-search',
  imports: [IonContent, IonHeader, IconComponent],
  templateUrl: './search.page.html',
  styleUrl: './search.page.css',
})
export class SearchPage {
  private readonly searches = inject(SearchBarService);
  private readonly toast = inject(ToastService);
  protected readonly nav = inject(NavController);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  readonly placeholder = input<string>();
  readonly searchVal = input<string>();
  readonly searchFilterKeyList = input<string>();
  readonly defaultSearchFilterKey = input<string>();
  readonly tempStr = input<string>();

  protected readonly keys = computed(() => {
    // The codes are split at commas and not trimmed, so in `a, b` the second would not match `b`.
    // The keys keep the order of the JSON file, not that of the input.
    const offered = this.searchFilterKeyList()?.split(',') ?? [];
    return SEARCH_KEYS.filter(key => offered.includes(key.code));
  });
  /**
   * Undefined when the default is not among the offered keys; the hint then falls back to the
   * placeholder.
   */
  protected readonly chosen = linkedSignal(() =>
    this.keys().find(key => key.code === this.defaultSearchFilterKey()),
  );
  protected readonly text = linkedSignal(() => this.searchVal() ?? '');
  protected readonly hint = computed(() => {
    const key = this.chosen();
    return key ? `搜索${key.name}` : (this.placeholder() ?? '');
  });
  protected readonly choosing = signal(false);

  ionViewWillEnter() {
    setTimeout(() => this.field().nativeElement.focus(), FOCUS_AFTER_MS);
  }

  protected choose(key: (typeof SEARCH_KEYS)[number]) {
    this.chosen.set(key);
    this.choosing.set(false);
    this.field().nativeElement.focus();
  }

  protected clear() {
    this.text.set('');
    this.field().nativeElement.focus();
  }

  protected doSearch() {
    // Blanks go from the middle too: `AB 12` is searched as `AB12`, and a text of blanks alone
    // counts as empty.
    const text = this.text().replace(/\s/g, '');
    if (!text) return this.toast.showToast('请输入搜索内容');

    this.field().nativeElement.blur();
    // A key that is not on offer counts all the same.
    const key = this.chosen()?.code ?? this.defaultSearchFilterKey();
    // With the key `name` and the text `12` this sends `name_12`; without a key, the bare text. An
    // absent `tempStr` goes over as NaN, while an empty one stays an empty string, since `??`
    // replaces only null and undefined.
    this.searches.confirmSearch(key ? `${key}_${text}` : text, this.tempStr() ?? NaN);
    return this.nav.pop();
  }
}
