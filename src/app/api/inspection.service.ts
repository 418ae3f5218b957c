import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type {
  InspectionDevice,
  InspectionDeviceDetail,
  InspectionListQuery,
  InspectionPlan,
  InspectionPlanRequest,
  InspectionResultRecord,
  InspectionScope,
  InspectionStatistic,
  InspectionStore,
  InspectionStoreQuery,
  ListedInspectionPlan,
} from './inspection.records';
import type { ServiceSubjectStores } from './sales-points.records';
import type { Id } from './values';

/** Inspection plans and their results. */
@Injectable({ providedIn: 'root' })
export class InspectionService {
  private readonly request = inject(RequestService);

  /** How many plans wait for the operator. */
  getInspectionCount() {
    return this.request.get<number>('inspect/count');
  }

  getInspectList(query: InspectionListQuery) {
    return this.request.post<{ list: ListedInspectionPlan[]; count: number }>('inspect/list', query);
  }

  createInspectionPlan(plan: InspectionPlanRequest) {
    const { startTime: _, ...same } = plan;
    return this.request.post('inspect/create', plan, { once: same });
  }

  updateInspectionPlan(plan: InspectionPlanRequest) {
    return this.request.post('inspect/update', plan);
  }

  getInspectionDetail(plan: { id: number }) {
    return this.request.get<InspectionPlan>('inspect/detail', plan);
  }

  getInspectionStoreList(query: InspectionStoreQuery) {
    return this.request.post<{ list: InspectionStore[]; count: number }>('inspect/storeList', query);
  }

  getInspectionDeviceList(query: InspectionStoreQuery & { category: number }) {
    return this.request.post<{ list: InspectionDevice[] }>('inspect/deviceList', query);
  }

  /** Ends a plan early. */
  finishInspectionPlan(plan: { id: number }) {
    return this.request.post('inspect/finish', plan);
  }

  disableInspectionPlan(plan: { id: number }) {
    return this.request.post('inspect/disable', plan);
  }

  getInspectionStatistic(plan: { id: number }) {
    return this.request.get<InspectionStatistic>('inspect/statistic', plan);
  }

  getDeviceCount(scope: InspectionScope) {
    return this.request.post<{ count: { unDoneDeviceCount: number; doneDeviceCount: number } }>(
      'inspect/store/deviceCount',
      scope,
    );
  }

  submitDeviceInspection(result: InspectionResultRecord) {
    return this.request.post('inspect/submit', result);
  }

  /** A scanned device as the plan has it. */
  getDeviceInfo(device: { id: number; deviceId: string }) {
    return this.request.post<InspectionDevice>('inspect/getDeviceInfo', device);
  }

  getDeviceDetail(device: { inspectId: number; deviceId: string }) {
    return this.request.post<InspectionDeviceDetail>('inspect/deviceDetail', device);
  }

  /** The stores that a plan covers. */
  getInspectionSubjectStores(plan: { planId: Id }) {
    return this.request.get<ServiceSubjectStores[]>('inspect/storeServiceList', plan);
  }
}
