/*
 * Base for windows in which a hero is picked: it draws the hero whose id is in _lastSelectHeroId
 * and decides which buttons show. Nothing in the class changes that id or calls updateView, so a
 * subclass sets the id first and then calls it. canCome chooses between the save button and the
 * way to get the hero, and getHero follows that way.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, RichText, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import { describeSpell } from '#ui/describe/describeSpell'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { composeHero } from '#ui/ways/confirms'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { RCTHero } = gameconf.RecruitCategoryType

/** The god who may join the party: what he is like, and the way to have him. */
export abstract class ChosenHeroWin extends BaseWindow {
  hero!: RuntimeImg
  force!: Sprite
  heroName!: Label
  hpLabel!: Label
  atkLabel!: Label
  stengthSp!: Sprite
  stengthLabel!: NumLabel
  intellectSp!: Sprite
  intellectLabel!: NumLabel
  speedSp!: Sprite
  speedLabel!: NumLabel
  spellDesc!: RichText
  saveBtn!: CommonBtn
  getHeroBtn!: CommonBtn
  priceView!: PriceViewComp
  protected _lastSelectHeroId = 0

  /** Who may come: owned, or free while the gods' token lasts. */
  protected canCome(id: number): boolean {
    const { heroData, itemData } = UserDataMgr
    // An owned hero passes at once. For the others the token alone is not enough: heroCanTokenFree
    // must hold for the id too.
    return heroData.getHeroById(id) !== undefined || (itemData.hasGodsToken && HeroDataMgr.heroCanTokenFree(id))
  }

  protected updateView(): void {
    const heroId = this._lastSelectHeroId
    const row = HeroDataMgr.getHeroCard(heroId)
    // Runs before the early return, so the buttons fit the id even when it has no card. Texts and
    // pictures then keep what they showed before.
    this.updateButtons(heroId)
    if (!row) return
    const { stengthSp, stengthLabel, speedSp, speedLabel, intellectSp, intellectLabel } = this
    const own = UserDataMgr.heroData.getHeroById(row.Id)
    // showStats tells the pairs apart by position: strength, speed, intellect, which is not the
    // order of the fields. `own` is undefined for a hero who is not owned.
    showStats(row, [stengthSp, stengthLabel], [speedSp, speedLabel], [intellectSp, intellectLabel], own)
    this.force.picture = `base/baseui/force_${row.Force ?? 0}`
    this.heroName.text = row.Name
    this.hpLabel.text = `${words_ch.SelectHeroWin1}：${row.Hp}`
    this.atkLabel.text = `${words_ch.SelectHeroWin2}：${row.Atk}`
    this.hero.loadByHeroId(heroId, true, 'hero_transparent/')
    this.spellDesc.text = (row.SpellIds ?? []).map(id => describeSpell(id)).join('')
  }

  /** Whoever cannot come yet is put together or recruited. */
  private updateButtons(heroId: number): void {
    const { saveBtn, getHeroBtn, priceView } = this
    // With id 0 nobody counts as missing, so the save button shows and the other one hides.
    const isMissing = heroId > 0 && !this.canCome(heroId)
    // For a hero who is not missing the left side is false, which `??` would let through. `||`
    // turns it into an empty list, so `piece` becomes undefined and the price hides.
    const [piece] = (isMissing && HeroDataMgr.getHeroComposeItemPack(heroId)) || []
    saveBtn.node.active = !isMissing
    getHeroBtn.node.active = isMissing
    priceView.node.active = piece !== undefined
    getHeroBtn.labelstring = piece ? words_ch.compose_1 : words_ch.gotoRecuirt
    getHeroBtn.interactable = !piece || UserDataMgr.itemData.getItemCount(piece.Id) >= piece.Count
    if (piece) Object.assign(priceView, { itemId: piece.Id, price: piece.Count })
  }

  getHero(): void {
    if (HeroDataMgr.getHeroComposeItemPack(this._lastSelectHeroId)) composeHero(this._lastSelectHeroId)
    else WinMgr.showWin(WinMgr.RECRUIT, WinMgr.Hide, RCTHero)
  }
}
