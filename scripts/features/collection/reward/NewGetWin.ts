/*
 * Presents received items one after another, each as a build card, a hero or a skin. `show` turns
 * every item into a task and runs the first; each tap reaches `onClickNext`, which runs the next
 * or closes the window when none is left. `present` fills one of two panels, `buildCardInfo` for
 * cards and `heroCardInfo` for the rest, and `unveil` then starts the animation. Heroes and skins
 * share the same nodes, so what one adds must be cleared before the next. The pointer arrives on a
 * timer of its own and is checked again with each item.
 */
import { LinkToType, UIEffectName } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { HeroCardConfRow, HeroSkinConfRow, ItemPair } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import {
  Clips,
  type Label,
  Layout,
  loop,
  type Node,
  Opacity,
  type Skeleton,
  type Sprite,
  type Tween,
  tween,
} from '#engine'
import type { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { TaskQueue } from '#ui/queues/TaskQueue'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { createSpellBlock } from '#ui/tiles/cards/spellBlock'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { questLinkto } from '#ui/ways/links'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { BuildCardNewInfo } from './BuildCardNewInfo'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
const secondsToPointer = 3
/** When the light falls on a god. */
const unveilDelaySeconds = 0.5
/**
 * The line that asks for a tap lies at -424 in newGet.layout, so the pointer stands 56 above it.
 */
const pointerY = -368
/**
 * With the pad of 18 that newGet.layout gives the container on either side, this makes 390, about
 * as wide as the row of stats above.
 */
const spellWidth = 354
const digitHeight = 18
const maxNameSize = 104
/**
 * Lines are 1.1 times the letter size, so a full column takes at most 616, which goes with the 620
 * of the mask around the name in newGet.layout.
 */
const nameHeight = 560

/**
 * The ids are read from QuestDataMgr at each call, not once at loading. The hero quests are asked
 * first; a quest that is none of the four, such as the default 0, gets an empty text.
 */
function promptFor(questId: number): string {
  const { Recuirt_hero_baodi_id1, Recuirt_hero_baodi_id2 } = QuestDataMgr
  if (questId === Recuirt_hero_baodi_id1 || questId === Recuirt_hero_baodi_id2) return words_ch.newget_hero_quest_prompt
  const { Recuirt_card_baodi_id1, Recuirt_card_baodi_id2 } = QuestDataMgr
  if (questId === Recuirt_card_baodi_id1 || questId === Recuirt_card_baodi_id2) return words_ch.newget_card_quest_prompt
  return ''
}

/** New heroes, skins or build cards, one at a time; a tap leads to the next. */
export class NewGetWin extends BaseWindow {
  override openingSound = ''
  override leadsOn = true
  override celebrates = true
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  bgImg!: RuntimeImg
  /** Bursts behind a god when the light falls on him. */
  dawn!: Skeleton
  buildCardInfo!: BuildCardNewInfo
  lb_getPrompt!: Label
  /** Less than a god, and of the same gift. */
  besideNode!: Node
  beside!: RewardTiles
  /** Holds all that is told of a god or a skin. */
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
  private readonly taskQueue = new TaskQueue()
  private pointer: Node | null = null
  private heroId = 0
  private lineFade: Tween<Opacity> | null = null

  override start(): void {
    for (const digits of this.attributeNodes) digits.init(digitHeight)
  }

  override show(
    items: ItemPair[],
    closed: HandlerData | null = null,
    questId = 0,
    beside: readonly ItemPair[] = [],
  ): void {
    super.show()
    this._cb = closed
    this.bgImg.load('popup/bg_newget')
    for (const item of items) {
      // The task calls `done` at once, since nothing in it has to be waited for; the pause between
      // two items is the player's tap.
      this.taskQueue.pushTask(done => {
        this.present(item)
        done()
      })
    }
    // Set before the first task runs: the queue must not go on by itself when `done` is called, or
    // the items would rush past. With three items the first appears here, two taps bring the
    // others and the third tap closes.
    this.taskQueue.setAutoState(false)
    this.taskQueue.executeNextTask()
    this.lb_getPrompt.text = promptFor(questId)
    this.besideNode.active = beside.length > 0
    this.beside.show(beside)
    this.after(secondsToPointer, () => this.addPointer())
  }

  /** Whoever hesitates is shown where to tap. */
  private addPointer(): void {
    const spine = ViewUtil.createFocusSpine()
    if (!spine) return
    // Before the clouds, and by the words that say so, not on what is revealed.
    this.pointer = this.node.addChild(spine.node)
    spine.node.y = pointerY
    spine.loadAndPlay('UI/ydts/ydts', 'animation', true)
    // The item on screen was presented before the pointer existed, so its check has to be made up
    // for here.
    this.updatePointer()
  }

  /** The tutorial's own card has a pointer of its own. */
  private updatePointer(): void {
    const { node, cardId } = this.buildCardInfo
    // The panel has to be active as well, because `cardId` may still be that of a card shown
    // before the present hero or skin.
    if (this.pointer) this.pointer.active = !node.active || cardId !== CardDataMgr.ENZE
  }

  private present(item: ItemPair): void {
    const row = ItemDataMgr.getItemDataById(item.Id)
    // An item without a row is no card, so it goes to the hero panel and ends in the skin branch
    // with id 0.
    const isCard = row?.ItemType === ITCardBuild
    this.heroCardInfo.active = !isCard
    this.buildCardInfo.node.active = isCard
    this.dawn.path = isCard ? '' : 'UI/newGet/dawn'
    // The window may be closed before the callback comes, hence the look at `alive`.
    loop.whenSeen(() => this.alive && this.unveil(isCard))
    // Heroes and skins are looked up by the item's `EffectId`, not by the id of the item itself.
    const id = row?.EffectId ?? 0
    if (isCard) {
      AudioMgr.inst.playUIEffect(UIEffectName.buildcard_new)
      this.buildCardInfo.init(item)
    } else if (row?.ItemType === ITCardHero) {
      const hero = HeroDataMgr.getHeroCard(id)
      if (hero) this.showHero(hero)
    } else {
      const skin = HeroDataMgr.getHeroSkinData(id)
      if (skin) this.showSkin(skin)
    }
    // Last, because the check reads the panel's state and its card, which are set above.
    this.updatePointer()
  }

  private unveil(isCard: boolean): void {
    // The names must match the clips that newGet.layout adds to the root.
    this.node.get(Clips)?.play(isCard ? 'card' : 'god')
    // Plays once, and its end starts the part that repeats.
    this.dawn.play('animation', { done: () => this.dawn.play('loop', { loop: true }) })
    // The delay equals `seen` in advent.pieces, the moment of the white flash; change one and the
    // sound and the light drift apart.
    if (!isCard) this.after(unveilDelaySeconds, () => AudioMgr.inst.playUIEffect('legend'))
  }

  // A god or a skin

  private showSkin(skin: HeroSkinConfRow): void {
    // When a skin follows a hero in the same gift, his spells and his shine would otherwise remain
    // on the shared nodes.
    this.clearHero()
    this.attriNode.active = false
    this.spellContainer.active = false
    this.playBtnNode.active = false
    this.countdownLabel.expireTime = 0
    this.setName(skin.Name)
    this.setForce(0)
    this.qualityIcon.picture =
      skin.Quality > gameconf.HeroSkinQualityType.HSQTEpic ? `base/quality/card_quailty_${skin.Quality}` : ''
    this.itemImg.load(`hero_fullscreen/${ViewUtil.getSkinResId(skin.Id)}`)
    const { heroData } = UserDataMgr
    this.speak(skin.hasDubbing ? heroData.getDubSkinId(skin.Id) : heroData.getDubHeroId(skin.HeroId, true))
  }

  private showHero(hero: HeroCardConfRow): void {
    // Skins do not touch this id; their play button is hidden, so `clickPlay` only serves the hero
    // set here.
    this.heroId = hero.Id
    this.clearHero()
    this.attriNode.active = true
    this.spellContainer.active = true
    this.playBtnNode.active = GameCore.currentSceneIsLobby && UserDataMgr.guideData.isFinishAll
    this.countdownLabel.expireTime = Number(UserDataMgr.heroData.getHeroById(hero.Id)?.expire_time ?? 0)
    this.setName(hero.Name)
    this.setForce(hero.Force ?? 0)
    this.qualityIcon.picture = ''
    if (HeroDataMgr.isSuperRare(hero)) this.shine()
    this.itemImg.load(`hero_fullscreen/${hero.OriginSkin || hero.Id}`)
    this.showStats(hero)
    this.speak(UserDataMgr.heroData.getDubHeroId(hero.Id))
    // Blocks are added in the order of `SpellIds`; a hero without any leaves the container empty.
    for (const id of hero.SpellIds ?? []) this.addSpell(id)
  }

  private clearHero(): void {
    this.spellContainer.destroyChildren()
    this.qualityIcon.node.destroyChildren()
  }

  /** The next match begins with this god. What else the player got lies in his bag already. */
  clickPlay(): void {
    // Written before the jump, so that the choice is there when the ladder opens.
    UserDataMgr.matchData.wantedHero = this.heroId
    questLinkto([LinkToType.ladder])
  }

  /** From top to bottom; long names are written smaller. */
  private setName(name: string): void {
    // Spreading splits by code points, so a rare character made of two UTF-16 units stays whole.
    const letters = [...name]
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
    ViewUtil.showStats(hero, [this.stengthSp, strength], [this.speedSp, speed], [this.intellectSp, intellect])
    for (const digits of this.attributeNodes) {
      const frame = digits.node.parent
      // The frame is the direct parent of the digits, so it vanishes with its icon and caption
      // when the attribute is 0.
      if (frame) frame.active = digits.num !== 0
    }
    this.atkLabel.text = hero.Atk ? words_ch.atk + hero.Atk : ''
    this.hpLabel.text = hero.Hp ? words_ch.hp + hero.Hp : ''
  }

  private addSpell(id: number): void {
    const block = createSpellBlock(id, spellWidth)
    if (!block) return
    this.spellContainer.addChild(block)
    // The block's x is set by hand to the container's pad, as the column only stacks downwards.
    block.x = this.spellContainer.need(Layout).pad
  }

  /** He greets his new owner, in writing where he has a line. */
  private speak(speaker: number): void {
    AudioMgr.inst.playDub(`${speaker}_start`, null, true)
    const line = HeroDataMgr.getStartDubBySkinId(speaker)?.line
    // Set on every call, so the strip of the hero before disappears when the next one has a voice
    // but no written line.
    this.bgLines1.active = !!line
    if (!line) return
    this.labelLines1.text = line
    const fade = this.bgLines1.need(Opacity)
    // A quick tap can bring the next line within the half second of the last fade.
    this.lineFade?.stop()
    fade.value = 0
    this.lineFade = tween(fade).to(0.5, { value: 255 }).start()
  }

  onClickNext(): void {
    if (!this.taskQueue.executeNextTask()) this.onClose()
  }

  override goOn(): void {
    // Whatever leads on from outside the tap layer takes the same way as a tap, and so closes
    // after the last item too.
    this.onClickNext()
  }

  override onDestroy(): void {
    this.lineFade?.stop()
    AudioMgr.inst.stopEffect()
    super.onDestroy()
    // Drops the items not yet presented, whose tasks would otherwise still hold this window.
    this.taskQueue.clearTask()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/newGet': Parameters<NewGetWin['show']>
  }
}
