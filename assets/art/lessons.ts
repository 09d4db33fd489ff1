// What painting takes beside the painters of launch and login. Painters run beside the game and learn it for themselves;
// the page only learns it where it has to paint.
import type { Lessons } from '#engine/render/painter'
import { learnGlyphs } from './core/glyph'
import { knowAll } from './core/knowledge'
import { loadWorld } from './world'

const outlines = import.meta.glob<Record<string, string[]>>('../../generated/glyphs/*.json', { import: 'default' })
const glyphs = async (part: string) => learnGlyphs(await outlines[`../../generated/glyphs/${part}.json`]!())

export const lessons: Lessons = {
  async first() {
    knowAll(false)
    await glyphs('first')
  },
  async rest() {
    await Promise.all([import('./index'), loadWorld(), glyphs('others')])
    knowAll(true)
  },
}
