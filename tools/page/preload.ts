import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'

const root = fileURLToPath(new URL('../..', import.meta.url))
const game = join(root, 'index.html')

/**
 * The large files, and the modules that they are made of. Each brings all that its modules import and no earlier file has:
 * a hundred small ones would cost a request and a task each.
 */
const files = {
  // Painters share these two with the page, and cannot load what needs its document.
  firstArt: ['assets/art/launch.ts', 'assets/art/loader.ts', 'bundles/fonts.ts', 'engine/render/painting/painter.ts'],
  pictures: ['assets/art/pictures.ts'],
  stage: ['openStage.ts'],
  schema: ['schema/messages.ts'],
  launch: ['launch.ts'],
  features: ['scripts/features/index.ts'],
}
const parts = Object.entries(files)
/** What the first script imports: the workers start before anything else has come. */
const start = {
  name: 'start',
  test: /vite.preload-helper|drawing.graphics\.ts$|painting.paintWorkers\.ts$/,
  priority: parts.length + 1,
}

/** What the title needs, in this order; the rest of the launch comes after it. The first script only starts the painter. */
const title = ['painter.ts', 'openStage.ts']

/** What several files need comes with the lobby, but for what only battles have: each window then waits for one file. */
const shared = { name: 'widgets', test: /^(?!.*\/scripts\/battle\/)/, minShareCount: 2, priority: 0 }

/** Where the page will lie. */
let base = '/'

/** The built page names these files at once, so that they come side by side with the first one. */
export const preloadLaunch: Plugin = {
  name: 'preload-launch',
  apply: 'build',
  configResolved(config) {
    base = config.base
  },
  config() {
    const groups = parts.map(([name, modules], i) => {
      const ids = modules.map(file => join(root, file))
      return { name, test: (id: string) => ids.includes(id), priority: parts.length - i }
    })
    return {
      build: {
        modulePreload: {
          polyfill: false,
          // Workers have no document in which to name files.
          resolveDependencies: (_, needed, { hostId }) => (/firstArt-/.test(hostId) ? [] : needed),
        },
        rolldownOptions: { output: { codeSplitting: { groups: [start, ...groups, shared] } } },
      },
    }
  },
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle = {}, filename }) {
      if (filename !== game) return []
      const needed = new Set<string>()
      const need = (file: string) => {
        const chunk = bundle[file]
        if (chunk?.type !== 'chunk' || needed.has(file)) return
        needed.add(file)
        chunk.imports.forEach(need)
      }
      const chunks = Object.values(bundle).filter(chunk => chunk.type === 'chunk')
      for (const name of title) {
        need(chunks.find(({ facadeModuleId }) => facadeModuleId === join(root, name))?.fileName ?? '')
      }
      const sizeOf = (file: string) => {
        const content = bundle[file]!
        return content.type === 'chunk' ? gzipSync(content.code).length : content.source.length
      }
      // By their sizes the page knows how much has come.
      const link = (file: string, attrs: object) => ({
        tag: 'link',
        attrs: { ...attrs, crossorigin: true, href: base + file, 'data-size': String(sizeOf(file)) },
        injectTo: 'head' as const,
      })
      const letters = Object.keys(bundle).filter(file => /\.first-.*woff2$/.test(file))
      return [
        ...letters.map(file => link(file, { rel: 'preload', as: 'font', type: 'font/woff2' })),
        ...[...needed].map(file => link(file, { rel: 'modulepreload' })),
      ]
    },
  },
}
