import { hmac } from '@noble/hashes/hmac.js';
import { sha1 } from '@noble/hashes/legacy.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

/** Where pictures go, and temporary credentials for it. */
export interface StoreAccess {
  /** Full address of the bucket; ends in "/". */
  url: string;
  bucket: string;
  accessKeyId: string;
  accessKeySecret: string;
  stsToken: string;
}

const LONGEST_UPLOAD_MS = 60_000;

/** Puts a file under a key of the object store and gives its address. The request is signed as the store demands. */
export async function putObject(access: StoreAccess, key: string, file: Blob): Promise<string> {
  const storeHeaders = { 'x-oss-date': new Date().toUTCString(), 'x-oss-security-token': access.stsToken };
  const signed = [
    'PUT',
    '',
    file.type,
    storeHeaders['x-oss-date'],
    ...Object.entries(storeHeaders).map(([name, value]) => `${name}:${value}`),
    `/${access.bucket}/${key}`,
  ];
  const signature = hmac(sha1, utf8ToBytes(access.accessKeySecret), utf8ToBytes(signed.join('\n')));
  const authorization = `OSS ${access.accessKeyId}:${btoa(String.fromCharCode(...signature))}`;

  const url = access.url + key.split('/').map(encodeURIComponent).join('/');
  // Older phones have no AbortSignal.timeout.
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), LONGEST_UPLOAD_MS);
  const reply = await fetch(url, {
    method: 'PUT',
    headers: { ...storeHeaders, 'Content-Type': file.type, Authorization: authorization },
    body: file,
    signal: limit.signal,
  }).finally(() => clearTimeout(timer));
  if (!reply.ok) throw new Error(`The object store answered ${reply.status}`);
  return url;
}
