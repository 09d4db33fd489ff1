// A turn, played by a script: draw, lift, fly, land, hit, heal, combo, defeat. A touch plays it again.
import { strikeSeconds } from '#assets/art/rigs/gestures'
import { lightsInReserve } from '#assets/art/rigs/reserve'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seat as newSeat } from '#battle/seats/seat.pieces'
import { Card } from '#battle/state/cards/Card'
import { CardComp } from '#battle/table/card/CardComp'
import newCard from '#battle/table/card/card.layout'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Clips, Label, label, type Node, node, Opacity, type Point, Skeleton, sprite, tween } from '#engine'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { tweenShake } from '#ui/motion/tweens'
import { page } from '../page'

/**
 * The shortest delay that `at` accepts, and the unit for the flight of a card: ten frames are
 * about 0.17 seconds.
 */
const frame = 1 / 60
/**
 * Where the pile lies and where a drawn card sets out.
 */
const pile = { x: -535, y: 62 }
/**
 * The height of the row of played cards, from which the fireball starts too.
 */
const centre = 24

/** Template, suit and number. */
type Face = readonly [number, number, number]
type Place = Partial<Point & { scale: number }>

/**
 * The suit and number are written over those of the fresh card before `init` sees it. Every card
 * gets 0 as its first argument, so the script tells cards apart by their place in `hand` or `row`.
 */
function card([template, suit, num]: Face, place: Point): CardComp {
  const view = newCard().need(CardComp)
  view.fixedScale = true
  view.init(Object.assign(Card.create(0, template), { suit, num }))
  Object.assign(view.node, place)
  return view
}

function seat(heroId: number, place: Point, side: 1 | -1): HeroCardComp {
  const view = newSeat('seat', { ...place, side }).need(HeroCardComp)
  view.init(HeroDataMgr.createHeroItem(heroId), heroId)
  view.initAttribute(6, 8, 5)
  return view
}

/**
 * The order matters, because the script plays cards by their index in the hand.
 */
const faces: readonly Face[] = [
  [78, 3, 2],
  [79, 3, 9],
  [78, 1, 13],
  [12, 1, 10],
  [78, 4, 5],
]
/**
 * Where the card at index `i` of the hand lies: index 0 at x -400 and index 6, the last after both
 * draws, at 332.
 */
const slot = (i: number): Point => ({ x: -400 + i * 122, y: -335 })
const enemyPlace = { x: 0, y: 300 }
const ownPlace = { x: -685, y: -300 }
const gold = { gradient: [0xfff7dc, 0xffd88c, 0xe0a44c], outlineColor: 0x140a1c }

/** The table of one turn, what can happen on it, and the script that says when it does. */
class Turn {
  private readonly enemy = seat(13, enemyPlace, 1)
  private readonly own = seat(31, ownPlace, -1)
  private readonly below = node('below')
  private readonly cards = node('cards')
  private readonly fly = node('fly')
  private readonly hand = faces.map((face, i) => card(face, slot(i)))
  private readonly row: CardComp[] = []
  /**
   * Chosen to fit the script: 24 less the blows of 6, 2, 3 and 5 leaves 8, which the judgement
   * takes to 0.
   */
  private hp = 24

  constructor(
    private readonly table: Node,
    private readonly clock: Clips,
  ) {
    table.addChild(sprite('pile', { ...pile, picture: 'card_0_1', scale: 0.85 }).node)
    // The order is that of the layers: landing lights go into `below`, then come the cards, then
    // what flies over them.
    for (const part of [this.enemy.node, this.own.node, this.below, this.cards, this.fly]) table.addChild(part)
    for (const one of this.hand) this.cards.addChild(one.node)
  }

  /**
   * Sets the whole turn going at once. Apart from the banner and the acting mark in `begin`, these
   * calls only book later steps, so the times decide what happens when, not the order here.
   */
  run(): void {
    this.begin()
    this.attack()
    this.heal()
    this.goOn()
    this.end()
  }

  /**
   * Counts from the moment of the call, so a step booked inside another counts from that one.
   * Everything goes through `clock`, which lets a restart cancel whatever is still waiting.
   */
  private at(seconds: number, run: () => void): void {
    this.clock.after(Math.max(frame, seconds), run)
  }

  // What can happen

  private play(parent: Node, path: string, state = 'animation', place: Place = {}, loop = false): Node {
    // An effect played once destroys its own node when done. A looped one never ends by itself, so
    // its caller keeps the returned node and destroys it.
    const effect = node('effect', place)
    parent.addChild(effect)
    effect.add(Skeleton, { path }).play(state, { loop, ...(!loop && { done: () => effect.destroy() }) })
    return effect
  }

  private draw(face: Face): void {
    const one = card(face, pile)
    this.cards.addChild(one.node)
    one.turnUp()
    // `push` returns the new length, so one less is the card's own index: the sixth card gets
    // index 5 and flies to x 210. It counts as part of the hand before it arrives.
    tween(one.node)
      .to(0.26, slot(this.hand.push(one) - 1), 'smooth')
      .start()
  }

  /**
   * Takes the card at index `from` out of the hand and flies it to `place` in the row: place 0 is
   * at x -140, place 3 at 280. The others close the gap by moving in x alone.
   */
  private use(from: number, place: number): void {
    const { hand, row } = this
    const one = hand.splice(from, 1)[0]!
    for (const [i, other] of hand.entries()) {
      tween(other.node)
        .to(10 * frame, { x: slot(i).x }, 'sineOut')
        .start()
    }
    const x = -140 + place * 140
    this.cards.addChild(one.node)
    one.play('fly')
    tween(one.node)
      .to(10 * frame, { x, y: centre, scale: 0.85 })
      .call(() => {
        one.play('land')
        this.play(this.below, 'battle/light/land', 'animation', { x, y: centre })
        // The cards already lying there are nudged before the new one joins the row, so it does
        // not nudge itself.
        for (const other of row) other.play('nudge')
        row.push(one)
      })
      .start()
  }

  /** `older` are the numbers of the blows before, which make room. */
  private hurt(amount: number, path: string, state = 'animation', older: Node[] = []): void {
    const { enemy, fly, table } = this
    // Of the script's blows, 6 and 8 are heavy and also shake the table; 2, 3 and 5 are light.
    const heavy = amount > 5
    this.play(fly, path, state, { ...enemyPlace, scale: heavy ? 1.15 : 1 })
    this.hp -= amount
    enemy.hp = this.hp
    enemy.play(heavy ? 'heavy' : 'hit')
    tweenShake(enemy.node, 6, 0.02, 1)
    if (heavy) tweenShake(table, 3, 0.02, 1)
    // The oldest number climbs highest. With two before, the first goes to y 310 and the second to
    // 260, which leaves 210 for the new one. A number that has finished its animation is already
    // destroyed and is passed over.
    for (const [i, last] of older.entries()) {
      if (last.alive)
        tween(last)
          .to(0.1, { y: 210 + 50 * (older.length - i) })
          .start()
    }
    older.push(this.showNumber(-amount, heavy))
  }

  private showNumber(change: number, heavy: boolean): Node {
    const number = node('number', { x: 0, y: 210 })
    this.fly.addChild(number)
    const skeleton = number.add(Skeleton, { path: 'battle/animate/hit_num/hit_number' })
    // The node made above has no children of its own; `numLabel` comes with the skeleton, which
    // must therefore be added first.
    const digits = number.find('numLabel')!.add(NumLabel)
    digits.setOriginData('battle/ui/hurt_1_{1}', 46)
    digits.init(46, -22)
    digits.num = change
    skeleton.play(heavy ? 'big' : 'animation', { done: () => number.destroy() })
    return number
  }

  private showBanner(text: string, path: string): void {
    const light = this.play(this.fly, path, 'animation', { x: 0, y: 40 })
    // The words hang on the light and go when it is destroyed. They slide in, wait and slide out
    // in 1.05 seconds, while `fade` runs from 0 to 255 and back.
    const words = label('words', { text, font: 'serif', bold: true, size: 40, outline: 4, ...gold }).node
    const fade = words.add(Opacity, { value: 0 })
    light.addChild(words)
    words.x = -300
    tween(words)
      .to(0.15, { x: 0 }, 'sineOut', share => (fade.value = 255 * share))
      .wait(0.75)
      .to(0.15, { x: 300 }, 'sineIn', share => (fade.value = 255 * (1 - share)))
      .start()
  }

  // The script

  private begin(): void {
    this.showBanner('你的回合', 'battle/light/phase')
    this.own.isActioning = true
    this.at(0.5, () => this.draw([78, 4, 1]))
    this.at(0.59, () => this.draw([78, 1, 7]))
  }

  /** One card is lifted, aimed and played, and its fire flies to the enemy. */
  private attack(): void {
    const { enemy, hand, own } = this
    this.at(1.2, () => {
      // The index is read when the step runs. Both draws are over by then, but they only add at
      // the end, so 2 is still the third face.
      hand[2]!.play('lift')
      tween(hand[2]!.node).to(0.1, { y: -305 }, 'sineOut').start()
    })
    this.at(1.3, () => {
      Object.assign(enemy, { isGuide: true, activate: true, selected: true })
      enemy.updateActiveAndSelect(true)
    })
    this.at(1.75, () => this.use(2, 0))
    this.at(2.1, () => own.play('strike'))
    this.at(2.1 + strikeSeconds, () => {
      enemy.selected = false
      enemy.clearActiveSpine()
      const ball = this.play(this.fly, 'battle/fireball/fireball', 'animation', { x: -140, y: centre }, true)
      // `atan2` measures from the right, while the picture points upwards at angle 0, hence the
      // quarter turn taken off. From (-140, 24) to (0, 300) that gives about 63 - 90 = -27
      // degrees.
      ball.find('head')!.angle = (Math.atan2(enemyPlace.y - centre, 140) * 180) / Math.PI - 90
      tween(ball)
        .to(0.5, enemyPlace, 'smooth')
        .call(() => {
          ball.destroy()
          this.hurt(6, 'battle/card_hit/hit_wl', '2')
        })
        .start()
    })
  }

  private heal(): void {
    this.at(3.5, () => {
      const heal = this.play(this.fly, 'battle/blood_add/blood_add', 'animation', ownPlace)
      heal.find('+')!.need(Label).text = '+3'
      this.own.play('heal')
    })
  }

  /** Three more cards in a row, each faster than the one before. */
  private goOn(): void {
    // Shared by the three blows, so that each new number pushes up those before it.
    const numbers: Node[] = []
    for (const [i, time] of [4.3, 4.68, 5.02].entries()) {
      // Index 3 is a different card each time, as the hand closes up: first the last of the dealt
      // faces, then the two drawn ones. The blow follows 0.22 seconds later, just after the flight
      // of ten frames.
      this.at(time, () => this.use(3, i + 1))
      this.at(time + 0.22, () => this.hurt([2, 3, 5][i]!, 'battle/card_hit/hit_wl', ['3', '1', '2'][i], numbers))
    }
    this.at(4.5, () => {
      const flames = this.play(this.fly, 'battle/combo/xhgx', 'animation2', { x: 590, y: 96, scale: 1.5 }, true)
      flames.addChild(label('count', { text: '连击 3', font: 'serif', bold: true, size: 44, outline: 4, ...gold }).node)
      // Booked from within the step at 4.5, so the flames go out at 6.1.
      this.at(1.6, () => flames.destroy())
    })
  }

  /** Judgement, defeat and victory. */
  private end(): void {
    const { enemy, fly } = this
    this.at(5.9, () => this.hurt(8, 'battle/light/judge'))
    this.at(6.5, () => (enemy.isDead = true))
    this.at(7.5, () => this.play(fly, 'battle/light/fallen', 'animation', enemyPlace))
    this.at(8.2, () => {
      this.play(fly, 'battle/light/victory', 'animation', { x: 0, y: 40 })
      // `outlineColor` stands after `...gold` and so replaces the one in it.
      const look = { font: 'brush', size: 190, ...gold, outline: 7, outlineColor: 0x2a1408 } as const
      // Starts at scale 0 to stay unseen during the short wait, then drops from 2.4 to 0.94,
      // swells to 1.05 and settles at 1.
      const words = label('words', { text: '胜利', ...look, y: 20, scale: 0 }).node
      fly.addChild(words)
      tween(words)
        .wait(0.06)
        .run(0.1, share => (words.scale = 2.4 - 1.46 * share), 'sineIn')
        .to(0.12, { scale: 1.05 })
        .to(0.2, { scale: 1 })
        .start()
    })
  }
}

function build(): Node {
  const table = node('table')
  const ground = sprite('ground', { picture: 'popup/battle_bg_0' })
  const root = node('root', { w: 1600, h: 900 }, lightsInReserve(), ground, table)
  const clock = root.add(Clips)
  // The timers are stopped first, since steps still waiting would act on nodes that are about to
  // be destroyed. Only the table is emptied; the ground and the reserve of lights belong to `root`
  // and stay for the next turn.
  const start = () => {
    clock.stopTimers()
    table.destroyChildren()
    new Turn(table, clock).run()
  }
  root.on('touch-end', start)
  start()
  return root
}

export default [page('motion/a turn', build)]
