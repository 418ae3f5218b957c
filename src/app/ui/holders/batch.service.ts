import { Injectable } from '@angular/core';

export interface BatchItem {
  name: string;
  type: string | number;
  cmd: string | number;
}

export interface BatchChoice<Device = unknown> {
  batchList: Device[];
  item: BatchItem;
}

/** The devices and the operation that a device list hands to the batch screen. */
@Injectable({ providedIn: 'root' })
export class BatchService {
  batchList: unknown[] = [];
  batchItem: BatchItem = { name: '', type: '', cmd: '' };

  async saveChooseBatch<Choice extends BatchChoice>(choice: Choice) {
    this.batchList = choice.batchList;
    this.batchItem = choice.item;
    return choice;
  }
}
