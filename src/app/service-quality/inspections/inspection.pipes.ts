/*
 * Lets templates call two naming functions as pure pipes: each `transform` is the function itself
 * and runs again when its input changes.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { inspectionPeriodName, inspectionStatusName } from '@api/inspection.constants';

@Pipe({ name: 'inspectionStatus' })
export class InspectionStatusPipe implements PipeTransform {
  readonly transform = inspectionStatusName;
}

@Pipe({ name: 'inspectionPeriod' })
export class InspectionPeriodPipe implements PipeTransform {
  readonly transform = inspectionPeriodName;
}
