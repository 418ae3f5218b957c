import { Component, input, output } from '@angular/core';
import { MeshWifiErrorComponent } from '@device-link/mesh/mesh-wifi-error.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import type { MeshJoining } from './mesh-joining';

/** Rises when a shower did not join its network, with what to look at before the next try. */
@Component({
  selector: 'app-mesh-sheet',
  imports: [MeshWifiErrorComponent, PopupCustomComponent],
  template: `
    <app-popup-custom [isShowPopup]="joining().failing()" (closePopupClick)="joining().failing.set(false)">
      <app-mesh-wifi-error
        [permissionList]="joining().checks()"
        [deviceType]="deviceType()"
        (onRestartMeshWifi)="retry.emit()"
      />
    </app-popup-custom>
  `,
})
export class MeshSheetComponent {
  readonly joining = input.required<MeshJoining>();
  /** The controller's generation, which has its own way back to the factory settings. */
  readonly deviceType = input<number>();
  readonly retry = output<void>();
}
