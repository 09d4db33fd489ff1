import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const painter = fileURLToPath(new URL('../../painter.ts', import.meta.url))
const address = "new URL('./painter.ts', import.meta.url)"

/** Vite would build the workers apart from the page. Built with it, they share its files, and the art comes only once. */
export const painterInPage: Plugin = {
  name: 'painter-in-page',
  apply: 'build',
  enforce: 'pre',
  transform: {
    filter: { id: /\/main\.ts$/, code: address },
    handler(code) {
      const file = this.emitFile({ type: 'chunk', id: painter })
      return code.replace(address, `import.meta.ROLLUP_FILE_URL_${file}`)
    },
  },
}
