/*
 * In a build, replaces each JSON table directly in assets/config with a JavaScript module that
 * exports its packed form.
 */
import { readFile } from 'node:fs/promises'
import type { Plugin } from 'vite'
import { packTable } from '../../assets/packedTable.ts'

/** The built page loads the tables packed. */
export const packTables: Plugin = {
  name: 'pack-tables',
  apply: 'build',
  enforce: 'pre',
  load: {
    filter: { id: /\/assets\/config\/\w+\.json$/ },
    async handler(id) {
      const table = packTable(JSON.parse(await readFile(id, 'utf8')))
      // The id still ends in .json, so moduleType must say that this is JavaScript.
      return { code: `export default ${JSON.stringify(table)}`, moduleType: 'js' }
    },
  },
}
