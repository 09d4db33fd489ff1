/*
 * Shows the battle of a stop with its enemies, condition, cost and rewards, and starts it.
 * `setData` fills everything from the tables and keeps the three ids, which the cost and the start
 * button use later. A start passes through up to three steps: the check for fighters, the question
 * about the event, and a story; only then something is sent. For a battle not yet begun that is a
 * request, and the window around it calls `goOn` when the battle arrives.
 */
import { StageIconType, StoryTimeType } from '#common/GameEnum'
import { HandlerData } from '#common/HandlerData'
import type { ItemPair, WsqzStoryRow } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { word } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import {
  Component,
  type Label,
  type Node,
  type Opacity,
  type RichText,
  type Sprite,
  sprite,
  stopTweens,
  tween,
} from '#engine'
import { askForEvent, refuseWithoutFighters, requestEvent } from '#features/adventure/event/questions'
import { heroHead, itemSlot } from '#features/adventure/tiles'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { keepPicture } from '#ui/windows/keepPicture'

const fadeSeconds = 0.3
/** How far apart enemies stand before their sun. */
const enemyDistance = 156

/** The battle that waits at a stop: who stands there, what he guards, and the way into the fight. */
export class MonsterInfoView extends Component {
  body!: Opacity
  /** What lies behind the enemies. */
  bgSp!: Sprite
  enemies!: Node
  monsterBg1!: Sprite
  monsterBg2!: Sprite
  monsterTypeLabel!: Label
  monsterLabel!: Label
  stageLabel!: Label
  mission!: Node
  conditionContent!: RichText
  monsterListCtrl!: ListViewCtrl
  priceListCtrl!: ListViewCtrl
  cost!: Node
  priceview!: PriceViewComp
  startBtn!: CommonBtn
  private mapId = 0
  private stageId = 0
  private eventId = 0

  setData(mapId: number, stageId: number, eventId: number, fade = true): void {
    // Kept first, because `updateCost` reads the stop and the event from these fields.
    Object.assign(this, { mapId, stageId, eventId })
    const stage = WSQZDataMgr.getStageData(stageId)
    const event = WSQZDataMgr.getEventData(eventId)
    if (!stage || !event) return
    const { IconType = StageIconType.NORMAL } = stage
    this.bgSp.picture = `adventure/wsqz/threat_${IconType}`
    this.monsterBg1.picture = `adventure/wsqz/monster_title_bg_${IconType}`
    this.monsterBg2.picture = `adventure/wsqz/monster_icon_${IconType}`
    this.monsterTypeLabel.text = word(`wsqz_monster_type_${IconType}`) ?? ''
    this.monsterLabel.text = stage.Name ?? ''
    this.stageLabel.text = stage.Desc ?? ''
    const condition = WSQZDataMgr.getBattleData(event.BattleId ?? 0)?.ConditionDesc ?? ''
    // Without a condition the whole block disappears, not just its text.
    this.conditionContent.text = condition
    this.mission.active = condition !== ''
    this.updateCost(event.ItemReq?.[0])
    this.updateRewards(event.FinishReward, event.FinishRewardForMap, event.ShowItem)
    this.updateEnemies(event.BattleId ?? 0)
    this.node.active = true
    if (!fade) return
    // A fade that still runs is stopped, or it would go on changing the value that is put to 0
    // next. `goOn` leaves the fade out, so an open view doesn't flicker.
    stopTweens(this.body)
    this.body.value = 0
    tween(this.body).to(fadeSeconds, { value: 255 }).start()
  }

  /** Whoever has paid once pays nothing more. */
  private updateCost(req?: ItemPair): void {
    const isDue = req !== undefined && !UserDataMgr.wsqzData.getStageEvent(this.eventId, this.stageId)
    this.cost.active = isDue
    if (!isDue) return
    this.priceview.itemId = req.Id
    this.priceview.price = req.Count
  }

  private updateRewards(own: ItemPair[] = [], found: ItemPair[] = [], perhaps: ItemPair[] = []): void {
    const list = this.priceListCtrl
    list.removeAllItems()
    for (const pack of [...own, ...found]) list.addItem(itemSlot(pack, 76))
    // Only these carry the mark of a possible reward; the lists before them are shown as certain.
    for (const pack of perhaps) list.addItem(itemSlot(pack, 76, { isProbalityReward: true }))
    list.resizeContent()
  }

  private updateEnemies(battleId: number): void {
    const seats = WSQZDataMgr.getBattleSeatsEnemy(battleId)
    // An enemy in several seats is shown once: seats with 5, 6 and with 5 give 5 and 6.
    const ids = [...new Set(seats.flatMap(({ Hero = [] }) => Hero))]
    this.enemies.destroyChildren()
    this.monsterListCtrl.removeAllItems()
    for (const [i, id] of ids.entries()) {
      // Centred round 0: one enemy stands at 0, two at -78 and 78, three at -156, 0 and 156.
      const enemy = sprite('enemy', { w: 246, h: 328, x: (i - (ids.length - 1) / 2) * enemyDistance, y: -52 }).node
      enemy.add(RuntimeImg).loadByHeroId(id, false, 'hero_transparent/')
      this.enemies.addChild(enemy)
      // On the way they are weaker than elsewhere.
      const hp = seats.find(({ Hero }) => Hero?.includes(id))?.Hp
      this.monsterListCtrl.addItem(heroHead(id, { w: 70 }, hp ? { base_data: { hp } } : null))
    }
    this.monsterListCtrl.resizeContent()
  }

  hide(): void {
    // `MapZoneWin` reads this flag to learn whether the view is open when a battle starts.
    this.node.active = false
  }

  /** The fight was asked for without another tap, and begins soon: nobody hears its story twice. */
  goOn(mapId: number, stageId: number, eventId: number): void {
    this.setData(mapId, stageId, eventId, false)
    restUntilAnswered(this.startBtn.node)
  }

  // The way into the fight

  /** What is told before it, once. */
  private get story(): WsqzStoryRow | null {
    const { mapId, stageId } = this
    const { wsqzData } = UserDataMgr
    const zoneId = wsqzData.getActiveMapZoneId(mapId)
    // The story of the first battle goes before the one that belongs to this stop.
    return wsqzData.getStory(StoryTimeType.firstBattle, mapId, zoneId) ?? wsqzData.storyOfBattle(stageId, false)
  }

  private afterStory(send: () => void): void {
    // Read once, because the getter asks anew each time. `go` may run after the telling, when the
    // answer can be another, and must still know whether there was a story.
    const { story, startBtn } = this
    const go = () => {
      send()
      // The button rests after sending, so a second tap can't send the same again before the
      // answer.
      restUntilAnswered(startBtn.node)
      if (story) keepPicture()
    }
    if (story) UserDataMgr.wsqzData.showStory(story, false, new HandlerData(go))
    else go()
  }

  clickStart(): void {
    const { mapId, stageId, eventId } = this
    const { wsqzData } = UserDataMgr
    if (refuseWithoutFighters(mapId)) return
    const begun = wsqzData.getStageEvent(eventId, stageId)
    // An event already begun is neither asked for nor requested again: its fight starts directly,
    // by its root event.
    if (begun) {
      this.afterStory(() => wsqzData.startBattle(mapId, stageId, begun.root_event_id))
      return
    }
    const row = WSQZDataMgr.getEventData(eventId)
    // The story waits inside the answer to the question, so it isn't told for a fight that is
    // turned down there.
    if (row) askForEvent(row, () => this.afterStory(() => requestEvent(mapId, stageId, eventId)))
  }
}
