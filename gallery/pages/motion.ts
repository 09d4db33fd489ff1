// Effects by family, each over a seat. A touch plays them again.

import { lightsInReserve } from '#assets/art/rigs/reserve'
import { Clips, type Node, node, Skeleton, sprite, tween } from '#engine'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { page } from '../page'

/**
 * The path picks the skeleton and the state picks its animation. Without the third entry the
 * effect plays once.
 */
type Sample = [path: string, state: string, loop?: boolean]

const heroes = [31, 10, 13, 16, 21, 24, 28, 33, 34, 36]

/**
 * The index wraps round the ten heroes, so seat 12 shows the same hero as seat 2, which is 13.
 */
function seat(i: number): Node {
  const tile = heroItem()
  tile.need(HeroItemComp).heroId = heroes[i % heroes.length]!
  return tile
}

const ground = () => node('ground', {}, lightsInReserve(), sprite('table', { picture: 'popup/battle_bg_0' }))

/**
 * Shared by all the pages here and exported for others. The new node joins its parent first and is
 * then given its skeleton; the place is optional and defaults to the parent's origin settings of
 * the engine.
 */
export function play(parent: Node, [path, state, loop]: Sample, place = {}): Node {
  const effect = node('effect', place)
  parent.addChild(effect)
  // A single play removes its own node when it is done. Spreading false adds no key, so a looping
  // effect gets no done callback and stays until its parent is cleared.
  effect.add(Skeleton, { path }).play(state, { loop: !!loop, ...(!loop && { done: () => effect.destroy() }) })
  return effect
}

/**
 * Each sample gets a spot holding the thing underneath and, after it, a layer for the effect.
 * Because the two are separate, a replay can empty the layer and leave the seat or card standing.
 * The scale applies to the layer alone.
 */
function family(name: string, samples: Sample[], on: 'seat' | 'card' | 'nothing' = 'seat', scale = 1) {
  return page(`motion/${name}`, () => {
    const columns = 5
    const places = samples.map((sample, i) => {
      const under = on === 'seat' ? seat(i) : on === 'card' ? sprite('card', { picture: 'card/1' }).node : null
      const layer = node('layer', { scale })
      // Five columns, 318 apart, are centred on x 0, and rows go down by 444 from y 222. Sample 7
      // falls in column 2 of row 1 and so sits at x 0, y -222.
      return {
        sample,
        layer,
        spot: node('spot', { x: ((i % columns) - 2) * 318, y: 222 - Math.floor(i / columns) * 444 }, under, layer),
      }
    })
    const root = node('root', { w: 1600, h: 900 }, ground(), ...places.map(({ spot }) => spot))
    const start = () => {
      for (const { sample, layer } of places) {
        // Looping effects never remove themselves, and a quick second touch can come while a
        // single play is still running. Without this, effects would pile up on the same seat.
        layer.destroyChildren()
        play(layer, sample)
      }
    }
    // Building the page leaves the layers empty; the effects start with this event.
    root.on('touch-end', start)
    root.on('touch-start', () => {})
    return root
  })
}

/**
 * The position in this list matters on the projectile page: it sets the row, the first two fly in
 * an arc, and those at 2, 3 and 4 have their head turned.
 */
const shots = [
  'magicball/magic_ball',
  'arcaneball/arcaneball',
  'fireball/fireball',
  'hand_streak/hand_streak',
  'blackfireball/blackfireball',
  'attackline/attackline',
]

/** One after the other over the whole table. */
function greatMoments(): Node {
  const layer = node('layer')
  const root = node('root', { w: 1600, h: 900 }, ground(), layer)
  const clock = root.add(Clips)
  root.on('touch-end', () => {
    // Timers left from an earlier touch would drop their scenes into the new run, so they are
    // stopped before the layer is emptied.
    clock.stopTimers()
    layer.destroyChildren()
    // The number beside a scene is the time until the next one starts, not a limit on its own
    // length. Scenes may therefore overlap if an effect runs longer than its number.
    const scenes: [seconds: number, start: () => void][] = [
      [
        2,
        () => {
          const frame = play(layer, ['battle/boss/boss', 'animation'])
          // The boss is a skeleton nested in the frame's skeleton. Its path is exchanged before
          // its animation is played, so that the state is looked for in the new skeleton.
          const boss = frame.find('node_boss')!.need(Skeleton)
          boss.path = 'battle/boss/100001'
          boss.play('animation')
        },
      ],
      [
        2.4,
        () => {
          // The outer skeleton is only given its path here. The animation is played on its child
          // called down, and when that ends the whole frame goes, not just the child.
          const frame = node('deed', { x: 800, y: 200 })
          layer.addChild(frame)
          frame.add(Skeleton, { path: 'battle/htmd/htmdP' })
          const down = frame.find('down')!.need(Skeleton)
          // The hero hangs on a node inside the skeleton and follows it. It is attached before
          // play so that it is there from the first frame.
          down.attach('root/js', sprite('hero', { picture: 'hero_transparent/31', w: 330, h: 440 }).node)
          down.play('animation', { done: () => frame.destroy() })
        },
      ],
      [3.1, () => play(layer, ['battle/card/card_51/card_51_dynamic', 'animation'])],
      [1.1, () => play(layer, ['battle/light/won', 'animation'])],
      [3, () => play(layer, ['battle/light/defeat', 'animation'])],
    ]
    // The starts add up from this small offset: 0.02, 2.02, 4.42, 7.52 and 8.62 seconds after the
    // touch.
    let time = 0.02
    for (const [seconds, start] of scenes) {
      clock.after(time, start)
      time += seconds
    }
  })
  return root
}

export default [
  page('motion/great moments', greatMoments),
  family('hits', [
    ['battle/card_hit/hit_wl', '1'],
    ['battle/card_hit/hit_wl', '2'],
    ['battle/card_hit/hit_wl', '3'],
    ['battle/card_hit/hit_mf', 'animation'],
    ['battle/card_hit/hit_mf', 'animation2'],
    ['battle/blood_add/blood_add', 'animation'],
    ['battle/blood_add2/blood_add2', 'animation'],
    ['battle/light/judge', 'animation'],
    ['battle/broken/broken', 'animation'],
    ['battle/animate/dying/dying', 'animation', true],
  ]),
  family('guards', [
    ['battle/shield_physical/shield_physical', 'born'],
    ['battle/shield_total/shield_total', 'hit'],
    ['battle/shield_physical/shield_physical', 'die'],
    ['battle/shield_total/shield_total', 'idle', true],
    ['battle/buff/fengjin', 'enter'],
    ['battle/buff/fengjin', 'idle', true],
    ['battle/buff/fengjin', 'exit'],
    ['battle/buff/wfjg', 'enter'],
    ['battle/buff/lhzs', 'enter'],
    ['battle/sxtx/mainstat_trgger_0', 'animation'],
  ]),
  family('marks', [
    ['battle/xzmb/xzmb', 'enable', true],
    ['battle/xzmb/xzmb', 'selected', true],
    ['battle/jgmb/jgmb', 'enable', true],
    ['battle/jgmb/jgmb', 'selected', true],
    ['battle/seat/acting', 'active_0', true],
    ['battle/hero_born/hero_born', 'animation'],
    ['battle/skill_common/skill_common', 'animation'],
    ['battle/skill_common/skill_common', 'animation2'],
    ['battle/skill_common/skill_common', 'animation3'],
    ['battle/skill_common/skill_common', 'animation4'],
  ]),
  family('cards', [
    ['battle/card/card_14/card_14_2', 'effected'],
    ['battle/card/card_37/card_37', 'animation'],
    ['battle/card/card_46/card_46', 'animation'],
    ['battle/card/card_49/card_49', 'animation'],
    ['battle/card/card_45/card_45', 'animation'],
    ['battle/card/card_167/card_167_effected', 'effected'],
    ['battle/card/card_15/card_15_equiped', 'equiped', true],
    ['battle/card/card_40/card_40', 'animation', true],
    ['battle/card/card_35/card_35_equiped', 'equiped'],
    ['battle/card/card_44/card_44', 'target'],
  ]),
  family(
    'small',
    [
      ['battle/combo/xhgx', 'animation', true],
      ['battle/combo/xhgx', 'animation2', true],
      ['battle/combo/xhgx', 'animation3', true],
      ['battle/jnzt/jnzt_zd', 'enable', true],
      ['battle/jnzt/jnzt_xd', 'selected', true],
      ['battle/zbzt/zbzt', 'selected', true],
      ['battle/shuxing_add/shuxing_add', 'animation'],
      ['battle/shuxing_reduce/shuxing_reduce', 'animation'],
      ['UI/huiheguangxiao/huihe/huihe', '3jieduan', true],
      ['battle/revenge/revengeeffect_4/revengeeffect_4', 'animation', true],
    ],
    'nothing',
  ),
  page('motion/projectiles', () => {
    const layer = node('layer')
    const root = node(
      'root',
      { w: 1600, h: 900 },
      ground(),
      ...shots.map((_, i) => node('target', { x: 560, y: 372 - i * 150, scale: 0.45 }, seat(i))),
      layer,
    )
    root.on('touch-end', () => {
      // Flights and impacts share this layer, so one call clears whatever an earlier touch left,
      // while the targets stay.
      layer.destroyChildren()
      shots.forEach((name, i) => {
        const path = `battle/${name}`
        // Both ends have the same height as the target in that row, from y 372 for the first shot
        // down to -378 for the sixth.
        const [from, to] = [
          { x: -560, y: 372 - i * 150 },
          { x: 560, y: 372 - i * 150 },
        ]
        const flying = node('flying', from)
        layer.addChild(flying)
        const skeleton = flying.add(Skeleton, { path })
        const isLine = name.startsWith('attackline')
        const head = flying.find('head')
        if (head && [2, 3, 4].includes(i)) head.angle = -90
        skeleton.play('animation', { loop: !isLine })
        // The sine below is 0 at both ends and 1 halfway, so the first two shots rise 60 above
        // their line at the middle and still arrive exactly at the target.
        const bend = i < 2 ? 60 : 0
        tween(flying)
          .run(
            isLine ? 0.4 : 0.5,
            share => {
              // Share runs from 0 to 1. At 0.5 the shot is at x 0, halfway between -560 and 560.
              flying.x = from.x + (to.x - from.x) * share
              flying.y = from.y + bend * Math.sin(share * Math.PI)
            },
            isLine ? 'linear' : 'smooth',
          )
          .wait(isLine ? 0.4 : 0)
          .call(() => {
            // A ball is replaced at the target by the impact state of the same skeleton. The line
            // has no impact: it stays for another 0.4 seconds after its flight and then just
            // disappears.
            flying.destroy()
            if (!isLine) play(layer, [path, 'impact'], to)
          })
          .start()
      })
    })
    return root
  }),
]
