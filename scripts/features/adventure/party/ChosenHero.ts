/*
 * Shows one hero and offers the way to get him. `show` remembers the id and fills in what comes
 * from the card table, while `redraw` fills in what can change: attributes, button and price.
 * `show` has to come first, since `redraw` and `getHero` read the remembered id; until then it is
 * 0, and a redraw merely hides the button and the price.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'
import { composeHero } from '#ui/view/confirms'
import { describeSpell } from '#ui/view/describeSpell'
import { WinMgr } from '#ui/windows/WinMgr'

const { RCTHero } = gameconf.RecruitCategoryType

/** The god who may join the party: what he is like, and the way to have him. */
export class ChosenHero extends Component {
  hero!: RuntimeImg
  force!: Sprite
  heroName!: Label
  hpLabel!: Label
  atkLabel!: Label
  /** Strength, intellect, speed. */
  values!: Label[]
  spellDesc!: RichText
  getHeroBtn!: CommonBtn
  priceView!: PriceViewComp
  private heroId = 0

  show(heroId: number): void {
    this.heroId = heroId
    // An id without a card falls back to an empty name, zeroes and no spells, so the texts of the
    // hero shown before do not linger.
    const { Name = '', Force = 0, Hp = 0, Atk = 0, SpellIds = [] } = HeroDataMgr.getHeroCard(heroId) ?? {}
    this.hero.loadByHeroId(heroId, true, 'hero_transparent/')
    this.force.picture = `base/baseui/force_${Force}`
    this.heroName.text = Name
    this.hpLabel.text = String(Hp)
    this.atkLabel.text = String(Atk)
    this.spellDesc.text = SpellIds.map(id => describeSpell(id)).join('')
  }

  /** What he is worth now, and how to get him unless he `canCome` along. */
  redraw(canCome: boolean): void {
    const { heroId } = this
    if (!heroId) {
      this.getHeroBtn.node.active = this.priceView.node.active = false
      return
    }
    const { heroData, itemData } = UserDataMgr
    const own = heroData.getHeroById(heroId)
    // Listed in the order of `values`, because the loop below pairs numbers and labels by index.
    const usual = [
      HeroDataMgr.getHeroStengthDefault(heroId),
      HeroDataMgr.getHeroIntelelctDefault(heroId),
      HeroDataMgr.getHeroSpellDefault(heroId),
    ]
    const values = own ? [own.strength, own.intellect, own.speed] : usual
    for (const [i, value] of values.entries()) this.values[i]!.text = String(value)
    // Only the first entry of the pack serves as the price. Without one the button leads to
    // recruiting.
    const [piece] = HeroDataMgr.getHeroComposeItemPack(heroId) ?? []
    this.getHeroBtn.node.active = !canCome
    this.priceView.node.active = !canCome && piece !== undefined
    if (canCome) return
    this.getHeroBtn.labelstring = piece ? words_ch.compose_1 : words_ch.gotoRecuirt
    // With a price of 30, 29 pieces in the bag leave the button disabled and 30 enable it.
    // Recruiting needs no pieces, so that way stays open.
    this.getHeroBtn.interactable = !piece || itemData.getItemCount(piece.Id) >= piece.Count
    if (piece) Object.assign(this.priceView, { itemId: piece.Id, price: piece.Count })
  }

  showHead(node: Node, heroId: number): void {
    node.need(RuntimeImg).loadHeroHead(heroId)
  }

  getHero(): void {
    if (HeroDataMgr.getHeroComposeItemPack(this.heroId)) composeHero(this.heroId)
    else WinMgr.showWin(WinMgr.RECRUIT, WinMgr.Hide, RCTHero)
  }
}
