// What a god wears whose skin was won or bought: the words in its name choose it.
import { random, seedOf } from '#assets/art/core/random'
import type { FigureStyle } from '#assets/art/figures/figure'
import type { Ornament } from '#assets/art/figures/ornaments'
import type { Metal, Tones } from '#assets/art/figures/Person'
import type { Thing } from '#assets/art/world'
import type { Crown } from './crowns'
import { shoulders } from './mantles'
import type { Motif } from './motifs'
import { outfits } from './outfits'

/** A moon is pale, an eclipse dark with a burning rim. */
export type Sun = 'day' | 'moon' | 'eclipse'

export interface Costume {
  tones: Tones
  /** The light of the sun and of what rises behind the shoulders. */
  glow: Tones
  metal: Metal
  motif: Motif
  /** None: the god's own headgear in this metal. */
  crown?: Crown
  /** What rises behind the shoulders, and what lies on them. */
  mantle?: Ornament
  shoulders?: Ornament
  sun: Sun
  quality: number
  seed: number
}

export function costumeOf({ name, text, quality }: Thing, id: number): FigureStyle {
  // What stands in brackets tells that the same costume moves.
  const title = text.replace(/（.*/, '')
  if (title && title === name) return {}
  const seed = title ? seedOf(title) : id
  const words = Object.keys(outfits)
  const word = words.find(part => title.includes(part)) ?? words[Math.floor(random(seed)() * words.length)]!
  const { costume, ...style } = outfits[word]!
  const grand = quality > 4 && { shoulders }
  return { cloth: undefined, ...style, costume: { ...costume, ...grand, quality, seed } }
}
