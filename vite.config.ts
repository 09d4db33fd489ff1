import { defineConfig } from 'vitest/config'

export default defineConfig({
  server: { host: true },
  build: { target: 'es2022', sourcemap: true },
  test: { include: ['**/*.test.ts'], exclude: ['node_modules/**', 'dist/**'], isolate: false, testTimeout: 20_000 },
})
