/*
 * Shows one design on the podium and opens its details on a click. The owner calls show with the
 * first design of its list, and again whenever the list changes; the design is kept so that
 * clickDetails knows what to open.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { DesignValues } from '#features/workshop/card/DesignValues'
import { passRate } from '#features/workshop/card/passRate'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

/** The design with the most votes, on the podium. */
export class LeadingDesign extends Component {
  god!: RuntimeImg
  force!: Sprite
  heroName!: Label
  values!: DesignValues
  rateLabel!: Label
  scoreLabel!: Label
  private design: gamedef.WorkshopHeroInfo | null = null

  show(design: gamedef.WorkshopHeroInfo | undefined): void {
    this.design = design ?? null
    // With an empty list the owner passes undefined, and the whole podium disappears.
    this.node.active = !!design
    if (!design?.hero_base_data) return
    const { hero_id } = design.hero_base_data
    const hero = HeroDataMgr.getHeroCard(hero_id)
    // Without a hero card the god's own id serves as the skin id.
    this.god.loadTransparentSkinById(hero?.OriginSkin ?? hero_id)
    this.force.picture = `base/baseui/force_${hero?.Force ?? 0}`
    this.heroName.text = hero?.Name ?? ''
    this.values.show(design.hero_base_data)
    this.rateLabel.text = `${passRate(design)}%`
    this.scoreLabel.text = String(design.score)
  }

  clickDetails(): void {
    const { design_id = 0, hero_base_data } = this.design ?? {}
    WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.Hide, hero_base_data?.hero_id ?? 0, design_id)
  }
}
