import { inject, Injectable } from '@angular/core';
import { UrlHandlingStrategy, UrlSerializer, type UrlTree } from '@angular/router';

/**
 * What an address says is text, whichever way its page was opened: a tap would hand over numbers and flags as they are,
 * and a page that reads "true" would not know them.
 */
@Injectable()
export class AddressReader implements UrlHandlingStrategy {
  private readonly serializer = inject(UrlSerializer);

  shouldProcessUrl() {
    return true;
  }

  extract(address: UrlTree) {
    return this.serializer.parse(this.serializer.serialize(address));
  }

  merge(address: UrlTree) {
    return address;
  }
}
