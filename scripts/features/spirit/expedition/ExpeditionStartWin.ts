/*
 * Fills the places of a ship with spirits and sends them off. The places themselves hold the
 * choice: crew and strength are worked out from them on every use, so there is no second list to
 * keep in step. Taps in the picker, taps on a place and the automatic choice all change the places
 * and then call draw, which renews the marks, the rating and the start button. News from the
 * server goes through redraw, which first clears out whoever is no longer free.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Layout, Sprite } from '#engine'
import type { SpiritPicker } from '#features/spirit/picker/SpiritPicker'
import type { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { chooseCrew } from './chooseCrew'
import { showQuestRewards } from './questRewards'

const { HERO_SPIRIT_QUEST_STATUS_NONE } = gamedef.HeroSpiritQuestStatus

/** The player chooses the spirits that sail on an expedition. */
export class ExpeditionStartWin extends BaseWindow {
  override hideBanner = true
  deck!: RuntimeImg
  title!: Label
  rewardContainer!: Layout
  perfectRateIcon!: Sprite
  value!: Label
  /** The places on the ship; not every expedition has all of them. */
  spiritHead1!: HeroSpiritHeadItem
  spiritHead2!: HeroSpiritHeadItem
  spiritHead3!: HeroSpiritHeadItem
  picker!: SpiritPicker
  startBtn!: CommonBtn
  private questId = 0

  override show(questId: number): void {
    this.questId = questId
    this.redrawOn(GameCore.NOTIFY_UPDATESPIRIT, GameCore.NOTIFY_DELETESPIRIT, GameCore.NOTIFY_SPIRITQUEST_UPDATE)
    super.show()
  }

  override init(): void {
    const { quest, places } = this
    if (!quest) return
    this.deck.load(`adventure/voyage/deck_${quest.ClientDiffType}`)
    this.title.text = quest.Name
    showQuestRewards(this.rewardContainer.node, quest)
    places.forEach((place, i) => {
      // Places beyond the count are hidden here, and open leaves them out, so they never add to
      // the crew.
      place.node.active = i < quest.HeroSpiritCount
      place.showAddIcon()
      place.node.on('touch-end', () => this.clickHead(place))
    })
    // Both listeners are set before picker.init, so that an event sent during it is not missed.
    this.picker.node.on('listed', this.draw, this)
    this.picker.node.on('picked', this.toggle, this)
    this.picker.init()
  }

  private get places(): HeroSpiritHeadItem[] {
    return [this.spiritHead1, this.spiritHead2, this.spiritHead3]
  }

  /**
   * The table row with the name, the difficulty and the number of places. The state of the quest
   * on the server is a different object, which redraw looks up.
   */
  private get quest() {
    return HeroSpiritDataMgr.getSpiritQuest(this.questId)
  }

  private get open(): HeroSpiritHeadItem[] {
    return this.places.slice(0, this.quest?.HeroSpiritCount ?? 0)
  }

  private get crew(): number[] {
    // An empty place has the id 0, which turns into an empty list and disappears.
    return this.open.flatMap(({ spiritId }) => spiritId || [])
  }

  private get strength(): number {
    const { spiritData } = UserDataMgr
    const kinds = this.crew.map(id => spiritData.getSpiritTmplIdById(id))
    return kinds.reduce((sum, kind) => sum + HeroSpiritDataMgr.getSpiritQuestValue(kind), 0)
  }

  /** Somebody may have left, or the expedition itself. */
  protected override redraw(): void {
    const quest = UserDataMgr.spiritData.getQuestById(this.questId)
    if (quest?.status !== HERO_SPIRIT_QUEST_STATUS_NONE) {
      if (!this.isClosing) this.onClose()
      return
    }
    // Must come before draw, which marks the crew and adds up its strength; a spirit who has left
    // would still count otherwise.
    for (const place of this.open) if (!UserDataMgr.spiritData.spiritIsIdle(place.spiritId)) place.spiritId = 0
    this.picker.redraw()
    this.draw()
  }

  private draw(): void {
    const { crew, strength, questId } = this
    this.picker.mark(crew)
    this.perfectRateIcon.picture = HeroSpiritDataMgr.getQuestPerfectRateRes(questId, strength)
    this.value.text = `${strength} / ${this.quest?.DifficultyValue}`
    // Only full places matter here, not the strength: two spirits worth 35 may sail where 40 is
    // asked.
    this.startBtn.interactable = crew.length === this.open.length
  }

  /**
   * A second tap on the same spirit takes him off the ship. When no place is free, board finds
   * none and the tap changes nothing.
   */
  private toggle(spiritId: number): void {
    const taken = this.open.find(place => place.spiritId === spiritId)
    if (taken) taken.spiritId = 0
    else this.board([spiritId])
    this.draw()
  }

  private board(ids: readonly number[]): void {
    // Free places are filled from the first one on, and ids for which no place is left are
    // dropped.
    const free = this.open.filter(place => !place.spiritId)
    ids.forEach((id, i) => {
      const place = free[i]
      if (place) place.spiritId = id
    })
  }

  private clickHead(place: HeroSpiritHeadItem): void {
    if (!place.spiritId) return
    AudioMgr.inst.playClick()
    place.spiritId = 0
    this.draw()
  }

  clickRandomAdd(): void {
    // The getters are read once, before anybody boards. With difficulty 40, strength 25 and one of
    // two places taken, chooseCrew is asked for 15 more with one spirit. Those already aboard stay
    // where they are.
    const { crew, open, quest, strength } = this
    const candidates = UserDataMgr.spiritData.spirit
      .filter(({ id }) => UserDataMgr.spiritData.spiritIsIdle(id) && !crew.includes(id))
      .map(({ id, hero_spirit_id }) => ({ id, value: HeroSpiritDataMgr.getSpiritQuestValue(hero_spirit_id) }))
    this.board(chooseCrew((quest?.DifficultyValue ?? 0) - strength, open.length - crew.length, candidates))
    this.draw()
  }

  clickStart(): void {
    WebSocketMgr.instance.ReqSpiritQuestStart(this.questId, this.crew)
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/expeditionStartWin': Parameters<ExpeditionStartWin['show']>
  }
}
