import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Label, Node, RichText } from '#engine'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { startTrial } from '#features/workshop/vote/startTrial'
import type { gamedef } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { passRate } from './passRate'

/** A god who can be designed, or a design of his with what voters think of it. */
export class HeroDesignItem extends BaseComponent {
  heroView!: HeroItemComp
  /** Cards that come out of the forge have one. */
  stand!: Node
  /** Behind cards that tell more than the god. */
  frame!: Node
  voteLabel!: RichText
  rateBar!: Node
  rateWidth = 0
  reviewLabel!: Label
  playNode!: Node
  isMyVote = false
  isMyDesign = false
  isInReview = false
  private _heroId = 0
  private _heroData: gamedef.WorkshopHeroInfo | null = null

  get heroId(): number {
    return this._heroId
  }
  set heroId(id: number) {
    this._heroId = id
    this._heroData = null
    this.show(false)
    this.heroView.heroId = id
  }

  /** His design waits for the server's review. */
  set heroIdInReview(id: number) {
    this.heroId = id
    this.show(true)
    this.showValues(WorkShopDataMgr.instance.getDesignHeroData(id).hero_base_data)
  }

  get designId(): number {
    return this._heroData?.design_id ?? 0
  }

  /** An entry of the vote list. */
  set heroData(design: gamedef.WorkshopHeroInfo | undefined) {
    if (!design) return
    this._heroData = design
    this.show(false)
    this.setFrame(true)
    this.playNode.active = this.isMyDesign
    this.rateBar.parent!.active = !this.isMyVote
    const { score, hero_base_data, design_id } = design
    const rate = passRate(design)
    this.rateBar.width = (this.rateWidth * Number(rate)) / 100
    this.voteLabel.node.active = true
    this.voteLabel.text = this.isMyVote
      ? StringUtils.Format(words_ch.myVoteInfo, WorkShopDataMgr.instance.getMyVoteScore(design_id), rate, score)
      : StringUtils.Format(words_ch.voteinfo, rate, score)
    if (hero_base_data) this.showValues(hero_base_data)
  }

  hideAttri(): void {
    this.heroView.hideAttriNode()
  }

  clickPlay(): void {
    startTrial(this.designId, this._heroId)
  }

  private show(isInReview: boolean): void {
    this.isInReview = isInReview
    this.reviewLabel.node.active = isInReview
    this.setFrame(isInReview)
    this.voteLabel.node.active = false
    this.rateBar.parent!.active = false
    this.playNode.active = false
  }

  /** Without one the god himself is larger. */
  private setFrame(isFramed: boolean): void {
    this.frame.active = isFramed
    Object.assign(this.heroView.node, isFramed ? { y: 40, scale: 1 } : { y: 0, scale: 1.1 })
  }

  private showValues({ main_stats, strength, intellect, speed, hp, atk }: gamedef.WorkshopHeroBaseData): void {
    this.heroView.updateAttributeView(main_stats)
    this.heroView.initAttribute(strength, intellect, speed)
    this.heroView.initHpAndAtk(hp, atk)
  }
}
