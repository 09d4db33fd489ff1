/*
 * Fills a full-screen window with what the tables and the player's hero data hold about one god.
 * The method show finds his card, sets name, force, voice and picture, and lists his skills;
 * showValues and showCards look up the rest by the same id. Parts without a value are hidden or
 * left empty, so a god with few data needs no window of his own.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Layout, Node, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { createSpellBlock, frameSpell } from '#ui/tiles/cards/spellBlock'
import { BaseWindow } from '#ui/windows/BaseWindow'

/**
 * Icon and number share a root, so a value that is zero can vanish as a whole.
 */
export interface StatView {
  root: Node
  icon: Sprite
  digits: NumLabel
}

const cardScale = 0.86

/** Everything about a god whom the player may travel with: his values, skills, and the cards that come with him. */
export class NewbieHeroWin extends BaseWindow {
  override black = 'popup/bg/bg/spriteFrame'
  override isFullScreen = true
  override hideBanner = true
  itemImg!: RuntimeImg
  qualityIcon!: Node
  spellContainer!: ListViewCtrl
  itemName!: Label
  forceIcon!: Sprite
  strength!: StatView
  speed!: StatView
  intellect!: StatView
  atk!: Label
  hp!: Label
  cardContainer!: Layout
  /** What the god says. */
  lb_heroStart!: Label

  override show(heroId: number): void {
    super.show()
    const hero = HeroDataMgr.getHeroCard(heroId)
    // The window is already open here; an unknown id leaves it without the god's data.
    if (!hero) return
    const { heroData } = UserDataMgr
    this.itemName.text = hero.Name
    // A missing force counts as 0 and shows the picture force_0; only a negative one hides the
    // icon.
    this.forceIcon.node.active = (hero.Force ?? 0) >= 0
    this.forceIcon.picture = `base/baseui/force_${hero.Force ?? 0}`
    if (HeroDataMgr.isSuperRare(hero)) EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.qualityIcon)
    // Sound and written line are looked up by this same id, so what is heard and what is read
    // belong together.
    const voice = heroData.getDubHeroId(heroId)
    AudioMgr.inst.playDub(`${voice}_start`, null, true)
    this.lb_heroStart.text = HeroDataMgr.getStartDubBySkinId(voice)?.line ?? ''
    this.itemImg.loadTransparentSkinById(heroData.getHeroSkinId(heroId))
    this.showValues(heroId)
    for (const id of hero.SpellIds ?? []) {
      const block = createSpellBlock(id, 354, 30)
      // A skill for which no block can be made is passed over, and the others still appear.
      if (block) this.spellContainer.addItem(frameSpell(block, id), null, true)
    }
    // Comes after the loop, so that the content is measured with all its blocks.
    this.spellContainer.resizeContent()
    this.showCards(heroId)
  }

  private showValues(heroId: number): void {
    // Relies on show, which has returned already if there is no card.
    const hero = HeroDataMgr.getHeroCard(heroId)!
    const { strength, speed, intellect } = this
    const place = ({ icon, digits }: StatView) => [icon, digits] as const
    showStats(hero, place(strength), place(speed), place(intellect))
    // Has to follow showStats, since it reads the numbers that were handed over to be filled
    // there.
    for (const { root, digits } of [strength, speed, intellect]) root.active = digits.num !== 0
    // Zero and missing both clear the text, so no label stands there without a useful number.
    this.atk.text = hero.Atk ? words_ch.atk + hero.Atk : ''
    this.hp.text = hero.Hp ? words_ch.hp + hero.Hp : ''
  }

  private showCards(heroId: number): void {
    // A god outside the journey table gets an empty list, and no cards are made.
    const rewards = HeroDataMgr.heroJourney.find(({ HeroId }) => HeroId === heroId)?.Rewards ?? []
    for (const { Id } of rewards) {
      // Rewards may be of several kinds, and only building cards are shown here. The reward names
      // an item; the id of its card is the item's effect id, read below.
      if (ItemDataMgr.getItemDataById(Id)?.ItemType !== gameconf.ItemType.ITCardBuild) continue
      const card = createBuildcard()?.need(BuildCardComp)
      if (!card) return
      Object.assign(card, { showOwnstatu: false, scale: cardScale, cardId: ItemDataMgr.getItemEffectId(Id) })
      card.node.on('touch-end', card.showCardInfoWin, card)
      this.cardContainer.node.addChild(card.node)
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  // Takes the arguments of this window from show, so a call that opens it with anything but one
  // number fails to compile.
  interface WindowArgs {
    'prefabs/win/newbie/newBieHeroInfoWin': Parameters<NewbieHeroWin['show']>
  }
}
