// The fonts as tools/generate/fonts.ts cuts them.

import { type Characters, fontFiles } from '#assets/fontFiles'
import type { FontFile } from '#engine/render/painting/fonts'

const urls = import.meta.glob<string>('../generated/fonts/*.woff2', { query: '?url', import: 'default', eager: true })
const lists = import.meta.glob<Characters>('../generated/fonts/characters.json', {
  import: 'default',
  eager: true,
})
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))

export const fonts: FontFile[] = fontFiles.flatMap(({ family, weight, file, only, later }) => {
  const font = (part: string, more: Partial<FontFile>): FontFile => ({
    family,
    weight,
    url: urls[`../generated/fonts/${file}.${part}.woff2`]!,
    ...more,
  })
  const characters = Object.values(lists)[0]!
  const whole = font('whole', {})
  if (only) {
    const more = later ? [font('later', { characters: later, when: 'next' })] : []
    return [whole, ...more, font('first', { characters: ascii + only, when: 'first' })]
  }
  return [
    whole,
    font('tables', { characters: characters.tables, when: 'next' }),
    font('game', { characters: characters.game, when: 'next' }),
    font('first', { characters: characters.first, when: 'first' }),
    ...Object.entries(characters.rare).map(([number, rare]) =>
      font(`rare${number}`, { characters: rare, when: 'next' }),
    ),
  ]
})
