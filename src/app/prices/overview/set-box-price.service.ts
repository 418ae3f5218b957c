import { Injectable } from '@angular/core';

export interface BoxProgram {
  id: number;
  name: string;
  title: string;
  /** Minutes. */
  time: number;
  /** Yuan. */
  price: number;
  isNewAdd: 'true' | 'false';
  isdefault: 0 | 1;
}

const program = (id: number, title: string, time: number, price: number): BoxProgram => ({
  id,
  name: '程序',
  title,
  time,
  price,
  isNewAdd: 'false',
  isdefault: 1,
});

/** The programs with which prices of power controllers begin, for a page to set them that the app doesn't have. */
@Injectable({ providedIn: 'root' })
export class SetBoxPriceService {
  programList = [program(0, '快速', 1, 1), program(1, '普通', 3, 2), program(2, '超长', 5, 3)];

  /** Leaves only the first three. */
  initProgramList() {
    this.programList = this.programList.slice(0, 3);
  }
}
