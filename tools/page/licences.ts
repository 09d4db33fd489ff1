import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Plugin } from 'vite'
import { fontFiles } from '../../assets/fontFiles.ts'

const require = createRequire(import.meta.url)

const glyphs = `The glyphs in the pictures come from https://game-icons.net by Lorc, Delapouite and contributors, under
https://creativecommons.org/licenses/by/3.0/; colours and combinations were changed.`

/** Whoever gets the page gets the licences of its fonts and glyphs; Vite writes down those of the libraries. */
export const licences: Plugin = {
  name: 'licences',
  apply: 'build',
  generateBundle() {
    const fonts = new Map(fontFiles.map(({ family, source }) => [family, source.replace(/files\/.*/, 'LICENSE')]))
    const texts = [...fonts].map(([family, file]) => `${family}\n\n${readFileSync(require.resolve(file), 'utf8')}`)
    this.emitFile({ type: 'asset', fileName: 'licences-art.txt', source: [glyphs, ...texts].join('\n\n') })
  },
}
