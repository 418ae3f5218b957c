import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular';
import { PickerDoor } from '@ui/pickers/picker-door';

/** Opens the permission editor and gives what was saved there to the screen that asked, and to no other. */
@Injectable({ providedIn: 'root' })
export class PermissionPickerService {
  private readonly nav = inject(NavController);
  private readonly door = new PickerDoor<number[], number[]>();

  /** The permission ids after editing; undefined when the operator left without saving. */
  pick(ids: number[]) {
    return this.door.ask(ids, () => this.nav.navigateForward('/permission-setting'));
  }

  /** For the editor, while it is built. */
  enter() {
    return this.door.enter();
  }
}
