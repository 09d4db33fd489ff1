import { family } from '#engine'
import { seedOf } from '../core/random'
import { emblemOf } from './emblems'
import { qualityHue, relief } from './relief'

/** A path that no other painter knows still shows a finished picture. */
family(/./, match => {
  const seed = seedOf(match.input!)
  return {
    w: 120,
    h: 120,
    paint: (g, w, h) => {
      const emblem = emblemOf({ name: match.input!, quality: 1, force: 'neutral', text: '' }, seed)
      relief(g, w, h, emblem, qualityHue(1 + (seed % 5)), seed)
    },
  }
})
