import { DefaultUrlSerializer, UrlTree } from '@angular/router';

/**
 * Leaves query parameters without a value out of addresses. Angular writes them as the text "undefined", and a page reads
 * its address anew when the operator comes back to it.
 */
export class TidyUrlSerializer extends DefaultUrlSerializer {
  override serialize({ root, queryParams, fragment }: UrlTree) {
    const given = Object.entries(queryParams).filter(([, value]) => value !== undefined && value !== null);
    return super.serialize(new UrlTree(root, Object.fromEntries(given), fragment));
  }
}
