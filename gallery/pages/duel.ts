// A turn, played by a script: draw, lift, fly, land, hit, heal, combo, defeat. A touch plays it again.
import { strikes } from '#assets/art/rigs/gestures'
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

const frame = 1 / 60
const pile = { x: -535, y: 62 }
const centre = 24

/** Template, suit and number. */
type Face = [number, number, number]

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

function build(): Node {
  const table = node('table')
  const root = node(
    'root',
    { w: 1600, h: 900 },
    lightsInReserve(),
    sprite('ground', { picture: 'popup/battle_bg_0' }),
    table,
  )
  const clock = root.add(Clips)

  const start = () => {
    clock.stopTimers()
    table.destroyChildren()
    const below = node('below')
    const cards = node('cards')
    const fly = node('fly')
    const enemy = seat(13, { x: 0, y: 300 }, 1)
    const own = seat(31, { x: -685, y: -300 }, -1)
    table.addChild(sprite('pile', { ...pile, picture: 'card_0_1', scale: 0.85 }).node)
    for (const part of [enemy.node, own.node, below, cards, fly]) table.addChild(part)

    const at = (seconds: number, fn: () => void) => clock.after(Math.max(frame, seconds), fn)
    const play = (
      parent: Node,
      path: string,
      state = 'animation',
      place: Partial<Point & { scale: number }> = {},
      loop = false,
    ) => {
      const effect = node('effect', place)
      parent.addChild(effect)
      effect.add(Skeleton, { path }).play(state, { loop, ...(!loop && { done: () => effect.destroy() }) })
      return effect
    }

    const faces: Face[] = [
      [78, 3, 2],
      [79, 3, 9],
      [78, 1, 13],
      [12, 1, 10],
      [78, 4, 5],
    ]
    const slotX = (i: number) => -400 + i * 122
    const hand = faces.map((face, i) => card(face, { x: slotX(i), y: -335 }))
    for (const one of hand) cards.addChild(one.node)
    const closeUp = () =>
      hand.forEach(({ node: one }, i) =>
        tween(one)
          .to(10 * frame, { x: slotX(i) }, 'sineOut')
          .start(),
      )
    const row: CardComp[] = []

    const draw = (face: Face) => {
      const one = card(face, pile)
      cards.addChild(one.node)
      one.turnUp()
      tween(one.node)
        .to(0.26, { x: slotX(hand.push(one) - 1), y: -335 }, 'smooth')
        .start()
    }

    const use = (from: number, slot: number) => {
      const one = hand.splice(from, 1)[0]!
      closeUp()
      const x = -140 + slot * 140
      cards.addChild(one.node)
      one.play('fly')
      tween(one.node)
        .to(10 * frame, { x, y: centre, scale: 0.85 })
        .call(() => {
          one.play('land')
          play(below, 'battle/light/land', 'animation', { x, y: centre })
          for (const other of row) other.play('nudge')
          row.push(one)
        })
        .start()
    }

    let hp = 24
    const hurt = (amount: number, path: string, state = 'animation', stack: Node[] = []) => {
      const heavy = amount > 5
      play(fly, path, state, { x: 0, y: 300, scale: heavy ? 1.15 : 1 })
      hp -= amount
      enemy.hp = hp
      enemy.play(heavy ? 'heavy' : 'hit')
      tweenShake(enemy.node, 6, 0.02, 1)
      if (heavy) tweenShake(table, 3, 0.02, 1)
      stack.forEach(
        (older, i) =>
          older.alive &&
          tween(older)
            .to(0.1, { y: 210 + 50 * (stack.length - i) })
            .start(),
      )
      const number = node('number', { x: 0, y: 210 })
      fly.addChild(number)
      const skeleton = number.add(Skeleton, { path: 'battle/animate/hit_num/hit_number' })
      const digits = number.find('numLabel')!.add(NumLabel)
      digits.setOriginData('battle/ui/hurt_1_{1}', 46)
      digits.init(46, -22)
      digits.num = -amount
      skeleton.play(heavy ? 'big' : 'animation', { done: () => number.destroy() })
      stack.push(number)
    }

    const banner = (text: string, path: string, size: number, y = 40) => {
      const light = play(fly, path, 'animation', { x: 0, y })
      const words = label('words', {
        text,
        font: 'serif',
        bold: true,
        size,
        gradient: [0xfff7dc, 0xffd88c, 0xe0a44c],
        outline: 4,
        outlineColor: 0x140a1c,
      }).node
      const fade = words.add(Opacity, { value: 0 })
      light.addChild(words)
      words.x = -300
      tween(words)
        .to(0.15, { x: 0 }, 'sineOut', share => (fade.value = 255 * share))
        .wait(0.75)
        .to(0.15, { x: 300 }, 'sineIn', share => (fade.value = 255 * (1 - share)))
        .start()
    }

    // The turn begins
    banner('你的回合', 'battle/light/phase', 40)
    own.isActioning = true
    at(0.5, () => draw([78, 4, 1]))
    at(0.59, () => draw([78, 1, 7]))

    // One card attacks
    at(1.2, () => {
      hand[2]!.play('lift')
      tween(hand[2]!.node).to(0.1, { y: -305 }, 'sineOut').start()
    })
    at(1.3, () => {
      Object.assign(enemy, { isGuide: true, activate: true, selected: true })
      enemy.updateActiveAndSelect(true)
    })
    at(1.75, () => use(2, 0))
    at(2.1, () => own.play('strike'))
    at(2.1 + strikes, () => {
      enemy.selected = false
      enemy.clearActiveSpine()
      const ball = play(fly, 'battle/fireball/fireball', 'animation', { x: -140, y: centre }, true)
      ball.find('head')!.angle = (Math.atan2(300 - centre, 140) * 180) / Math.PI - 90
      tween(ball)
        .to(0.5, { x: 0, y: 300 }, 'smooth')
        .call(() => {
          ball.destroy()
          hurt(6, 'battle/card_hit/hit_wl', '2')
        })
        .start()
    })

    // Healing
    at(3.5, () => {
      const heal = play(fly, 'battle/blood_add/blood_add', 'animation', { x: -685, y: -300 })
      heal.find('+')!.need(Label).text = '+3'
      own.play('heal')
    })

    // Three more in a row, each faster than the one before
    const stack: Node[] = []
    ;[4.3, 4.68, 5.02].forEach((time, i) => {
      at(time, () => use(3, i + 1))
      at(time + 0.22, () => hurt([2, 3, 5][i]!, 'battle/card_hit/hit_wl', ['3', '1', '2'][i], stack))
    })
    at(4.5, () => {
      const flames = play(fly, 'battle/combo/xhgx', 'animation2', { x: 590, y: 96, scale: 1.5 }, true)
      const count = label('count', {
        text: '连击 3',
        font: 'serif',
        bold: true,
        size: 44,
        gradient: [0xfff7dc, 0xffd88c, 0xe0a44c],
        outline: 4,
        outlineColor: 0x140a1c,
      }).node
      flames.addChild(count)
      at(1.6, () => flames.destroy())
    })

    // Judgement and defeat
    at(5.9, () => {
      hurt(8, 'battle/light/judge')
    })
    at(6.5, () => {
      enemy.isDead = true
    })
    at(7.5, () => {
      play(fly, 'battle/light/fallen', 'animation', { x: 0, y: 300 })
    })
    at(8.2, () => {
      play(fly, 'battle/light/victory', 'animation', { x: 0, y: 40 })
      const words = label('words', {
        text: '胜利',
        font: 'brush',
        size: 190,
        gradient: [0xfff7dc, 0xffd88c, 0xe0a44c],
        outline: 7,
        outlineColor: 0x2a1408,
        y: 20,
        scale: 0,
      }).node
      fly.addChild(words)
      tween(words)
        .wait(0.06)
        .run(0.1, share => (words.scale = 2.4 - 1.46 * share), 'sineIn')
        .to(0.12, { scale: 1.05 })
        .to(0.2, { scale: 1 })
        .start()
    })
  }
  root.on('touch-end', start)
  start()
  return root
}

export default [page('motion/a turn', build)]
