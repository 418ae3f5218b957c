import { Pipe, PipeTransform } from '@angular/core';
import { applianceName, deviceStatusName, moduleTypeName, onlineStatusName } from '@api/device.constants';

@Pipe({ name: 'status2Name' })
export class Status2NamePipe implements PipeTransform {
  readonly transform = deviceStatusName;
}

@Pipe({ name: 'moduleType' })
export class ModuleTypePipe implements PipeTransform {
  readonly transform = moduleTypeName;
}

/** Whether a listed device is online, or has been offline for long. */
@Pipe({ name: 'onlineStatus' })
export class OnlineStatusPipe implements PipeTransform {
  readonly transform = onlineStatusName;
}

/** The appliance on a power controller. */
@Pipe({ name: 'deviceTypeId2Name' })
export class DeviceTypeId2NamePipe implements PipeTransform {
  readonly transform = applianceName;
}
