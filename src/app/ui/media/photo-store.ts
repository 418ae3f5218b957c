import { inject } from '@angular/core';
import type { UploadCredentials } from '@api/certification.records';
import { CertificationService } from '@api/certification.service';
import { latest } from '../flow/latest';
import { CamerasService } from './cameras.service';
import { photoFile, UploadFileService } from './upload-file.service';

const REGION = 'oss-cn-hangzhou';

/**
 * How a screen gets a photo into the object store: `const store = photoStore()`, then `await store(keyOf)` at a tap. Gives
 * the stored photo's address and the photo itself; undefined, after a word to the operator, when nothing was stored.
 */
export function photoStore() {
  const certification = inject(CertificationService);
  const cameras = inject(CamerasService);
  const uploads = inject(UploadFileService);

  const credentials = latest<void, UploadCredentials>(() => certification.getUploadToken());
  /** They hold for an hour, and a form may be open longer: after a photo that was not stored the next one asks anew. */
  let access: UploadCredentials | undefined;
  const ask = async () => (access = await credentials.load());
  void ask();

  return async (
    keyOf: (access: UploadCredentials) => string,
    /** Hears of the photo before it is stored, and may show it. */
    taken?: (picture: string) => void,
  ) => {
    const source = await cameras.chooseSource();
    const current = source && (access ?? (await ask()));
    const photo = current && (await cameras.getImage(source));
    if (!photo) return undefined;

    const picture = `data:image/jpeg;base64,${photo.content}`;
    taken?.(picture);
    const stored = await uploads.uploadFile({
      ...current,
      region: REGION,
      stsToken: current.securityToken,
      userIconDir: keyOf(current),
      base64Image: photoFile(photo.content),
    });
    if (!stored) access = undefined;
    return stored && { url: stored.url, picture };
  };
}
