import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Lint, types and the build run beside the units: on a busy machine a start takes long.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Since version 25 Node.js has a localStorage of its own, which would stand in the place of the page's.
    execArgv: process.allowedNodeEnvironmentFlags.has('--webstorage') ? ['--no-webstorage'] : [],
  },
});
