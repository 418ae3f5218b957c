import { buildIfOld } from './build';

buildIfOld();
await import('../sandbox/main');
