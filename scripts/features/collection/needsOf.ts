import type { CardTemplateRow, StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'

/** What a card asks of its hero: by itself, or through its skill. */
export function needsOf({ StatReq, SpellId }: CardTemplateRow): readonly StatReq[] {
  return StatReq ?? SpellDataMgr.getSpellData(SpellId)?.StatReq ?? []
}
