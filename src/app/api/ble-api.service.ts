import { inject, Injectable } from '@angular/core';
import { RequestService } from '@core/request.service';
import type { BindWasherRequest } from './washer.records';

/** What a device sent: each package as hexadecimal text. The platform alone reads them. */
export interface FrameReport {
  macAddress: string;
  virtualId?: string;
  packages: string[];
}

/** What the platform makes of a report; `isOver` 1 ends the exchange. */
export interface FrameVerdict {
  isOver?: number;
}

/** What the platform wants a device to hear, package by package. */
export interface DevicePackages {
  packages: string[];
}

/** A command by its name, with whatever the platform has to know for it. */
export interface BleCommand {
  cmdType: string;
  macAddress: string;
  /** A port of a power controller: 1 the left one. */
  deviceIndex?: number;
}

export interface NordicBind extends BindWasherRequest {
  sna: string;
  snb: string;
  macAddress: string;
}

export interface NordicReport {
  random: string;
  deviceStatus: string;
  deviceInfo: string;
  bleVersion: string;
  macAddress: string;
}

/** The platform's half of every talk with a device over Bluetooth; the phone only carries it. */
@Injectable({ providedIn: 'root' })
export class BleApiService {
  private readonly request = inject(RequestService);

  // Washers

  washerBleReport(report: FrameReport) {
    return this.request.post<FrameVerdict>('device/washer/ble/report', report);
  }

  washerBleControl(command: BleCommand) {
    return this.request.post<DevicePackages>('device/washer/ble/control', command);
  }

  washerBleNordicBind(washer: NordicBind) {
    return this.request.post<{ franchiseeId?: string; psk2?: string }>(
      'device/washer/ble/nordic/bind',
      washer,
    );
  }

  /** `operationType` 1 after a bind, 2 after a delete. */
  washerBleNordicVerify(check: { virtualId?: string; checkValue: string; operationType: 1 | 2 }) {
    return this.request.post('device/washer/ble/nordic/verify', check);
  }

  washerBleNordicUnbind(washer: { macAddress: string }) {
    return this.request.post<{ sign: string }>('device/washer/ble/nordic/unbind', washer);
  }

  washerBleNordicReport(report: NordicReport) {
    return this.request.post('device/washer/ble/nordic/report', report);
  }

  /** Gives the value to write. */
  washerBleNordicControl(command: BleCommand) {
    return this.request.post<string>('device/washer/ble/nordic/control', command);
  }

  // Showers

  showerBleReport(report: FrameReport) {
    return this.request.post<FrameVerdict>('device/shower/ble/report', report);
  }

  showerBleBind(shower: { macAddress: string } & object) {
    return this.request.post<DevicePackages>('device/shower/ble/shower/bind', shower);
  }

  showerBleUnbind(shower: { macAddress: string; deviceId?: string }) {
    return this.request.post<DevicePackages>('device/shower/ble/shower/unbind', shower);
  }

  showerBleShowControl(command: { macAddr: string; deviceId?: string; cmd: string }) {
    return this.request.post<DevicePackages>('device/shower/ble/control', command);
  }

  /** What a shower keeps for itself, read when it does not answer. */
  showerBlePskStatus(status: { macAddr: string; data: string; action: string }) {
    return this.request.post('device/shower/ble/pskStatus', status);
  }

  showerBleVersion(version: { deviceId?: string; bleVersion: string }) {
    return this.request.post('device/shower/ble/version', version);
  }

  // Power controllers

  controlBoxBleReport(report: FrameReport & { subOpenStatus?: number[] }) {
    return this.request.post<FrameVerdict>('device/power_controller/ble/report', report);
  }

  controlBoxBleControl(command: BleCommand) {
    return this.request.post<DevicePackages>('device/power_controller/ble/control', command);
  }

  // Trials

  testBleReport(report: FrameReport) {
    return this.request.post<FrameVerdict>('device/washer/ble/test/report', report);
  }

  testBleControl(command: BleCommand) {
    return this.request.post<DevicePackages>('device/washer/ble/test/control', command);
  }
}
