import { nativePlugin, type PluginAnswer } from './plugin';

export interface PhotoRequest {
  source: 'camera' | 'photos';
  allowEditing: boolean;
  /** 0 leaves the size to the phone. */
  width: number;
  height: number;
  /** Of the JPEG, up to 100. */
  quality: number;
  saveToAlbum: boolean;
  resultType: 'base64';
}

export interface CameraPlugin {
  /** `result.content` is a JPEG in base64, without the head of a data address. */
  getImage(options: PhotoRequest): Promise<PluginAnswer<{ content: string }>>;
}

export const camera = nativePlugin<CameraPlugin>('ZelmorCameraPlugin', () =>
  import('./stand-ins/camera').then(it => it.camera),
);
