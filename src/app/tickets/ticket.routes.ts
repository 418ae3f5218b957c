/*
 * Gives the ticket and card paths a route made by comingSoon.
 */
import { Routes } from '@angular/router';
import { comingSoon } from '@ui/coming-soon.route';

export const ticketRoutes: Routes = [
  comingSoon('ticket-home', '店铺小票'),
  comingSoon('could-card-home', '云卡'),
];
