/*
 * Fills a window with one hero or one skin: picture, name, force, stats, spells and a spoken
 * greeting. The class is abstract and leaves it to subclasses to call `showHero` or `showSkin`.
 * Both first remove what an earlier showing added and then set the same nodes anew, so either may
 * follow the other. `showHero` also keeps the hero's id, which `clickPlay` later hands to the
 * match data. NewGetWin does not inherit from here but has methods of its own with the same
 * bodies, so a change here does not reach it.
 */
import { LinkToType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow, HeroSkinConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, Layout, type Node, Opacity, type Sprite, type Tween, tween } from '#engine'
import type { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { createSpellBlock } from '#ui/tiles/cards/spellBlock'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { questLinkto } from '#ui/ways/links'
import { BaseWindow } from '#ui/windows/BaseWindow'

const spellWidth = 354
const digitHeight = 18
const maxNameSize = 104
const nameHeight = 560

/** A window that presents a hero with all that he can do, or a skin. */
export abstract class HeroNewsWin extends BaseWindow {
  override openingSound = ''
  /** Holds all of it. */
  heroCardInfo!: Node
  itemImg!: RuntimeImg
  /** The mark of rare skins, and the light around the rarest heroes. */
  qualityIcon!: Sprite
  spellContainer!: Node
  itemName!: Label
  forceIcon!: Sprite
  attriNode!: Node
  bgLines1!: Node
  labelLines1!: Label
  stengthSp!: Sprite
  speedSp!: Sprite
  intellectSp!: Sprite
  /** Strength, speed, intellect. */
  attributeNodes!: [NumLabel, NumLabel, NumLabel]
  atkLabel!: Label
  hpLabel!: Label
  playBtnNode!: Node
  /** Some gods are lent for a few days. */
  countdownLabel!: ExpiryLabel
  private heroId = 0
  private lineFade: Tween<Opacity> | null = null

  override start(): void {
    for (const digits of this.attributeNodes) digits.init(digitHeight)
  }

  protected showSkin(skin: HeroSkinConfRow): void {
    // Needed for a skin too: the spells and the shine of a hero shown before are child nodes and
    // would stay.
    this.clearHero()
    this.attriNode.active = false
    this.spellContainer.active = false
    this.playBtnNode.active = false
    this.countdownLabel.expireTime = 0
    this.setName(skin.Name)
    this.setForce(0)
    // Strictly above epic, so an epic skin itself gets no mark.
    this.qualityIcon.picture =
      skin.Quality > gameconf.HeroSkinQualityType.HSQTEpic ? `base/quality/card_quailty_${skin.Quality}` : ''
    this.itemImg.load(`hero_fullscreen/${ViewUtil.getSkinResId(skin.Id)}`)
    const { heroData } = UserDataMgr
    // A skin without a dub of its own greets with the one found for its hero.
    this.speak(skin.hasDubbing ? heroData.getDubSkinId(skin.Id) : heroData.getDubHeroId(skin.HeroId, true))
  }

  protected showHero(hero: HeroCardConfRow): void {
    this.heroId = hero.Id
    this.clearHero()
    this.attriNode.active = true
    this.spellContainer.active = true
    // Both must hold: the player stands in the lobby and has finished the whole tutorial.
    this.playBtnNode.active = GameCore.currentSceneIsLobby && UserDataMgr.guideData.isFinishAll
    // A hero the player does not hold counts as 0, the same value that a skin gets.
    this.countdownLabel.expireTime = Number(UserDataMgr.heroData.getHeroById(hero.Id)?.expire_time ?? 0)
    this.setName(hero.Name)
    this.setForce(hero.Force ?? 0)
    this.qualityIcon.picture = ''
    if (HeroDataMgr.isSuperRare(hero)) this.shine()
    // With `||` an `OriginSkin` of 0 falls back to the hero's own id, just as a missing one does.
    this.itemImg.load(`hero_fullscreen/${hero.OriginSkin || hero.Id}`)
    this.showStats(hero)
    this.speak(UserDataMgr.heroData.getDubHeroId(hero.Id))
    for (const id of hero.SpellIds ?? []) this.addSpell(id)
  }

  private clearHero(): void {
    this.spellContainer.destroyChildren()
    this.qualityIcon.node.destroyChildren()
  }

  /** The next match begins with this god. What else the player got lies in his bag already. */
  clickPlay(): void {
    UserDataMgr.matchData.wantedHero = this.heroId
    questLinkto([LinkToType.ladder])
  }

  /** From top to bottom; long names are written smaller. */
  private setName(name: string): void {
    const letters = [...name]
    // Five letters would allow 112 and are held at 104; six give floor(560 / 6) = 93. An empty
    // name divides by zero, and the minimum turns that infinity into 104.
    this.itemName.size = Math.min(maxNameSize, Math.floor(nameHeight / letters.length))
    this.itemName.lineHeight = this.itemName.size * 1.1
    this.itemName.text = letters.join('\n')
  }

  private setForce(force: number): void {
    this.forceIcon.picture = `base/baseui/force_${force}`
  }

  private shine(): void {
    const effect = ViewUtil.createSpineNode()
    if (!effect) return
    this.qualityIcon.node.addChild(effect)
    effect.need(RuntimeSpine).loadAndPlay('UI/superrace/superrace', 'animation', true)
  }

  private showStats(hero: HeroCardConfRow): void {
    const [strength, speed, intellect] = this.attributeNodes
    // Has to come before the loop, which reads `num` from the same labels to hide the frame of
    // each attribute that is 0.
    ViewUtil.showStats(hero, [this.stengthSp, strength], [this.speedSp, speed], [this.intellectSp, intellect])
    for (const digits of this.attributeNodes) {
      const frame = digits.node.parent
      if (frame) frame.active = digits.num !== 0
    }
    this.atkLabel.text = hero.Atk ? words_ch.atk + hero.Atk : ''
    this.hpLabel.text = hero.Hp ? words_ch.hp + hero.Hp : ''
  }

  private addSpell(id: number): void {
    const block = createSpellBlock(id, spellWidth)
    if (!block) return
    this.spellContainer.addChild(block)
    block.x = this.spellContainer.need(Layout).pad
  }

  /** He greets his new owner, in writing where he has a line. */
  private speak(speaker: number): void {
    AudioMgr.inst.playDub(`${speaker}_start`, null, true)
    const line = HeroDataMgr.getStartDubBySkinId(speaker)?.line
    this.bgLines1.active = !!line
    if (!line) return
    this.labelLines1.text = line
    const fade = this.bgLines1.need(Opacity)
    // The old fade must stop before the value goes back to 0, or two tweens would write to the
    // same opacity.
    this.lineFade?.stop()
    fade.value = 0
    this.lineFade = tween(fade).to(0.5, { value: 255 }).start()
  }

  override onDestroy(): void {
    // Neither the fade nor the greeting may outlast the window whose nodes they belong to.
    this.lineFade?.stop()
    AudioMgr.inst.stopEffect()
    super.onDestroy()
  }
}
