import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export interface SearchBarResult {
  /** The chosen search key, "_" and the text, or the text alone. */
  val: string;
  /** The time stamp that the opener gave the search screen: it takes only answers that carry its own. */
  tempStr: number;
}

/** How the search screen answers whoever opened it. */
@Injectable({ providedIn: 'root' })
export class SearchBarService {
  private readonly results = new Subject<SearchBarResult>();
  readonly searchBar$ = this.results.asObservable();

  confirmSearch(val: string, tempStr: string | number) {
    this.results.next({ val, tempStr: Number(tempStr) });
  }
}
