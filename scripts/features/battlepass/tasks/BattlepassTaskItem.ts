import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { QuestRow } from '#features/quest/pieces/QuestRow'
import { gameconf } from '#schema/messages'
import { tellFullWeek } from './tellFullWeek'

const isExperience = ({ Id }: ItemPair) =>
  ItemDataMgr.getItemDataById(Id)?.ItemType === gameconf.ItemType.ITBattlePassExp

/** A task of the pass: its points are the experience that it brings, which is no tile of its own. */
export class BattlepassTaskItem extends QuestRow {
  protected override get score(): number {
    return super.items.filter(isExperience).reduce((sum, { Count }) => sum + Count, 0)
  }

  protected override get items(): readonly ItemPair[] {
    return super.items.filter(each => !isExperience(each))
  }

  override getRewawrd(): void {
    super.getRewawrd()
    tellFullWeek()
  }
}
