import type { ItemPair } from '#common/tables/rows'
import type { Node } from '#engine'
import type { Received } from '#features/collection/reward/received'
import type { gameconf } from '#schema/messages'

/** A card that was drawn, before and after it is turned. */
export interface DrawnCard {
  readonly item: ItemPair
  /** The player did not have it. */
  readonly isNew: boolean
  readonly node: Node
  /** The light that tells its quality while it is closed. */
  readonly leak: string
  /** What presents it when it is new. */
  readonly portrait: string
  /** Whoever draws it may forget to breathe. */
  readonly isRarest: boolean
  /** The face is there: light for the better ones, and the card tells about itself. */
  open(): void
}

/** How the cards of a pool come onto the table. */
export interface Drawing {
  category: gameconf.RecruitCategoryType
  /** The scene whose sun opens, and the share of it after which the cards come. */
  stage: string
  opened: number
  back: { picture: string; w: number; h: number }
  flip: string
  /** Seconds in which a face appears. */
  appears: number
  make(one: Received): DrawnCard | null
}
