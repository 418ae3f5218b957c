import { nativePlugin, type PluginAnswer } from './plugin';

export type CodeKind = 'barCode' | 'qrCode' | 'dataMatrix';

export interface QrCodePlugin {
  /** Opens the scanner. `result.content` is the text of the code. */
  scanQRCode(options: {
    onlyFromCamera: boolean;
    scanType: CodeKind[];
  }): Promise<PluginAnswer<{ content: string }>>;
  /** Draws a code. `result.content` is a JPEG in base64, without the head of a data address. */
  createQRCode(options: { value: string; scanType: CodeKind }): Promise<PluginAnswer<{ content: string }>>;
  /** Puts a picture (base64, as above) into the photo album. */
  saveToPhotosAlbum(options: { content: string }): Promise<PluginAnswer>;
}

export const qrCode = nativePlugin<QrCodePlugin>('ZelmorQRCodePlugin', () =>
  import('./stand-ins/qr-code').then(it => it.qrCode),
);
