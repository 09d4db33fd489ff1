import { seedOf } from '#assets/art/core/random'
import { frames } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import { emblemOf } from './emblems'
import { qualityHue, relief } from './relief'

// What no other painter knows still shows a finished picture: a plate or a button where the name says so, else a relief.
family(/(?:^|\/)btn_\w+$/, () => frames.get('kit/button_second')!)
family(/(?:^|\/)bg_\w+$/, () => frames.get('kit/tip')!)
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
