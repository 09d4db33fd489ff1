/*
 * Shows one design in full, with its god, pass rate, points and skills, and leads on to voting or
 * a trial. show fills in what depends only on the god, while redraw fills in what depends on the
 * design and runs again on every WORKSHOP_CHANGED. A successful vote asks for the list again, so
 * that the new figures come back through the shared workshop data and not from the reply itself.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { HeroAttributeComp } from '#features/collection/hero/HeroAttributeComp'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { passRate } from '#features/workshop/card/passRate'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { landOf } from '#ui/describe/landOf'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { startTrial } from './startTrial'

// Set once when this module loads, and on the class itself, so it holds for every
// HeroAttributeComp and not only for the one in this window.
HeroAttributeComp.designOf = id => WorkShopDataMgr.instance.getWorkshopHeroInfo(id)

/** A design with all that the god can do, to be voted for or tried. */
export class HeroVotingInfoWin extends ActivityWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override updateCurrency = false
  land!: Sprite
  clouds!: Sprite
  heroImg!: RuntimeImg
  force!: Sprite
  heroName!: Label
  tabGroup!: TabGroup
  /** Where the god's values and skills are told. */
  page!: Node
  /**
   * Set by the layout, in the units of the page, and passed on to the attribute view.
   */
  skillsEnd = 0
  rateBar!: Node
  /**
   * The width of the bar at 100 percent, also set by the layout.
   */
  rateWidth = 0
  rateLabel!: Label
  scoreLabel!: Label
  attriComp: HeroAttributeComp | null = null
  private _heroId = 0
  private _design_id = 0

  override show(heroId: number, designId: number): void {
    super.show()
    this._heroId = heroId
    this._design_id = designId
    const hero = HeroDataMgr.getHeroCard(heroId)
    this.heroImg.loadTransparentSkinById(UserDataMgr.heroData.getHeroSkinId(heroId, true), true)
    // Land and clouds take the same key, so the two pictures always belong together.
    const land = landOf(hero?.Force)
    this.land.picture = `profile/land_${land}`
    this.clouds.picture = `profile/clouds_${land}`
    this.force.picture = `base/baseui/force_${hero?.Force ?? 0}`
    this.heroName.text = hero?.Name ?? ''
    this.tabGroup.init([{ label: words_ch.derodetail_tab_0, value: 0 }], 0, false)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPWORKSHOPHEROVOTE, this.onVoted, this)
    this.redrawOn(GameCore.WORKSHOP_CHANGED)
    this.redraw()
  }

  protected override redraw(): void {
    const design = WorkShopDataMgr.instance.getWorkshopHeroInfo(this._design_id)
    // Without the design nothing is drawn yet; a later redraw can still fill in the window and
    // build the attribute view.
    if (!design) return
    const rate = passRate(design)
    // With a rateWidth of 200 and a rate of 75 the bar becomes 150 wide.
    this.rateBar.width = (this.rateWidth * Number(rate)) / 100
    this.rateLabel.text = `${rate}%`
    this.scoreLabel.text = String(design.score)
    // The attribute view is built only once. Later redraws stop here, after the figures above are
    // renewed.
    if (this.attriComp) return
    this.attriComp = createPrefabNode('prefabs/win/hero/heroAttributeView')?.need(HeroAttributeComp) ?? null
    if (!this.attriComp) return
    Object.assign(this.attriComp, { designId: this._design_id, skillsEnd: this.skillsEnd })
    this.page.addChild(this.attriComp.node)
    // Given last, when the component already has its design id and skillsEnd and hangs on the
    // page.
    this.attriComp.heroId = this._heroId
  }

  clickVote(): void {
    // Missing base info counts as no points. VoteScoreWin therefore never opens from here with 0,
    // which would put its maximum below its minimum of 1.
    const points = WorkShopDataMgr.instance.baseInfo?.score ?? 0
    if (points) WinMgr.showWin(WinMgr.VoteScore, WinMgr.None, this._heroId, points, this._design_id)
    else GameCore.addActionInfo(words_ch.no_score_prompt)
  }

  clickPlay(): void {
    startTrial(this._design_id, this._heroId)
  }

  private onVoted({ error_code }: cmsg.CRespWorkshopHeroVote): void {
    if (error_code) return
    GameCore.addActionInfo(words_ch.vote_success)
    WebSocketMgr.instance.ReqWorkShopHeroList()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/heroVotingInfoWin': Parameters<HeroVotingInfoWin['show']>
  }
}
