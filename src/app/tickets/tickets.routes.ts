/*
 * Maps the addresses of the ticket and card screens to their pages. The two parents have no
 * component of their own and only group their children under a common prefix. Every page is
 * imported when its route is first needed, so none of them weighs on the first bundle.
 */
import { Routes } from '@angular/router';

export const ticketRoutes: Routes = [
  {
    path: 'ticket-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        // The empty path is a prefix of any address. With pathMatch 'full' this page answers to
        // the bare ticket-home alone, and list and the others reach their own entries.
        loadComponent: () => import('./home/ticket-home.page').then(m => m.TicketHomePage),
      },
      {
        path: 'list',
        loadComponent: () => import('./list/ticket-list.page').then(m => m.TicketListPage),
      },
      {
        path: 'refund-list',
        loadComponent: () =>
          import('./refund-list/ticket-refund-list.page').then(m => m.TicketRefundListPage),
      },
      {
        path: 'refund-record',
        loadComponent: () =>
          import('./refund-record/ticket-refund-record.page').then(m => m.TicketRefundRecordPage),
      },
      {
        path: 'refund-switch',
        loadComponent: () =>
          import('./refund-switch/ticket-refund-switch.page').then(m => m.TicketRefundSwitchPage),
      },
      {
        path: 'buy-recoder',
        // Links must spell the path as it stands here, buy-recoder, which differs from the folder
        // buy-record.
        loadComponent: () => import('./buy-record/ticket-buy-record.page').then(m => m.TicketBuyRecordPage),
      },
      {
        path: 'cash-log',
        loadComponent: () => import('./cash-log/ticket-cash-log.page').then(m => m.TicketCashLogPage),
      },
      {
        path: 'gear-list',
        loadComponent: () => import('./gear-list/ticket-gear-list.page').then(m => m.TicketGearListPage),
      },
      {
        path: 'recharge-gear',
        loadComponent: () =>
          import('./recharge-gear/ticket-recharge-gear.page').then(m => m.TicketRechargeGearPage),
      },
      {
        path: 'statistics',
        loadComponent: () => import('./statistics/ticket-statistics.page').then(m => m.TicketStatisticsPage),
      },
    ],
  },
  {
    path: 'could-card-home',
    children: [
      {
        path: '',
        pathMatch: 'full',
        // Its address is the parent's path as spelled, could-card-home, while the folder and the
        // class say cloud.
        loadComponent: () => import('./cards/home/cloud-card-home.page').then(m => m.CloudCardHomePage),
      },
      {
        path: 'recharge',
        loadComponent: () =>
          import('./cards/recharge/cloud-card-recharge.page').then(m => m.CloudCardRechargePage),
      },
      {
        path: 'recoder',
        // The shorter of two similar paths: recoder opens the recharge records, recharge-recoder
        // below opens the batch records.
        loadComponent: () =>
          import('./cards/recharge-records/card-recharge-records.page').then(m => m.CardRechargeRecordsPage),
      },
      {
        path: 'recharge-recoder',
        loadComponent: () =>
          import('./cards/batch-records/card-batch-records.page').then(m => m.CardBatchRecordsPage),
      },
      {
        path: 'shop-recoder',
        // Here path and page share no word: shop-recoder leads to the card payments.
        loadComponent: () => import('./cards/payments/card-payments.page').then(m => m.CardPaymentsPage),
      },
    ],
  },
];
