import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import type { Id } from '@api/values';
import { SearchBarService } from '@core/search-bar.service';
import { NavController } from '@ionic/angular';
import { filter, firstValueFrom, map, merge } from 'rxjs';
import { AmapLocationService } from '../holders/amap-location.service';
import { PhoneSelectorService } from '../holders/phone-selector.service';
import { StaffScopePreset, StoresSelectorService } from '../holders/stores-selector.service';

export interface StoresQuestion {
  /** "single" when absent. "readonly" shows the chosen stores and gives no answer. */
  mode?: 'single' | 'multiple' | 'readonly';
  /** The business that the stores must run: a category number, or "4_6" for both kinds of shower; all when absent. */
  type?: Id;
  /** Ids of the stores already chosen. */
  chosen?: Id[];
}

/**
 * Opens a picker screen and gives its answer to the one who asked, and to nobody else. An operator who goes back without
 * an answer gives undefined; one who confirms with nothing chosen gives an empty list.
 */
@Injectable({ providedIn: 'root' })
export class PickerService {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly selector = inject(StoresSelectorService);
  private readonly locations = inject(AmapLocationService);
  private readonly phones = inject(PhoneSelectorService);
  private readonly searches = inject(SearchBarService);

  pickStores({ mode = 'single', type = '', chosen = [] }: StoresQuestion = {}) {
    const open = () => this.nav.navigateForward(`/stores-selector/${mode}`, { queryParams: { type } });
    return this.selector.stores.ask(chosen, open);
  }

  /** The stores that a staff member manages; each answer says whether its service subject hands new stores on. */
  pickStaffScope({ storeIds, serviceSubjectId }: StaffScopePreset) {
    const open = () =>
      this.nav.navigateForward('/stores-selector/multiple', { queryParams: { isSpecial: '1' } });
    return this.selector.stores.ask({ storeIds, serviceSubjectId }, open);
  }

  /** One service subject, or none: a list of at most one. */
  pickServiceSubject(chosen: Id[] = []) {
    const open = () => this.nav.navigateForward('/service-subject-select/modify');
    return this.selector.subjects.ask(chosen, open);
  }

  /** Shows these service subjects; nothing can be chosen. */
  showServiceSubjects(ids: Id[]) {
    const open = () => this.nav.navigateForward('/service-subject-select/read');
    return this.selector.subjects.ask(ids, open);
  }

  pickLocation() {
    return this.locations.ask(undefined, () => this.nav.navigateForward('/location'));
  }

  /** The customers' mobile numbers that the operator types, each once. */
  pickPhones() {
    return this.phones.ask(undefined, () => this.nav.navigateForward('/phone-select'));
  }

  /** The text that the operator searches for; the search begins with `searchVal`. */
  searchText(searchVal: string): Promise<string | undefined> {
    const tempStr = Date.now();
    const answered = this.searches.searchBar$.pipe(
      filter(result => result.tempStr === tempStr),
      map(result => result.val),
    );
    const left = this.router.events.pipe(
      filter(event => event instanceof NavigationEnd && !/^\/search\b/.test(event.urlAfterRedirects)),
      map(() => undefined),
    );
    const answer = firstValueFrom(merge(answered, left));
    this.nav.navigateForward('/search', { queryParams: { placeholder: '搜索', searchVal, tempStr } });
    return answer;
  }
}
