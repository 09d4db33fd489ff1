// What must be loaded before pictures can be painted: outlines of glyphs, what the tables say of gods and cards, and the
// painters themselves. First what launch and login need, then the rest. Each worker that paints loads it for itself, and
// the page only where there are no workers.
import type { Lessons } from '#engine/render/painting/painter'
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
