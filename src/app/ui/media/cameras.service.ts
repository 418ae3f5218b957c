import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { ActionSheetController } from '@ionic/angular';
import { camera, type PhotoRequest } from '@native/camera';
import { succeeded } from '@native/plugin';
import { showOnce } from '../popups/show-once';

/** Takes photos: JPEG in base64. A photo that can't be had is undefined, after a word to the operator. */
@Injectable({ providedIn: 'root' })
export class CamerasService {
  private readonly toast = inject(ToastService);
  private readonly sheets = inject(ActionSheetController);

  /** Lets the operator choose between camera and album. */
  async chooseSource(): Promise<PhotoRequest['source'] | undefined> {
    const { role } = await showOnce(this.sheets, {
      buttons: [
        { text: '拍照', role: 'camera' },
        { text: '相册', role: 'photos' },
        { text: '取消', role: 'cancel' },
      ],
    });
    return role === 'camera' || role === 'photos' ? role : undefined;
  }

  async getImage(source: PhotoRequest['source'] = 'camera'): Promise<{ content: string } | undefined> {
    const size = { width: 0, height: 0, quality: 50 };
    const request = { source, allowEditing: true, ...size, saveToAlbum: true, resultType: 'base64' } as const;
    const answer = await camera.getImage(request).catch(() => undefined);
    if (succeeded(answer)) return answer?.result;
    if (answer?.errorMessage) this.toast.showToast(answer.errorMessage);
    return undefined;
  }
}
