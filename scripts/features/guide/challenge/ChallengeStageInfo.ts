/*
 * Fills the panel of a single challenge stage and sends the request to begin it. Assigning stageId
 * runs updateView, which reads the table row and the player's record, chooses between the start
 * button and the locked text, and redraws enemies and prizes. Setting unLocked redraws nothing, so
 * it has to come before stageId. The click handlers work with the stored id.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { BeginnerChallengeStageConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Node, sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** Of a picture in one of the lists; the lists themselves are larger in return. */
const listedScale = 0.7
const nameOf = (heroId: number): string => HeroDataMgr.getHeroCard(heroId)?.Name ?? ''

/** Who fights whom in a stage, for what, and the way into the battle. */
export class ChallengeStageInfo extends Component {
  lb_stageName!: Label
  lb_stageIntro!: Label
  lb_heroname!: Label
  lb_enemyname!: Label
  btnStart!: CommonBtn
  heroImg!: RuntimeImg
  enemyList!: Node
  prizeList!: Node
  /** Why the stage cannot be played yet. */
  lb_stat!: Label
  /** The stage may be played; told by the window before the stage itself. */
  unLocked = false
  private id = 0

  get stageId(): number {
    return this.id
  }
  /**
   * Assigning the same id again still redraws, and brings back a panel that clickHide has hidden.
   */
  set stageId(id: number) {
    this.id = id
    this.updateView()
  }

  updateView(): void {
    const row = ModeDataMgr.getChallengeStageData(this.id)
    // Without a row the panel keeps its former content and visibility.
    if (!row) return
    this.node.active = true
    const isPassed = UserDataMgr.challengeData.getStageDataById(this.id)?.is_passed ?? false
    // A won stage stays playable although unLocked is false for it, since the window passes on
    // isUnlock, which is true just for an open stage.
    const isLocked = !isPassed && !this.unLocked
    this.lb_stat.node.active = isLocked
    this.btnStart.node.active = !isLocked
    this.btnStart.labelstring = isPassed ? words_ch.challengeAgain : words_ch.challengeStart
    this.lb_stageName.text = row.StageName
    this.lb_stageIntro.text = row.StageIntro ?? ''
    this.lb_heroname.text = nameOf(row.SelfHeroId)
    this.heroImg.load(`challenge/own/${row.SelfHeroId}`)
    this.showEnemies(row)
    this.showPrizes(row, isPassed)
  }

  clickHero(): void {
    const row = ModeDataMgr.getChallengeStageData(this.id)
    if (row) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, row.SelfHeroId)
  }

  /** One enemy fills his half, two share it. */
  private showEnemies({ EnemyHeroIds, EnemyHp, EnemyAtk }: BeginnerChallengeStageConfRow): void {
    const count = EnemyHeroIds.length
    // Gives the hero window the strength this enemy has in the stage.
    const record = { base_data: { hp: EnemyHp, atk: EnemyAtk } }
    this.lb_enemyname.text = count > 1 ? '' : nameOf(EnemyHeroIds[0] ?? 0)
    this.enemyList.destroyChildren()
    // For a single enemy the list undoes the scale of the picture: 1 / 0.7 times 0.7 is full size.
    // Two enemies keep 0.7.
    this.enemyList.scale = count > 1 ? 1 : 1 / listedScale
    for (const [i, id] of EnemyHeroIds.entries()) {
      // Centres the row on the list: two enemies stand at -47 and 47, a single one at 0.
      const place = { scale: listedScale, anchorY: 0, x: 94 * (i - (count - 1) / 2) }
      const enemy = this.enemyList.addChild(sprite('hero', { picture: `challenge/enemy/${id}`, ...place }).node)
      enemy.add(Button)
      enemy.on('click', () => WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, id, 0, record))
    }
  }

  private showPrizes({ Reward = [] }: BeginnerChallengeStageConfRow, isReceived: boolean): void {
    // Comes before the loop, so that a row without Reward also clears the prizes of the stage
    // shown before.
    this.prizeList.destroyChildren()
    for (const { Id, Count } of Reward) {
      const prize = createItem()?.need(ItemComp)
      if (!prize) return
      prize.setData(new gamedef.Item({ item_id: Id, count: Count }))
      prize.isRewarded = isReceived
      prize.node.scale = listedScale
      this.prizeList.addChild(prize.node)
    }
  }

  clickStart(): void {
    // The loading screen comes up before the request leaves; ChallengeWin takes it down if the
    // answer carries an error code.
    GameCore.showLoading(false, false, words_ch.createTimingGuideMode)
    WebSocketMgr.instance.ReqChallengeStart(this.id)
  }

  clickHide(): void {
    this.node.active = false
  }
}
