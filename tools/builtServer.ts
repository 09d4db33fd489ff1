// Builds the game server into dist-server/: it starts with Node and the packages of production alone. Each module stays
// a file at its place, so that the server finds its features, tables and schema as it does among the sources.
import { readdirSync, readFileSync } from 'node:fs'
import { defineConfig } from 'vite'

const filesIn = (folder: string, names: RegExp) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => names.test(file))
    .map(file => `${folder}/${file.replaceAll('\\', '/')}`)

export default defineConfig({
  logLevel: 'warn',
  publicDir: false,
  plugins: [
    {
      name: 'files-it-reads',
      generateBundle() {
        const files = [
          ...filesIn('assets/config', /\.json$/),
          ...filesIn('schema', /\.proto$/),
          ...filesIn('server', /\.mjs$/),
          'generated/fonts/pages.woff2',
        ]
        for (const fileName of files) this.emitFile({ type: 'asset', fileName, source: readFileSync(fileName) })
      },
    },
  ],
  build: {
    ssr: true,
    target: 'node20',
    outDir: 'dist-server',
    rolldownOptions: {
      input: ['tools/serve.ts', ...filesIn('server/features', /(?<!\.test)\.ts$/)],
      preserveEntrySignatures: 'strict',
      output: { preserveModules: true, preserveModulesRoot: '.', entryFileNames: '[name].js' },
    },
  },
})
