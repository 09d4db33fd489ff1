// Items.

import { inside, plate } from '#assets/art/core/brush'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { paintThing } from './relief'

/** Texts name an item by its bare number. */
family(/^(?:(?:item|banneritem)\/(\d+)|\d{5})$/, match => ({
  w: 118,
  h: 118,
  paint: (g, w, h) => {
    const id = Number(match[1] ?? match[0])
    // The shape of its frame.
    inside(g, plate(4, 4, w - 8, h - 8, 10), () => paintThing(g, w, h, thing('item', id), id))
  },
}))
