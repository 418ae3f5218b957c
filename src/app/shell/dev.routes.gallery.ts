/*
 * Adds the gallery at its own address, outside the sign-in guard.
 */
import { Routes } from '@angular/router';

export const devRoutes: Routes = [
  {
    path: 'gallery',
    loadComponent: () => import('../gallery/gallery.page').then(m => m.GalleryPage),
  },
];
