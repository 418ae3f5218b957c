import { inject, Injectable } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { ActionSheetController } from '@ionic/angular';
import { camera, type PhotoRequest } from '@native/camera';
import { succeeded } from '@native/plugin';

/** Takes photos: JPEG in base64. */
@Injectable({ providedIn: 'root' })
export class CamerasService {
  private readonly toast = inject(ToastService);
  private readonly sheets = inject(ActionSheetController);

  /** Fails when there is no photo; the operator reads the phone's own reason. */
  async getImage(source: PhotoRequest['source'] = 'camera'): Promise<{ content: string }> {
    const answer = await camera.getImage({
      source,
      allowEditing: true,
      width: 0,
      height: 0,
      quality: 50,
      saveToAlbum: true,
      resultType: 'base64',
    });
    if (succeeded(answer) && answer.result) return answer.result;
    const reason = answer?.errorMessage ?? '';
    if (reason) this.toast.showToast(reason);
    throw new Error(reason || 'No photo');
  }

  /** Lets the operator choose between camera and album; undefined when he takes no photo. */
  async choosePhoto(): Promise<string | undefined> {
    const sheet = await this.sheets.create({
      buttons: [
        { text: '拍照', role: 'camera' },
        { text: '相册', role: 'photos' },
        { text: '取消', role: 'cancel' },
      ],
    });
    await sheet.present();
    const { role } = await sheet.onDidDismiss();
    if (role !== 'camera' && role !== 'photos') return undefined;
    return this.getImage(role).then(
      photo => photo.content,
      () => undefined,
    );
  }
}
