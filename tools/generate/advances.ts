// Writes engine/text/advances.json: how wide the letters of the game's fonts are, in thousandths of the size.
// Run it after a change of fonts: npx tsx tools/generate/advances.ts
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import subsetFont from 'subset-font'
import { fontFiles } from '#assets/fontFiles'
import { glyphs, tables } from './fontTables'

const require = createRequire(import.meta.url)
const everything = Array.from({ length: 0xffff }, (_, i) => i + 1).filter(code => code < 0xd800 || code > 0xdfff)

const fonts: Record<string, unknown> = {}
for (const { family, weight, file, source } of fontFiles) {
  const whole = readFileSync(require.resolve(source))
  const plain = await subsetFont(whole, String.fromCharCode(...everything), { targetFormat: 'truetype' })
  const font = tables(new DataView(plain.buffer, plain.byteOffset, plain.length))
  const [head, hhea, hmtx, os2] = ['head', 'hhea', 'hmtx', 'OS/2'].map(name => font.get(name)!)
  const share = (units: number) => Math.round((units * 1000) / head!.getUint16(18))
  const measured = hhea!.getUint16(34)
  /** Runs of neighbours: the first one's code, then their widths. A width of 1000 is left out. */
  const runs: number[][] = []
  let before = -1
  for (const [code, glyph] of [...glyphs(font.get('cmap')!)].sort(([a], [b]) => a - b)) {
    const width = share(hmtx!.getUint16(Math.min(glyph, measured - 1) * 4))
    if (width === 1000) continue
    if (code === before + 1) runs.at(-1)!.push(width)
    else runs.push([code, width])
    before = code
  }
  const [ascent, descent] = [share(os2!.getInt16(68)), -share(os2!.getInt16(70))]
  fonts[file] = { family, weight, ascent, descent, widths: runs }
}

const target = new URL('../../engine/text/advances.json', import.meta.url)
writeFileSync(target, `${JSON.stringify(fonts).replace(/"[a-z]+-\d+":/g, '\n$&')}\n`)
