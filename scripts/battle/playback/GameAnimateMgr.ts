import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { assets, Clips, Label, Node, Opacity, type Point, Skeleton } from '#engine'
import { type Done, finish } from '#ui/controls/HandlerData'
import { addLabelOutLine } from '#ui/nodes/geometry'
import { fadeIn, tweenFadeInOut } from '#ui/nodes/tweens'
import { createRuntimeImg } from '#ui/nodes/widgetFactories'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Hits } from './Hits'

const bannerHeight = 50
const bannerGap = 20
/** Over the name and the numbers, so that the face stays in sight. */
const bannerY = -35
/** A hero who comes in fills the band behind him. */
const heroScale = 0.55

/**
 * Plays the effects of one battle on its fly layer and on the seat cards, each at once: their order is that of the
 * calls. Whatever is missing, an effect ends and reports its end once.
 */
export class GameAnimateMgr extends Hits {
  private readonly path_spell = 'battle/skill_common/skill_common'
  private readonly path_buildcard = 'battle/buildcard_common/'
  private readonly path_born = 'battle/hero_born/hero_born'
  private readonly path_bossborn = 'battle/boss/boss'
  private readonly path_revenge = 'battle/revenge/'
  private readonly path_changeFigure = 'battle/revenge/shenfenzhuanhuan/shenfenzhuanhuan'
  private readonly path_spiritSpell = 'battle/herospirit_spell/herospirit_spell'
  private readonly path_shuxing_add = 'battle/shuxing_add/shuxing_add'
  private readonly path_shuxing_reduce = 'battle/shuxing_reduce/shuxing_reduce'

  /** The banners that each hero still shows, oldest first. */
  private readonly spellSpineMap = new Map<Node, Node[]>()
  /** Of those who take revenge, by role. */
  private readonly revengeMarks = new Map<number, Node>()

  override clear(): void {
    super.clear()
    this.spellSpineMap.clear()
    this.revengeMarks.clear()
  }

  // What a hero does, written over his card

  playSpell(hero: Node, spell: Spell): void {
    const animation = spell.isAttri ? 'animation4' : spell.isLimit ? 'animation3' : spell.isActive ? 'animation2' : ''
    this.playBanner(hero, this.path_spell, spell.spellName, animation || undefined)
  }

  playBuildCard(hero: Node, cardType: number, text: string): void {
    const name = `card_${cardType}`
    this.playBanner(hero, `${this.path_buildcard}${name}/${name}`, text)
  }

  private playBanner(hero: Node, path: string, text: string, animation?: string): void {
    if (!this.isWatched) return
    const banner = this.once(hero, path, {
      animation,
      at: { y: bannerY },
      done: () => {
        const left = this.spellSpineMap.get(hero)?.filter(node => node !== banner) ?? []
        if (left.length > 0) this.spellSpineMap.set(hero, left)
        else this.spellSpineMap.delete(hero)
      },
    })?.node
    if (!banner) return
    const words = banner.addChild(new Node('words'))
    words.add(Label, { text, size: 40, font: GameCore.getGameFont() })
    words.add(Opacity)
    addLabelOutLine(words)
    fadeIn(words)
    const shown = [...(this.spellSpineMap.get(hero) ?? []), banner]
    this.spellSpineMap.set(hero, shown)
    if (shown.length < 2) return
    const height = bannerHeight * shown.length + bannerGap * (shown.length - 1)
    const first = Math.floor((height - bannerHeight - hero.height) / 2)
    shown.forEach((one, place) => Object.assign(one, { x: 0, y: first + (bannerHeight + bannerGap) * place }))
  }

  // Entrances

  playBorn(hero: Node, done: Done = null): void {
    this.once(hero, this.path_born, { index: 1, done, outlives: true })
    hero.get(Clips)?.play('born')
    AudioMgr.inst.playUIOpen()
  }

  /** The battle's start waits for it, so a boss without an entrance is there at once. */
  playBossBorn(bossHeroId: number, done: Done = null): void {
    const boss = `battle/boss/${bossHeroId}`
    if (!assets.prefab(boss)) {
      finish(done)
      return
    }
    const frame = this.once(this.layer, this.path_bossborn, { done, outlives: true })
    const skeleton = frame?.node.find('node_boss')?.need(Skeleton)
    if (!skeleton) return
    skeleton.path = boss
    skeleton.play('animation')
  }

  // Great moments

  /** Celebrates what the model tells of. */
  listen(): void {
    BattleMgr.on('GREAT_MOMENT', (role, kind) => {
      const skin = role.skinId || UserDataMgr.heroData.getHeroSkinId(role.hero_id, true)
      const gender = role.heroData?.Gender ?? 0
      if (kind === 'combo') this.playljkc(skin, gender)
      else this.playHTMD(skin, gender)
    })
  }

  playHTMD(skinId: number, gender: number): void {
    this.playSpecifyAnimate(skinId, 'battle/htmd/htmdP')
    AudioMgr.inst.playDub(`htmd_${gender}`, null, true)
  }

  playljkc(skinId: number, gender: number): void {
    this.playSpecifyAnimate(skinId, 'battle/ljkc/ljkcP')
    AudioMgr.inst.playDub(`ljkc_${gender}`, null, true)
  }

  /** The hero himself comes in from the edge, carried by a bone of the animation. */
  private playSpecifyAnimate(skinId: number, path: string): void {
    const frame = this.lasting(this.layer, path, { at: { x: (this.layer?.width ?? 0) / 2, y: 200 } })
    const down = frame?.node.find('down')?.get(Skeleton)
    if (!frame || !down) return
    const picture = createRuntimeImg()
    if (picture) {
      picture.scale = heroScale
      picture.need(RuntimeImg).loadTransparentSkinById(skinId)
      tweenFadeInOut(picture, 0, 1.5, null, 0, 0.4)
      down.attach('root/js', picture)
    }
    down.play('animation', { done: () => frame.node.destroy() })
  }

  playSkinSpell(skinId: number, spellId: number): void {
    this.once(this.layer, `skin/${skinId}_spell_${spellId}`)
  }

  // Marks and small effects

  /** Burns for the side on which he takes revenge, until it is removed. */
  playRevengeFigure(figure: number, parent: Node, roleId: number): void {
    this.removeRevengeFigure(roleId)
    const name = `revengeeffect_${figure}`
    const mark = this.lasting(parent, `${this.path_revenge}${name}/${name}`, { at: { x: 0, y: 16 } })
    if (mark) this.revengeMarks.set(roleId, mark.node)
  }

  removeRevengeFigure(roleId: number): void {
    this.revengeMarks.get(roleId)?.destroy()
    this.revengeMarks.delete(roleId)
  }

  playFigureChanged(node: Node): void {
    this.once(node, this.path_changeFigure)
  }

  playSpiritSpell(node: Node): void {
    this.once(node, this.path_spiritSpell)
  }

  /** A stat rose or fell; quick changes replace each other. */
  playShuxing(node: Node, increased: boolean): void {
    node.destroyChildren()
    this.once(node, increased ? this.path_shuxing_add : this.path_shuxing_reduce)
  }

  playGameBorder(node: Node, path: string): void {
    const border = this.lasting(node, path, { index: 1 })
    if (border) border.node.scale = 0.75
  }

  /** `at` is in the fly layer's space. */
  playChatEmoji(stickerId: number | string, at: Point, done: Done = null): void {
    this.once(this.layer, `UI/dynamic_emoji/dynamic_emoji_${stickerId}`, { at, done, outlives: true })
  }
}
