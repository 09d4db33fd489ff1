import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { roleDay } from '#features/activity/roleDay'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { WinMgr } from '#ui/windows/WinMgr'
import { QuestDataMgr } from '../data/QuestDataMgr'
import { claimStateOf } from '../pieces/claimState'
import type { DayStrip } from '../pieces/DayStrip'
import type { RewardTiles } from '../pieces/RewardTiles'
import type { NewbieTaskItem } from './NewbieTaskItem'

const walked = { color: 0xffe08a, height: 18 }
const ahead = { color: 0x7a78c8, height: 10 }
/** The god and the first of his cards; his window shows all. */
const mostTiles = 3

const isDone = (questId: number) => claimStateOf(questId) !== 'waiting'

/** Seven days with one god, and what waits at their end. */
export class NewbieTaskComp extends Component {
  dayItem!: DayStrip
  /** From each star to the next. */
  threads!: readonly Sprite[]
  title!: Label
  actTaskCtrl!: ListViewCtrl
  makeRow: (() => NewbieTaskItem) | null = null
  herobg!: Sprite
  heroName!: Label
  richText!: RichText
  rewards!: RewardTiles
  btnChange!: Node
  btnGet!: Node
  nodeRewared!: Node
  private rows: NewbieTaskItem[] = []

  private get journey() {
    return UserDataMgr.heroData.getHeroJourneyData()
  }

  private get quests(): readonly number[] {
    return HeroDataMgr.heroCompleteQuestIds
  }

  get isFinished(): boolean {
    return this.quests.every(isDone)
  }

  init(): void {
    this.node.active = true
    this.dayItem.node.off('dayChosen', this.udpateQuestByDay, this)
    this.dayItem.node.on('dayChosen', this.udpateQuestByDay, this)
    this.updateView()
    if (this.dayItem.day > 0) return
    const today = roleDay()
    const due = this.quests.findIndex((id, i) => i < today && !isDone(id))
    this.dayItem.choose(Math.max(0, due) + 1)
  }

  updateView(): void {
    const { quests, journey, isFinished } = this
    const today = roleDay()
    const done = quests.map(isDone)
    this.dayItem.show(done.map((isDay, i) => ({ isLocked: i >= today, isDone: isDay })))
    this.threads.forEach((thread, i) => {
      const { color, height } = done[i] ? walked : ahead
      thread.color = color
      thread.node.height = height
    })
    this.richText.text = StringUtils.Format(words_ch.newbieTask, done.filter(Boolean).length, quests.length)
    this.btnChange.active = !isFinished && (journey?.change_times ?? 0) < 1
    this.btnGet.active = isFinished && !journey?.is_reward
    this.nodeRewared.active = isFinished && !!journey?.is_reward
    if (journey) this.showHero(journey.hero_id, journey.is_reward)
    for (const row of this.rows) row.updateView()
  }

  private showHero(heroId: number, isClaimed: boolean): void {
    this.herobg.picture = `newbie/hero/${heroId}`
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    const rewards = HeroDataMgr.heroJourney.find(({ HeroId }) => HeroId === heroId)?.Rewards ?? []
    this.rewards.show(rewards.slice(0, mostTiles), isClaimed)
  }

  /** A row for each condition of the day's task. */
  udpateQuestByDay(day: number): void {
    const id = this.quests.find(each => QuestDataMgr.getQuestData(each)?.ReqMinHeroJourneyOpenDay === day) ?? 0
    this.title.text = QuestDataMgr.getQuestData(id)?.Name ?? ''
    this.actTaskCtrl.removeAllItems()
    this.rows = (QuestDataMgr.getQuestCondition(id) ?? []).map(condition => {
      const row = this.makeRow!()
      row.setData(condition)
      this.actTaskCtrl.addItem(row.node)
      return row
    })
    this.actTaskCtrl.resizeContent()
    this.actTaskCtrl.appear()
  }

  clickShowHeroInfo(): void {
    AudioMgr.inst.playClick()
    if (this.journey) WinMgr.showWin(WinMgr.newbieHeroInfo, WinMgr.Hide, this.journey.hero_id)
  }
}
