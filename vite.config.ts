import { defineConfig } from 'vitest/config'

export default defineConfig({
  // The stage imports these lazily known entries; found late, they would reload the page.
  optimizeDeps: { include: ['pixi.js', 'pixi.js/filters', 'pixi.js/graphics'] },
  worker: { format: 'es' },
  build: { target: 'es2022', sourcemap: true },
  test: {
    include: ['**/*.test.ts'],
    exclude: ['node_modules/**', 'dist/**'],
    testTimeout: 20_000,
    hookTimeout: 20_000,
    experimental: { fsModuleCache: true },
  },
})
