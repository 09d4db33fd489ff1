// What must be loaded before pictures can be painted: outlines of glyphs, what the tables say of gods and cards, and the
// painters themselves. First what launch and login need, then the rest. Each worker that paints loads it for itself, and
// the page only where there are no workers.
import type { Lessons } from '#engine/render/painting/painter'
import firstGlyphs from '#generated/glyphs/first.json'
import { learnGlyphs } from './core/glyph'
import { knowAll } from './core/knowledge'
import { loadWorld } from './world'

export const lessons: Lessons = {
  async first() {
    knowAll(false)
    learnGlyphs(firstGlyphs)
  },
  async rest() {
    const [others] = await Promise.all([import('#generated/glyphs/others.json'), import('./pictures'), loadWorld()])
    learnGlyphs(others.default)
    knowAll(true)
  },
}
