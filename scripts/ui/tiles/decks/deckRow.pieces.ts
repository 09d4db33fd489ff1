import { type NodeProps, node } from '#engine'
import { DeckRow } from './DeckRow'

/** A deck whose cards lie over each other; the first begins at its place. */
export function deckRow(
  name: string,
  { step, cardScale, places = 0, ...props }: NodeProps & { step: number; cardScale: number; places?: number },
): DeckRow {
  return node(name, props).add(DeckRow, { step, cardScale, places })
}
