/*
 * Shows a hero's head in one of three states: available, obtainable by token, or missing and grey.
 * `setData` must come before `isOwn`, which reads the hero's id and the free mark left by it.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The head of a hero of the season, and whether the player has him. */
export class LadderHeroItemComp2 extends Component {
  rareSp!: Sprite
  heroImg!: RuntimeImg
  freeNode!: Node
  statuSp!: Sprite
  heroNameLabel!: Label
  /** He can be taken with the gods' token. */
  zslNode!: Node
  private _heroId = 0

  get heroId(): number {
    return this._heroId
  }

  setData(heroId: number, isFree = false): void {
    this._heroId = heroId
    this.freeNode.active = isFree
    const { Name = '', Rarity = 0 } = HeroDataMgr.getHeroCard(heroId) ?? {}
    this.heroNameLabel.text = Name
    this.heroImg.loadHeroHead(heroId)
    // An unknown hero gets rarity 0 and an empty name, and rarity 0 hides the frame.
    this.rareSp.node.active = Rarity > 0
    this.rareSp.picture = `base/baseui/head_rare_${Rarity}`
  }

  set isOwn(own: boolean) {
    // A token helps only with a hero who is neither owned nor free. Such a hero keeps his colours,
    // as only a missing one turns grey.
    const byToken =
      !own && !this.freeNode.active && UserDataMgr.itemData.hasGodsToken && HeroDataMgr.heroCanTokenFree(this._heroId)
    const isMissing = !own && !byToken
    this.zslNode.active = byToken
    this.statuSp.node.active = isMissing
    this.statuSp.picture = isMissing ? 'popup/ladder/bg_ts_wyy' : ''
    this.heroImg.gray = isMissing
  }
}
