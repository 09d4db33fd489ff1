import type { Point } from '#engine'

/** The flight of one card across the table, in the space of the layer in which cards fly. */
export class CardMoveData {
  fromPos: Point | null = null
  /** A card without it does not fly. */
  toPos: Point | null = null
  /** 0 for a card that this client may not see. */
  cardId = 0
  /** The back of a build card is shown. */
  isBuild = false

  static create(): CardMoveData {
    return new CardMoveData()
  }

  clear(): void {
    this.fromPos = null
    this.toPos = null
  }
}
