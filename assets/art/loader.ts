// What must be loaded before pictures can be painted: outlines of glyphs, what the tables say of gods and cards, and the
// painters themselves. First what launch and login need, then the rest. Each worker that paints loads it for itself, and
// the page only where there are no workers.
import type { ArtLoader } from '#engine/render/painting/painter'
import firstGlyphs from '#generated/glyphs/first.json'
import { addGlyphs } from './core/glyph'
import { setAllLoaded } from './core/loadState'
import { loadWorld } from './world'

export const artLoader: ArtLoader = {
  async loadFirst() {
    setAllLoaded(false)
    addGlyphs(firstGlyphs)
  },
  async loadRest() {
    const [others] = await Promise.all([import('#generated/glyphs/others.json'), import('./pictures'), loadWorld()])
    addGlyphs(others.default)
    setAllLoaded(true)
  },
}
