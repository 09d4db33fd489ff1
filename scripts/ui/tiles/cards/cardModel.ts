import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { gameconf } from '#schema/messages'

const { CSTSpade, CSTClub } = gameconf.CardSuitType

/** The letter of a suit's ink, as digit pictures are named. */
export const inkOf = (suit: number): 'b' | 'r' => (suit === CSTSpade || suit === CSTClub ? 'b' : 'r')

/** A card as views describe it; the cards of a battle have all of this and more. */
export interface CardModel {
  /** 0 outside of battles */
  id: number
  tmplId: number
  name: string
  type: number
  category: number
  /** 0 for cards without one */
  suit: number
  num: number
  descTmpl: string
  statReq?: StatReq[] | null
  spell?: { StatReq?: StatReq[] | null } | null
}

/** The card that a template stands for; null when the tables do not know it. */
export function cardOfTemplate(templateId: number): CardModel | null {
  const row = CardDataMgr.GetCardTmplData(templateId)
  return (
    (row && {
      id: 0,
      tmplId: row.Id,
      name: row.Name,
      type: row.Type,
      category: row.Category,
      suit: 0,
      num: 0,
      descTmpl: SpellDataMgr.getSpellPromptData(row.SpellId)?.Desc ?? '',
      statReq: row.StatReq,
      spell: SpellDataMgr.getSpellData(row.SpellId),
    }) ??
    null
  )
}

/** What the card asks of its player; its skill may ask for something else than the card. */
export function requirementsOf({ spell, statReq }: CardModel): readonly StatReq[] {
  return spell?.StatReq ?? statReq ?? []
}
