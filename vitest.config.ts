import { defineConfig } from 'vitest/config';

// Lint, types and the build run beside the units: on a busy machine a start takes long.
export default defineConfig({ test: { testTimeout: 60_000, hookTimeout: 60_000 } });
