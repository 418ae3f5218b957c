/*
 * Builds the two price routes with comingSoon, giving both the same text.
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const priceRoutes: Routes = [comingSoon('manger-price', '价格'), comingSoon('price-home', '价格')];
