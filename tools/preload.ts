/*
 * Adds link tags to the head of the built index.html. For each launch module it finds the chunk in
 * the finished bundle and follows the imports from there. Each chunk reached becomes one
 * modulepreload, listed after the preloads of the matching fonts.
 */
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'
import { launchTables } from '../scripts/common/tables.ts'

const root = fileURLToPath(new URL('..', import.meta.url))
const game = join(root, 'index.html')

/** What the launch imports on its way to the login, in this order. */
const launch = [
  'openStage.ts',
  'launch.ts',
  'scripts/hotUpdate/InitRes.ts',
  'assets/scenes/main.ts',
  'assets/scenes/loginscene.ts',
  'bundles/login.ts',
  ...launchTables.map(name => `assets/config/${name}.json`),
]

/** The built page names these files at once, so that they come side by side with the first one. */
export const preloadLaunch: Plugin = {
  name: 'preload-launch',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle = {}, filename }) {
      if (filename !== game) return []
      const needed = new Set<string>()
      const need = (file: string) => {
        const chunk = bundle[file]
        // A file already in the set ends the walk, so chunks that import each other cannot loop.
        if (chunk?.type !== 'chunk' || needed.has(file)) return
        needed.add(file)
        chunk.imports.forEach(need)
      }
      for (const name of launch) {
        const chunks = Object.values(bundle).filter(chunk => chunk.type === 'chunk')
        // Only a chunk that stands for the module itself has its path as facadeModuleId. A launch
        // name without a chunk of its own makes the build fail here.
        need(chunks.find(({ facadeModuleId }) => facadeModuleId === join(root, name))!.fileName)
      }
      const link = (file: string, attrs: object) => ({
        tag: 'link',
        attrs: { ...attrs, crossorigin: true, href: `/${file}` },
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
