import type { Ornament } from './ornaments'

export type Age = 'young' | 'grown' | 'old'
export type Mood = 'calm' | 'stern' | 'smile' | 'smirk'
export type Beast = 'bull' | 'ram' | 'wolf' | 'monkey' | 'dragon' | 'cat' | 'ibis' | 'lion' | 'croc'

/** A head with its headgear. Texts in capitals are right halves of paths; colours begin with "#". */
export interface Head {
  female?: boolean
  age?: Age
  mood?: Mood
  /** An animal's face of its own. */
  beast?: Beast
  /** What an animal's colours tend to. */
  tint?: string
  jackal?: boolean
  falcon?: boolean
  /** A mask hides the face but for two glowing eyes. */
  mask?: boolean
  visor?: string

  /** What lies behind the head: hair, cloth, wings or horns. */
  back: string
  goldBack?: boolean
  hairBack?: boolean
  hollow?: boolean
  ribs?: boolean
  stripes?: boolean
  veil?: boolean
  curls?: boolean

  hat?: string
  hatKind?: 'metal' | 'fur' | 'white' | 'hair' | 'cloth'
  hatColor?: string
  studs?: boolean
  crest?: string
  metal?: string
  band?: string
  gold?: string
  goldColor?: string
  laurel?: boolean
  disc?: boolean
  beads?: boolean
  tassels?: boolean

  hair?: string
  beard?: string
  braids?: boolean
  brow?: number
  longBrows?: boolean
  patch?: boolean
  /** Colour of the dead half of a face. */
  half?: string
  skin?: number
  pet?: string
  slim?: boolean
  /** Headgear that is put together from several shapes. */
  front?: Ornament
  behind?: Ornament
  /** How far it rises over the middle of the head. */
  top: number
}
