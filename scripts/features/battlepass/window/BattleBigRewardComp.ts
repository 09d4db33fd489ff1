/*
 * Shows one prize of the season with its picture, its name and a caption that tells how it is won.
 * setData fills all of this from an item id and may be called again whenever the data changes. For
 * a hero card it also keeps the hero's id, which decides on the light and lets a tap open the hero
 * window; for other items that id is 0 and a tap does nothing.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Node, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** The level whose advanced reward it is; 0 when it comes in another way. */
function levelOf(itemId: number): number {
  const { bpData } = UserDataMgr
  // Levels count from 1, which leaves 0 free for "not found". If several levels give the item, the
  // lowest wins.
  for (let level = 1; level <= bpData.maxLevel; level++) {
    if (bpData.getCurrentSeasonLevelData(level)?.AdvanceReward?.some(({ Id }) => Id === itemId)) return level
  }
  return 0
}

/** The greatest thing that the season has to give. */
export class BattleBigRewardComp extends Component {
  runtimeBg!: Sprite
  itemName!: Label
  caption!: Label
  /** Light round the rarest gods. */
  superRare!: Node
  private heroId = 0

  override onLoad(): void {
    this.runtimeBg.node.add(Button, { zoom: 1 })
    this.runtimeBg.node.on('click', this.clickShow, this)
    EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.superRare)
  }

  setData(itemId = UserDataMgr.bpData.currentSeasonData?.bigestReward ?? 0): void {
    const row = ItemDataMgr.getItemDataById(itemId)
    const isHero = row?.ItemType === gameconf.ItemType.ITCardHero
    this.node.active = !!row
    this.itemName.text = row?.Name ?? ''
    this.runtimeBg.picture = isHero ? `god/${row.Name}` : `shop/stage/${itemId}`
    this.setHeroView(isHero ? (row.EffectId ?? 0) : 0)
    const level = levelOf(itemId)
    const isTaken = !!UserDataMgr.bpData.getLevelRewardData(level)?.advance_reward_time
    // True for a hero that the player owns while the reward of this level is still untaken, so the
    // pass would bring another copy. Once it is taken, the owned card may be the one from the
    // pass, hence the test of isTaken.
    const isAnother = isHero && !isTaken && UserDataMgr.isOwnItem(itemId)
    const words = isAnother ? words_ch.bp_another_at : words_ch.bp_treasure_at
    this.caption.text = level ? StringUtils.Format(words, level) : words_ch.bp_treasure
  }

  private setHeroView(heroId: number): void {
    this.heroId = heroId
    this.superRare.active = HeroDataMgr.isSuperRare(heroId)
  }

  clickShow(): void {
    if (this.heroId) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this.heroId)
  }
}
