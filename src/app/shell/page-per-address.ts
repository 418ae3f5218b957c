import type { ActivatedRoute, Params, Router } from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular';

/**
 * Ionic keeps one page per path and overlooks the query. From an order to its device and on to that device's next order,
 * the second order would take the place of the first and close the device between them. Here each address has its page.
 */
export function pagePerAddress(outlet: IonRouterOutlet, router: Router) {
  const pages = outlet['stackCtrl'];
  const addressOf = (path: string, queryParams?: Params) =>
    router.serializeUrl(router.createUrlTree([path], { queryParams }));

  pages.getExistingView = (route: ActivatedRoute) => {
    const path = router.serializeUrl(router.createUrlTree(['.'], { relativeTo: route }));
    const address = addressOf(path, route.snapshot.queryParams);
    const views: ReturnType<typeof pages.createView>[] = pages['views'];
    const found = views.findLast(
      view => view.url === path && addressOf(path, view.savedExtras?.queryParams) === address,
    );
    // A covered page sleeps; it must take in what its address brings before it shows.
    found?.ref.changeDetectorRef.reattach();
    return found;
  };
}
