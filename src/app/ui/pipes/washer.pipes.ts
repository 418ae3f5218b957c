import { inject, Pipe, PipeTransform } from '@angular/core';
import { names } from '@api/names';
import { deviceTypeName, machineName, washerCommandName, washerProgramNames } from '@api/washer.constants';
import { StorageService } from '@core/storage.service';

/** The name of a device type; `deviceTypeName` names the machine in an order. */
@Pipe({ name: 'deviceType' })
export class DeviceTypePipe implements PipeTransform {
  readonly transform = deviceTypeName;
}

@Pipe({ name: 'deviceTypeName' })
export class DeviceTypeNamePipe implements PipeTransform {
  readonly transform = machineName;
}

@Pipe({ name: 'cmd2Name' })
export class Cmd2NamePipe implements PipeTransform {
  readonly transform = washerCommandName;
}

/** The name of a program: the service subject's own names, when the price pages have stored them, or the usual ones. */
@Pipe({ name: 'washerWorkmodel' })
export class WasherWorkmodelPipe implements PipeTransform {
  private readonly storage = inject(StorageService);

  transform(id: string | number | null | undefined) {
    return names(this.storage.readJson('mapWorkModelName') ?? washerProgramNames)(id);
  }
}
