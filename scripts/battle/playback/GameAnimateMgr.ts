import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { type Done, finish } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { assets, Clips, Label, label, Node, Opacity, type Point, Skeleton, Sprite, tween, view } from '#engine'
import { gameconf } from '#schema/messages'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { addLabelOutLine } from '#ui/motion/geometry'
import { fadeIn, type Shake, tweenFadeInOut, tweenQuake, tweenShake } from '#ui/motion/tweens'
import { createRuntimeImg } from '#ui/prefabs/widgetFactories'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardEffects } from './CardEffects'

const { DamageType } = gameconf

const cutAnimations = 3
const heavyFrom = 6
/** From here on the table feels a blow, too. */
const feltFrom = 3
/** How large a blow looks: one sees what it was worth before the number is read. */
const sizeOf = (damage: number) => Math.min(1.4, 0.6 + 0.1 * damage)
const maxQuake = 16
/** As much larger as the number of a heavy blow is. */
const muchLife = 1.5
/** How far below the middle of its hero a new number stands, and how much room it needs. */
const numberDrop = 90
const numberStep = 50
/** It comes enlarged, with its cause below it. */
const numberRoom = 100

/** The number is enlarged, and its cause with it. */
const causeLook = { size: 15, bold: true, outline: 2, y: -36 }

const sounds: Partial<Record<gameconf.DamageType, string>> = {
  [DamageType.DTPhysical]: 'ui_attack',
  [DamageType.DTSpell]: 'ui_magicATK',
}

const bannerHeight = 50
const bannerGap = 20
/** Over the name and the numbers, so that the face stays in sight. */
const bannerY = -35
/** A hero who comes in fills the band behind him. */
const heroScale = 0.55

/**
 * Plays the effects of one battle on its fly layer and on the seat cards, each at once: their order is that of the
 * calls. Whatever is missing, an effect ends and reports its end once. Here is what happens to heroes; `CardEffects` has
 * the looks of cards and equipment, and `EffectPlayer` what flies to the targets.
 */
export class GameAnimateMgr extends CardEffects {
  private readonly path_physicalhit = 'battle/card_hit/hit_wl'
  private readonly path_magichit = 'battle/card_hit/hit_mf'
  private readonly path_judgement = 'battle/light/judge'
  private readonly path_parry = 'battle/light/parry'
  private readonly path_wound = 'battle/light/wound'
  private readonly path_hurtnum = 'battle/animate/hit_num/hit_number'
  private readonly path_blood_add = 'battle/blood_add/blood_add'
  private readonly path_blood_add2 = 'battle/blood_add2/blood_add2'
  private readonly path_spell = 'battle/skill_common/skill_common'
  private readonly path_buildcard = 'battle/buildcard_common/'
  private readonly path_born = 'battle/hero_born/hero_born'
  private readonly path_bossborn = 'battle/boss/boss'
  private readonly path_revenge = 'battle/revenge/'
  private readonly path_changeFigure = 'battle/revenge/shenfenzhuanhuan/shenfenzhuanhuan'
  private readonly path_spiritSpell = 'battle/herospirit_spell/herospirit_spell'
  private readonly path_shuxing_add = 'battle/shuxing_add/shuxing_add'
  private readonly path_shuxing_reduce = 'battle/shuxing_reduce/shuxing_reduce'

  /** The damage numbers that each seat still shows, oldest first. */
  private readonly hurtMap = new Map<number, Node[]>()
  private readonly hit_ly_countMap = new Map<Node, number>()
  private readonly magicHits = new Map<Node, Skeleton>()
  private readonly shakes = new Map<Node, Shake>()
  /** Lightning is on its way down to them, and needs no other light. */
  private readonly struck = new Set<Node>()
  /** The banners that each hero still shows, oldest first. */
  private readonly spellSpineMap = new Map<Node, Node[]>()
  /** Of those who take revenge, by role. */
  private readonly revengeMarks = new Map<number, Node>()

  override clear(): void {
    super.clear()
    this.hurtMap.clear()
    this.hit_ly_countMap.clear()
    this.magicHits.clear()
    this.shakes.clear()
    this.struck.clear()
    this.spellSpineMap.clear()
    this.revengeMarks.clear()
  }

  // Blows and healing

  /** `change` is negative, `cause` stands below the number. */
  playHurt(hero: Node, change: number, type: gameconf.DamageType, done: Done = null, cause = ''): void {
    if (!change || !this.isWatched || !hero.alive) return
    const damage = -change
    const heavy = damage >= heavyFrom
    const sound = sounds[type]
    if (sound) AudioMgr.inst.playUIEffect(heavy ? `${sound}_big` : sound)
    if (type === DamageType.DTPhysical) this.playphysicalHit(hero, sizeOf(damage))
    else if (type === DamageType.DTSpell && !this.struck.delete(hero)) this.playMgicHit(hero, sizeOf(damage))
    const seat = hero.get(HeroCardComp)
    this.shake(seat?.jolt ?? hero, node => tweenShake(node, 6, 0.02, 1))
    if (damage >= feltFrom) this.quake(damage * 1.6)
    const isOwnWound = heavy && seat && BattleMgr.isSelf(seat.roleId)
    if (isOwnWound && !GameCore.disableHeroAnimate) this.once(this.layer?.parent?.parent, this.path_wound)
    hero.get(Clips)?.play(heavy ? 'heavy' : 'hit')
    const number = this.showNumber(hero, change, sound ? type : DamageType.DTNone, heavy, done)
    if (number && cause) number.find('number')?.addChild(label('cause', { ...causeLook, text: cause }).node)
  }

  /** The next blow may come during the shake of the one before, which must not move the node away. */
  private shake(node: Node, start: (node: Node) => Shake): void {
    const last = this.shakes.get(node)
    if (last?._tween.running) {
      last._tween.stop()
      Object.assign(node, { x: last.posx, y: last.posy })
    }
    this.shakes.set(node, start(node))
  }

  /** Board, seats and hand; the land behind them stands still. */
  quake(far: number): void {
    const near = this.layer?.parent
    if (!near || !this.isWatched || GameCore.disableHeroAnimate) return
    const parts = near.parent?.children.filter(({ name }) => name === 'ground' || name === 'roleArea') ?? []
    for (const part of [near, ...parts]) this.shake(part, node => tweenQuake(node, Math.min(far, maxQuake)))
  }

  /** A judgement has fallen: heaven strikes, below the number that says how hard. */
  playLightning(hero: Node): void {
    this.struck.add(hero)
    this.once(this.layer, this.path_judgement, { at: this.placeOf(hero) })
    this.quake(10)
  }

  /** A blow that does no harm rings, and sparks fly back to where it came from. */
  playParry(hero: Node, attacker: Node | null): void {
    const at = this.placeOf(hero)
    const spray = this.once(this.layer, this.path_parry, { at })?.node.find('spray')
    if (!spray) return
    const from = attacker ? this.placeOf(attacker) : { x: 0, y: 0 }
    spray.angle = (Math.atan2(from.y - at.y, from.x - at.x) * 180) / Math.PI
    hero.get(Clips)?.play('parry')
    AudioMgr.inst.playUIEffect('ui_parry')
  }

  private showNumber(hero: Node, change: number, type: gameconf.DamageType, heavy: boolean, done: Done): Node | null {
    const { x, y: middle } = this.placeOf(hero)
    const y = Math.max(middle - numberDrop, numberRoom - view.height / 2)
    const number = this.once(this.layer, this.path_hurtnum, {
      animation: heavy ? 'big' : 'animation',
      at: { x, y },
      done: () => {
        const left = this.hurtMap.get(hero.id)?.filter(node => node !== number) ?? []
        if (left.length > 0) this.hurtMap.set(hero.id, left)
        else this.hurtMap.delete(hero.id)
        finish(done)
      },
    })?.node
    if (!number) return null
    const digits = number.find('numLabel')!.add(NumLabel)
    digits.setOriginData(`battle/ui/hurt_${type}_{1}`, 46, '', 'raw')
    digits.init(46, -22)
    digits.num = change
    const kind = number.find('hurttype')?.get(Sprite)
    if (kind) kind.picture = `battle/ui/hurt_type_${type}`
    const older = this.hurtMap.get(hero.id) ?? []
    older.forEach((node, place) => {
      if (node.alive)
        tween(node)
          .to(0.1, { y: y + numberStep * (place + 1) })
          .start()
    })
    this.hurtMap.set(hero.id, [...older, number])
    return number
  }

  /** Each blow on a hero cuts another way than the one before. */
  private playphysicalHit(hero: Node, scale: number): void {
    const count = (this.hit_ly_countMap.get(hero) ?? 0) + 1
    this.hit_ly_countMap.set(hero, count)
    const animation = String((count % cutAnimations) + 1)
    this.once(this.layer, this.path_physicalhit, { animation, at: this.placeOf(hero), scale })
  }

  private playMgicHit(hero: Node, scale: number): void {
    const over = () => this.magicHits.delete(hero)
    const running = this.magicHits.get(hero)
    if (running?.alive) {
      running.play('animation2', {
        done: () => {
          running.node.destroy()
          over()
        },
      })
      return
    }
    const hit = this.once(this.layer, this.path_magichit, { at: this.placeOf(hero), scale, done: over })
    if (hit) this.magicHits.set(hero, hit)
  }

  playHpAdd(hero: Node, amount: number, spellId = 0, done: Done = null): void {
    if (!hero.alive) return
    const path = spellId === SpellIds.LINGHUNJIQU ? this.path_blood_add2 : this.path_blood_add
    const healing = this.once(this.layer, path, { at: this.placeOf(hero), done })
    const words = healing?.node.find('+')?.get(Label)
    if (words) words.text = `+${amount}`
    if (words && amount >= heavyFrom) words.node.parent!.scale = muchLife
    hero.get(Clips)?.play('heal')
    AudioMgr.inst.playUIEffect('ui_heal')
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
      // It was celebrated when it happened.
      if (TableDataMgr.gameIsReconnect || !this.isWatched) return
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
      tweenFadeInOut(picture, 0, 1.5, null, null, 0, 0.4)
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
