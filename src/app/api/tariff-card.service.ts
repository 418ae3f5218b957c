import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  PaymentRequest,
  SimCardCounts,
  SimCardDetail,
  SimCardFilters,
  SimCardQuery,
  SimCardStoreGroup,
  SimPaymentRecord,
  SimRenewalOrder,
} from './tariff-card.records';
import type { Id } from './values';

/** The SIM cards of the devices: how long their data plans are paid for, and the orders that renew them. */
@Injectable({ providedIn: 'root' })
export class TariffCardService {
  private readonly request = inject(RequestService);

  getCadTabs(filters: SimCardFilters) {
    return this.request.post<SimCardCounts>('simcard/card/types', filters);
  }

  /** All cards at once, by store. */
  getCardList(query: SimCardQuery) {
    return this.request.post<SimCardStoreGroup[]>('simcard/card/list', query);
  }

  getCardDetail(query: { id: Id }) {
    return this.request.get<SimCardDetail>('simcard/card/detail', query);
  }

  // Renewal orders

  createOrder(request: { simcardIds: Id[] }) {
    return this.request.post('simcard/order/create', request, { once: true });
  }

  /** No data, or no `id` in it, when there is no unpaid order. */
  getUnpaid() {
    return this.request.get<SimRenewalOrder>('simcard/order/unpaid');
  }

  getCardSelected(order: { id: Id }) {
    return this.request.get<SimCardStoreGroup[]>('simcard/order/card/list', order);
  }

  /** Gives the text that Alipay is opened with. */
  genPays(request: PaymentRequest) {
    return this.request.post<{ data: { payInfo: string } }>('simcard/order/genPays', request);
  }

  cancelOrder(order: { orderId: Id }) {
    return this.request.post('simcard/order/cancel', order);
  }

  getPaymentRecord(page: { skip: number; limit: number }) {
    return this.request.post<SimPaymentRecord[]>('simcard/paymentRecord/list', page);
  }

  paymentRecordDetail(order: { id: Id }) {
    return this.request.get<SimRenewalOrder>('simcard/paymentRecord/detail', order);
  }
}
