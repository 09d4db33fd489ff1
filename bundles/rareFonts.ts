// The letters that only players write: small files of them for each font, in which those that are used together lie together.
import ranges from '@fontsource/noto-sans-sc/unicode.json'
import { fontFiles } from '#assets/fontFiles'
import type { FontFile } from '#engine/render/painting/fonts'

const urls = import.meta.glob<string>(
  [
    '/node_modules/@fontsource/noto-sans-sc/files/*-[57]00-normal.woff2',
    '/node_modules/@fontsource/noto-serif-sc/files/*-900-normal.woff2',
    '!**/*-chinese-simplified-*',
  ],
  { query: '?url', import: 'default', eager: true },
)

export const rareFonts: FontFile[] = fontFiles.flatMap(({ family, weight, source }) =>
  Object.entries(ranges).flatMap(([part, ranges]) => {
    const file = source.replace('chinese-simplified', part.replace(/[[\]]/g, ''))
    const url = urls[`/node_modules/${file}`]
    return url ? [{ family, weight, url, ranges }] : []
  }),
)
