/*
 * Brings `dist/` up to date, then starts the sandbox.
 */
import buildIfOld from './build-if-old';

buildIfOld();
// A static import would run before the build.
await import('../sandbox/main');
