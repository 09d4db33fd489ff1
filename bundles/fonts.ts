// The fonts as tools/generate/fonts.ts cuts them.

import { type Characters, fontFiles, partsOf } from '#assets/fontFiles'
import type { FontFile } from '#engine/render/painting/fonts'

const urls = import.meta.glob<string>('../generated/fonts/*-*.woff2', {
  query: '?url',
  import: 'default',
  eager: true,
})
const lists = import.meta.glob<Characters>('../generated/fonts/characters.json', {
  import: 'default',
  eager: true,
})

/**
 * Maps the name of a part to when its file is wanted; a name that is not here leaves when
 * undefined.
 */
const times: Record<string, FontFile['when']> = {
  first: 'first',
  next: 'next',
  game: 'soon',
  later: 'soon',
  tables: 'last',
}

/**
 * Gives one entry for each part of each font. A file 'a-b' with the part 'first' finds its address
 * under '../generated/fonts/a-b.first.woff2', spelled just as the glob's keys are.
 */
export const fonts: FontFile[] = fontFiles.flatMap(font => {
  const { family, weight, file } = font
  const url = (part: string) => urls[`../generated/fonts/${file}.${part}.woff2`]!
  const parts = Object.entries(partsOf(font, Object.values(lists)[0]!))
  return parts.map(
    ([part, characters]): FontFile => ({ family, weight, url: url(part), characters, when: times[part] }),
  )
})
