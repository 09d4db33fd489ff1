import { readdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import type { Plugin } from 'vite'

const encodings = { br: promisify(brotliCompress), gz: promisify(gzip) }
/** Fonts, pictures and sounds are compressed already. */
const texts = /\.(css|html|js|json|md|svg|txt)$/

/** Web servers find each text of the page beside it as they send it: many compress nothing, or only HTML, unasked. */
export const compressed: Plugin = {
  name: 'compressed',
  apply: 'build',
  writeBundle: {
    sequential: true,
    order: 'post',
    async handler({ dir }) {
      const files = (await readdir(dir!, { recursive: true })).filter(file => texts.test(file))
      const write = async (file: string) => {
        const path = join(dir!, file)
        const text = await readFile(path)
        for (const [ending, compress] of Object.entries(encodings))
          await writeFile(`${path}.${ending}`, await compress(text))
      }
      await Promise.all(files.map(write))
    },
  },
}
