/** `npm run release` puts phone.ts in the place of this file. */
export { here as settings } from './here';
