import type { CollectionRow } from './heroes'
import type { ItemPair, TableHeader } from './row'

/** A voice line; its name is the key. */
export interface HeroDubbingRow {
  Id: number
  Name?: string
  line?: string
  type?: number
  isExist?: number
}

export interface HeroSkinConfRow {
  Id: number
  Name: string
  HeroId: number
  Quality: number
  IsDynamic?: boolean
  /** For an animated skin, the static skin whose pictures it uses. */
  orginSkinId?: number
  /** The skin whose voice lines it uses. */
  dubId?: number
  hasDubbing?: number
  battleAnimateSkinId?: number
  offsetX?: number
  defaultFaceDirect?: number
  shopId?: number
  ComposeReqItem?: ItemPair[]
  HowToGet?: string
  Story?: string
  StoryTitle?: string
}

export interface HeroSkinAnimateRow {
  SkinId: number
  born?: number
  atk?: number
  hurt?: number
  spellIds?: number[]
}

export interface HeroSkinCollectionConfRow extends CollectionRow {
  SkinIds?: number[]
}

export interface HeroSkinTable extends TableHeader {
  Dubbing: HeroDubbingRow[]
  HeroSkinConf: HeroSkinConfRow[]
  HeroSkinAnimate: HeroSkinAnimateRow[]
  HeroSkinCollectionConf: HeroSkinCollectionConfRow[]
}
