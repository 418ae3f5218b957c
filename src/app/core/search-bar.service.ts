import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export interface SearchBarResult {
  /** The entered text, behind its key and "_" when the search offered keys. */
  val: string;
  /** Tells which header asked: the time stamp that it gave the search screen. */
  tempStr: number;
}

/** Over this the search screen answers the page header that opened it. */
@Injectable({ providedIn: 'root' })
export class SearchBarService {
  private readonly results = new Subject<SearchBarResult>();
  readonly searchBar$ = this.results.asObservable();

  confirmSearch(val: string, tempStr: number | string) {
    this.results.next({ val, tempStr: Number(tempStr) });
  }
}
