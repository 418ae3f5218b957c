import { Pipe, PipeTransform } from '@angular/core';
import { nameOfDeviceType, machineName, washerCommandName } from '@api/washer.constants';

/** The name of a device type; `deviceTypeName` names the machine in an order. */
@Pipe({ name: 'deviceType' })
export class DeviceTypePipe implements PipeTransform {
  readonly transform = nameOfDeviceType;
}

@Pipe({ name: 'deviceTypeName' })
export class DeviceTypeNamePipe implements PipeTransform {
  readonly transform = machineName;
}

@Pipe({ name: 'cmd2Name' })
export class Cmd2NamePipe implements PipeTransform {
  readonly transform = washerCommandName;
}
