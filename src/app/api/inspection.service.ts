import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';

/** Inspection plans and their results. */
@Injectable({ providedIn: 'root' })
export class InspectionService {
  private readonly request = inject(RequestService);

  /** How many plans wait for the operator. */
  getInspectionCount() {
    return this.request.get<number>('inspect/count');
  }
}
