/*
 * Runs the page of the seven-day journey: the stars and their threads, the god who comes along,
 * the tasks of the chosen day and the reward at the end. The first init builds the days and
 * selects one; updateView then redraws everything from the journey data and the quest states,
 * while select swaps the task rows. Stars and threads find their quest by index in
 * heroCompleteQuestIds, but the rows find theirs by its opening day, so the list has to be in day
 * order for both to agree.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { claimStateOf } from '#features/quest/pieces/claimState'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { NewbieDayComp } from './NewbieDayComp'
import { NewbieTaskItem } from './NewbieTaskItem'

/**
 * A thread is drawn as walked once the day it starts from is done, and as ahead until then.
 */
const walked = { color: 0xffe08a, height: 18 }
const ahead = { color: 0x7a78c8, height: 10 }
/** The god and the first of his cards; his window shows all. */
const maxTiles = 3

/**
 * Every state but 'waiting' counts, so a quest already claimed stays done.
 */
const isDone = (questId: number) => claimStateOf(questId) !== 'waiting'

/** Seven days with one god, and what waits at their end. The node emits 'showHero' (god) as the offers do. */
export class NewbieTaskComp extends Component {
  /** Holds the days. */
  dayItem!: Node
  /** From each star to the next. */
  threads!: readonly Sprite[]
  title!: Label
  actTaskCtrl!: ListViewCtrl
  herobg!: Sprite
  heroName!: Label
  /** Says that another god comes at the end, where the player has this one for good. */
  another!: Node
  richText!: RichText
  rewards!: RewardTiles
  btnChange!: Node
  btnGet!: Node
  nodeRewared!: Node
  private days: readonly NewbieDayComp[] = []
  private rows: NewbieTaskItem[] = []

  private get journey() {
    return UserDataMgr.heroData.getHeroJourneyData()
  }

  private get quests(): readonly number[] {
    return HeroDataMgr.heroCompleteQuestIds
  }

  /**
   * An empty quest list counts as finished, since every holds for no items.
   */
  get isFinished(): boolean {
    return this.quests.every(isDone)
  }

  /**
   * Called once, from init. Days are numbered from 1 in child order, and that number is what
   * udpateQuestByDay looks up.
   */
  private build(): void {
    this.days = this.dayItem.children.map(day => day.need(NewbieDayComp))
    this.days.forEach((day, i) => {
      day.init(i + 1)
      day.node.on('click', () => this.select(day))
    })
  }

  /** Begins with the first day that asks for something. */
  init(): void {
    // No days yet means the first call. Later calls refresh the view but keep the day the player
    // has selected.
    const isNew = this.days.length === 0
    if (isNew) this.build()
    this.updateView()
    if (!isNew) return
    // With days 1 and 2 done and day 3 open, day 3 is chosen. If nothing is due, it falls back to
    // day 1.
    const due = this.days.find(({ isLock }, i) => !isLock && !isDone(this.quests[i]!))
    this.select(due ?? this.days[0]!)
  }

  /**
   * A tap on a locked day, or on the one already selected, changes nothing, so the rows are not
   * rebuilt for it.
   */
  private select(day: NewbieDayComp): void {
    if (day.isLock || day.selected) return
    for (const each of this.days) each.selected = each === day
    this.udpateQuestByDay(day.curDay)
  }

  updateView(): void {
    const { quests, journey, isFinished } = this
    const done = quests.map(isDone)
    this.days.forEach((day, i) => {
      day.updateView()
      day.isComplete = !!done[i]
    })
    // Thread i starts at star i: with days 1 to 3 done, threads 0 to 2 are walked and the third
    // one reaches star 4.
    this.threads.forEach((thread, i) => {
      const { color, height } = done[i] ? walked : ahead
      thread.color = color
      thread.node.height = height
    })
    this.richText.text = StringUtils.Format(words_ch.newbieTask, done.filter(Boolean).length, quests.length)
    // At most one of the three nodes is active: change while unfinished and unchanged, get when
    // finished, received once the reward is taken.
    this.btnChange.active = !isFinished && (journey?.change_times ?? 0) < 1
    this.btnGet.active = isFinished && !journey?.is_reward
    this.nodeRewared.active = isFinished && !!journey?.is_reward
    if (journey) this.showHero(journey.hero_id, journey.is_reward)
    for (const row of this.rows) row.updateView()
  }

  private showHero(heroId: number, isClaimed: boolean): void {
    this.herobg.picture = `newbie/hero/${heroId}`
    this.another.active = !isClaimed && UserDataMgr.heroData.hasHero(heroId)
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    const rewards = HeroDataMgr.heroJourney.find(({ HeroId }) => HeroId === heroId)?.Rewards ?? []
    this.rewards.show(rewards.slice(0, maxTiles), isClaimed)
  }

  /** A row for each condition of the day's task. */
  udpateQuestByDay(day: number): void {
    // A day without a quest falls back to id 0; where that has no data, the title is empty and the
    // list has no rows.
    const id = this.quests.find(each => QuestDataMgr.getQuestData(each)?.ReqMinHeroJourneyOpenDay === day) ?? 0
    this.title.text = QuestDataMgr.getQuestData(id)?.Name ?? ''
    this.actTaskCtrl.removeAllItems()
    this.rows = (QuestDataMgr.getQuestCondition(id) ?? []).flatMap(condition => {
      const row = createPrefabNode('prefabs/win/newbie/newBieTaskItem')?.need(NewbieTaskItem)
      if (!row) return []
      row.setData(condition)
      this.actTaskCtrl.addItem(row.node)
      return row
    })
    this.actTaskCtrl.resizeContent()
    this.actTaskCtrl.appear()
  }

  clickShowHeroInfo(): void {
    if (this.journey) this.node.emit('showHero', this.journey.hero_id)
  }
}
