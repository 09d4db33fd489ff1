/*
 * Fills the wide window for one quest and its god, and asks for the reward. setData keeps both
 * ids, draws what is fixed for them and ends with updateView, which draws what depends on the
 * state of the claim. updateView can also run alone, as it reads the state and the row anew. A
 * click on the button only sends a request, so the look changes with a later updateView.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { QuestConfRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, Label, type Layout, type Node, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { anotherComes } from '#features/quest/pieces/anotherComes'
import { claimStateOf } from '#features/quest/pieces/claimState'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { levelOf, wordsOf } from './levelGifts'

const { ITCardHero } = gameconf.ItemType

/** The chosen god in a wide window, with his skills and what comes with him. */
export class NewbieLevelInfoComp extends Component {
  heroImg!: Sprite
  heroName!: Label
  rareNode!: Node
  /** How long he stays. */
  lent!: Label
  spellContainer!: Layout
  rewards!: RewardTiles
  lb_condition!: Label
  btnNode!: Node
  lockNode!: Node
  getIcon!: Node
  level!: Label
  /** On the floor before the window. */
  light!: Sprite
  private questId = 0
  private heroId = 0

  setData(questId: number, heroId: number): void {
    const row = QuestDataMgr.getQuestData(questId)
    // An unknown quest leaves the former god in place, ids included, so picture and button still
    // belong together.
    if (!row) return
    this.questId = questId
    this.heroId = heroId
    const hero = HeroDataMgr.getHeroCard(heroId)
    this.heroImg.picture = `newbie/${questId}_selected`
    this.heroName.text = hero?.Name ?? ''
    this.rareNode.active = HeroDataMgr.isSuperRare(heroId)
    this.lb_condition.text = wordsOf(row)
    this.level.text = String(levelOf(row))
    this.showSpells(hero?.SpellIds ?? [])
    // Played here and not in updateView, so he speaks when he is chosen and not at each refresh.
    AudioMgr.inst.playDub(`${UserDataMgr.heroData.getDubHeroId(heroId, true)}_start`, null, true)
    this.updateView()
  }

  /**
   * Gives the words for his stay. If another one comes in his place, that is said first. Otherwise
   * the hero card among the rewards whose effect id is this god tells the time; without such a
   * card or time the text is empty.
   */
  private stayOf({ QuestId, Reward = [] }: QuestConfRow): string {
    if (anotherComes(QuestId)) return words_ch.present_another_lent
    const items = Reward.map(({ Id }) => ItemDataMgr.getItemDataById(Id))
    const time = items.find(item => item?.EffectId === this.heroId && item.ItemType === ITCardHero)?.ValidTime
    return time ? StringUtils.Format(words_ch.newbie_lent, DateUtils.timeRemainDesc(time)) : ''
  }

  private showSpells(spellIds: readonly number[]): void {
    const { node } = this.spellContainer
    // The plates of the god shown before go first, or the skills of both would stand together.
    node.destroyChildren()
    // The last skill is added first: 1, 2, 3 become plates 3, 2, 1. toReversed makes a copy, so
    // the list in the table keeps its order.
    for (const id of spellIds.toReversed()) {
      const text = SpellDataMgr.getSpellPromptData(id)?.Name
      // Skills without a name and those marked as hidden get no plate.
      if (!text || SpellDataMgr.getSpellData(id)?.IsHide) continue
      const plate = createPrefabNode('prefabs/win/newbie/newbieSpellItem')
      if (!plate) return
      const words = plate.getDeep(Label)!
      words.text = text
      // The text must be set before this, as its width is measured. A name 100 wide needs 136; a
      // plate that is wider already keeps its width.
      plate.width = Math.max(plate.width, words.node.width + 36)
      node.addChild(plate)
    }
  }

  updateView(): void {
    const state = claimStateOf(this.questId)
    const row = QuestDataMgr.getQuestData(this.questId)
    // Without a row the rewards are an empty list and there is no quest before.
    const { Reward = [], PrevQuests } = row ?? {}
    const before = PrevQuests?.[0]
    this.lent.text = row && state !== 'claimed' ? this.stayOf(row) : ''
    this.rewards.show(Reward, state === 'claimed')
    this.btnNode.active = state === 'claimable'
    this.getIcon.active = state === 'claimed'
    // The lock means that an earlier gift must be taken first. Only the first of the previous
    // quests counts; if that one is rewarded or there is none, a waiting gift shows no lock.
    this.lockNode.active = state === 'waiting' && !!before && !UserDataMgr.questData.questIsRewarded(before)
  }

  onClickGet(): void {
    // The state may have changed since the button was drawn, so it is asked again before sending.
    if (claimStateOf(this.questId) !== 'claimable') return
    WebSocketMgr.instance.ReqQuestReward(this.questId)
  }

  clickHeroInfo(): void {
    WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this.heroId)
  }
}
