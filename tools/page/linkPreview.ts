import type { Plugin } from 'vite'

/** Whoever shows a preview of a link only finds pictures by their whole address. */
export const linkPreview: Plugin = {
  name: 'link-preview',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html) {
      const { pageAddress } = (await import('../../settings.ts')).default
      return pageAddress ? html.replace(/(og:image" content=")[^"]*\//, `$1${pageAddress}/`) : html
    },
  },
}
