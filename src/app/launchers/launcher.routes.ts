/*
 * Gives the launcher-home path a single placeholder route built by comingSoon, titled "投放器".
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const launcherRoutes: Routes = [comingSoon('launcher-home', '投放器')];
