import { defineConfig } from 'vitest/config'
import { compressed } from './tools/page/compressed.ts'
import { featureLayouts } from './tools/page/featureLayouts.ts'
import { licences } from './tools/page/licences.ts'
import { linkPreview } from './tools/page/linkPreview.ts'
import { packTables } from './tools/page/packTables.ts'
import { painterInPage } from './tools/page/painterInPage.ts'
import { preloadLaunch } from './tools/page/preload.ts'
import { withoutExtras } from './tools/page/withoutExtras.ts'

export default defineConfig({
  plugins: [
    painterInPage,
    preloadLaunch,
    linkPreview,
    licences,
    packTables,
    withoutExtras,
    compressed,
    featureLayouts,
    {
      name: 'sound-settings',
      apply: 'build',
      async configResolved({ env, logger }) {
        for (const name in env) if (name.startsWith('VITE_')) process.env[name] ??= env[name]
        await import('./settings.ts')
        if (!process.env.VITE_SOCKET_KEY) {
          logger.warn(
            'VITE_SOCKET_KEY is not set: this page speaks with the key of development, which everybody knows.',
          )
        }
      },
    },
    {
      name: 'fresh-globs',
      // A module that lists files is out of date as soon as there is a new one; the tests' cache would not notice.
      configureVitest: ({ experimental_defineCacheKeyGenerator }) =>
        experimental_defineCacheKeyGenerator(({ id, sourceCode }) =>
          id.endsWith('?layouts') || sourceCode.includes('import.meta.glob') ? false : undefined,
        ),
    },
  ],
  // The stage imports these lazily known entries; found late, they would reload the page.
  optimizeDeps: { include: ['pixi.js', 'pixi.js/unsafe-eval'] },
  // While developing, painters are built apart from the page: in several files they start sooner.
  worker: { format: 'es' },
  build: {
    target: 'es2022',
    // A strict policy lets no file in that stands inside another.
    assetsInlineLimit: 0,
    // In kB: the files of the launch are large because it needs all that is in them. What outgrows them has to be parted.
    chunkSizeWarningLimit: 650,
    license: { fileName: 'licences.md' },
  },
  test: {
    // What passed is silent: who reads why a run failed finds it at once.
    silent: 'passed-only',
    // Nobody watches dots in a log.
    reporters: [process.stdout.isTTY ? 'dot' : 'minimal'],
    testTimeout: 240_000,
    // A test that checks nothing fails.
    expect: { poll: { timeout: 20_000 }, requireAssertions: true },
    hookTimeout: 60_000,
    setupFiles: ['./test/dice.ts', './test/withoutFaults.ts'],
    experimental: { fsModuleCache: true },
    projects: [
      // Loading the whole game takes longer than most tests of it, so a worker does that once.
      {
        extends: true,
        test: {
          // Run after 'parts', by the alphabet: its many small files fill up what the long ones leave.
          name: 'scripts',
          include: ['scripts/**/*.test.ts'],
          isolate: false,
          restoreMocks: true,
          setupFiles: './test/freshGame.ts',
        },
      },
      {
        extends: true,
        test: { name: 'parts', include: ['**/*.test.ts'], exclude: ['scripts/**', 'node_modules/**', 'dist/**'] },
      },
    ],
  },
})
