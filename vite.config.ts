import { defineConfig } from 'vitest/config'

export default defineConfig({
  server: { host: true },
  // The stage imports these lazily known entries; found late, they would reload the page.
  optimizeDeps: { include: ['pixi.js', 'pixi.js/filters', 'pixi.js/graphics'] },
  worker: { format: 'es' },
  build: { target: 'es2022', sourcemap: true },
  test: {
    projects: [
      // The engine's tests bring painters of their own; the game's would come first.
      { extends: true, test: { name: 'engine', include: ['engine/**/*.test.ts'], testTimeout: 20_000 } },
      {
        extends: true,
        test: {
          name: 'game',
          include: ['**/*.test.ts'],
          exclude: ['node_modules/**', 'dist/**', 'engine/**'],
          isolate: false,
          testTimeout: 20_000,
        },
      },
    ],
  },
})
