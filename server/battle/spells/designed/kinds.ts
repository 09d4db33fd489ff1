import { gameconf } from '#schema/messages'
import type { Card } from '#server/battle/state/Card'

const { CTDuel, CTMagic, CTEnhance, CTJudge } = gameconf.CardType

/** Basic, attribute and effect cards, as designers call them. */
const kinds: readonly (readonly gameconf.CardType[])[] = [[CTDuel], [CTEnhance], [CTMagic, CTJudge]]

/** Of changed cards the first kind is any, which has no types. */
export const typesOf = (choice: number): readonly gameconf.CardType[] => kinds[choice - 2] ?? []

export const isKind =
  (choice: number) =>
  ({ template }: Card): boolean =>
    kinds[choice - 1]?.includes(template.Type) ?? false
