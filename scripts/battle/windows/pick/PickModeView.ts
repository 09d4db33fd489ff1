/*
 * Sets up the extras of the hero pick according to the flags of TableDataMgr: boss heads and a
 * force announcement in a boss battle, the kings to look for in ZSZB, and a one-time hint in guide
 * mode. SelectHeroWin calls updateViewByMode when it opens with a hero on offer, and showHero
 * whenever another hero comes into focus. The lesson on a new hero is started separately through
 * showTimingGuide. endPick hides the whole view once the window turns to waiting.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { FigureInfoItem } from '#battle/windows/figures/FigureInfoItem'
import { MyFigureComp } from '#battle/windows/figures/MyFigureComp'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { DialogType, DirectionType, ZszbFigureType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node, Opacity, type RichText, tween, view } from '#engine'
import type { GuideDialogView } from '#ui/guide/GuideDialogView'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createSpineNode } from '#ui/prefabs/widgetFactories'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BossItemComp } from '#ui/tiles/heroes/BossItemComp'
import type { SelectHeroInfo } from './SelectHeroInfo'

/** The group of hints that the first choice begins. */
const firstChoice = 11

/** What the pick shows besides heroes: bosses, identities, hints for newcomers. */
export class PickModeView extends Component {
  forceGroup!: Node
  bossContent!: Node
  bossInfoNode!: Node
  bossPromptNode!: Node
  bossPromptText!: RichText
  heroInfoBoss!: SelectHeroInfo
  figureNode!: Node
  /** Between the god's face and his name. A longer text stands higher. */
  myFigurePlace!: Node
  /** Says once for which force the player fights. */
  lineupPrompt!: GuidePromptComp
  lesson!: GuideDialogView
  confirmNode!: Node
  private myFigureView: Node | null = null

  /**
   * Boss heads and king tiles are added without emptying their parents first, so this is meant to
   * run once per opened window. The hero id matters only for a boss battle, where his force is
   * announced; the list is where the newcomer's hint is attached.
   */
  updateViewByMode(heroId: number, list: Node): void {
    const { isBattleBoss, isZSZB } = TableDataMgr
    // Outside a boss battle, or while the table has no boss list, this is empty: the loop below
    // adds nothing, the boss panels stay hidden and the force group stays visible.
    const bosses = isBattleBoss ? (TableDataMgr.instance.tableInfo?.boss_list ?? []) : []
    this.bossContent.active = bosses.length > 0
    this.bossInfoNode.active = bosses.length > 0
    this.bossPromptNode.active = isBattleBoss
    this.heroInfoBoss.node.active = isBattleBoss
    this.figureNode.active = isZSZB
    this.forceGroup.active = bosses.length === 0
    for (const id of bosses) {
      const head = createPrefabNode('prefabs/game/bossItem')
      if (!head) continue
      head.need(BossItemComp).bossId = id
      this.bossContent.addChild(head)
    }
    if (isBattleBoss) this.tellLineup(heroId)
    if (isZSZB) this.showFigures()
    if (TableDataMgr.isGuideMode) this.explainList(list)
  }

  showHero(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    // The panel's own visibility serves as the test for a boss battle, since updateViewByMode
    // switches it by that flag. A hero missing from the tables passes undefined twice, which
    // setData turns into rarity 0 and force 0.
    if (this.heroInfoBoss.node.active) this.heroInfoBoss.setData(hero?.Rarity, hero?.Force)
  }

  /** The players take the room. */
  endPick(): void {
    this.node.active = false
  }

  private tellLineup(heroId: number): void {
    const force = HeroDataMgr.getHeroCard(heroId)?.Force ?? 0
    this.lineupPrompt.force = force
    // Without a hero the force is 0, and a force that has no word leaves its place in the sentence
    // empty. A seat that is not known yet is written as 0.
    this.bossPromptText.text = StringUtils.Format(
      words_ch.battleboss_selecthero_prompt,
      word(`forcename_${force}`) ?? '',
      BattleMgr.selfRole?.seat ?? 0,
    )
    // The text fades in over 0.5, stands for 1 and fades out over 0.3, so it is gone after 1.8
    // seconds. Only the opacity returns to 0; the node itself stays active.
    const light = this.bossPromptNode.need(Opacity)
    light.value = 0
    tween(light).to(0.5, { value: 255 }).wait(1).to(0.3, { value: 0 }).start()
  }

  /** A king looks for the other one; everybody else sees both. */
  private showFigures(): void {
    const { ShenWang, MoWang } = ZszbFigureType
    const own = BattleMgr.selfRole?.figure
    const kings = own === ShenWang ? [MoWang] : own === MoWang ? [ShenWang] : [ShenWang, MoWang]
    for (const figure of kings) {
      const item = createPrefabNode('prefabs/win/battle/figureInfoItem')
      if (!item) continue
      item.need(FigureInfoItem).figure = figure
      this.figureNode.addChild(item)
    }
    this.myFigureView ??= createPrefabNode('prefabs/win/battle/myFigureView')
    // The view is kept in a field and attached once. If it already has a parent, a further call
    // leaves it where it is instead of filling and placing it again.
    if (!this.myFigureView || this.myFigureView.parent) return
    this.myFigurePlace.addChild(this.myFigureView)
    this.myFigureView.need(MyFigureComp).updateView()
    // The height is read after updateView has filled the view, because the text decides how tall
    // it is. A view 60 high is placed at y 60.
    this.myFigureView.y = this.myFigureView.height
  }

  /** Once, in the first battle. */
  private explainList(list: Node): void {
    // A stored mark means the hint has been dealt with, and nothing is added. The mark is only
    // read here, not set.
    if (LocalDataMgr.getStorageValue(LocalDataMgr.GuidePrompt_SelectHero_1v1)) return
    const { guideData } = UserDataMgr
    // The group has to be set before guidePromptId is read below, since that id is handed to the
    // prompt as its pid.
    guideData.updatePromptId(firstChoice)
    list.add(GuidePromptComp, {
      pid: guideData.guidePromptId,
      isFinished: true,
      arrowDirection: DirectionType.right,
      offsetx: 200,
      focusType: 2,
      activeByLogic: true,
    })
  }

  /** A lesson on a new hero: who speaks, and where to tap. */
  showTimingGuide(): void {
    this.lesson.show(words_ch.selectHeroDialog_content, DialogType.self, 1)
    // Half the view's width to the left, cut to a whole number: a view 1281 wide gives -640.
    this.lesson.node.x = -Math.trunc(view.width / 2)
    const hand = createSpineNode()
    if (!hand) return
    this.confirmNode.addChild(hand)
    hand.need(RuntimeSpine).loadAndPlay('UI/ydts/ydts', 'animation', true)
  }
}
