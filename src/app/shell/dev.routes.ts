import { Routes } from '@angular/router';

/** Pages for developers: none in the phone's bundle. The development build puts `dev.routes.gallery.ts` in this place. */
export const devRoutes: Routes = [];
