// Who a hero is, his head and how a picture of him is composed.

import { alpha, disc, down, inside, mix, type Pen } from '#assets/art/core/brush'
import { forces } from '#assets/art/core/palette'
import { random, seedOf } from '#assets/art/core/random'
import { emblemOf } from '#assets/art/things/emblems'
import { type Thing, thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { type FigureStyle, headOf, Pose, paintFigure } from './figure'
import { gods } from './gods'
import { paintHalo } from './halo'
import { others } from './others'
import { type Weapon, weaponHalves, weaponWholes } from './shapes'

const weapons = [...Object.keys(weaponHalves), ...Object.keys(weaponWholes)] as Weapon[]

export interface Portrait {
  hero: Thing
  seed: number
  style: FigureStyle
}

/** A well-known god looks like himself; a stranger gets arms and emblem from his id. */
export function portrait(hero: Thing, id: number): Portrait {
  const known = gods[hero.name] ?? others[hero.name]
  if (known) return { hero: { ...hero, force: known.force }, seed: seedOf(hero.name) % 9973, style: known }
  const next = random(id + 17)
  const armed = next() < 0.6
  const weapon = weapons[Math.floor(next() * weapons.length)]!
  return { hero, seed: id, style: { emblem: emblemOf(hero, id), ...(armed && { weapon }) } }
}

/** What surrounds a figure. */
export interface Scenery {
  sky(g: Pen, w: number, h: number): void
  sun(g: Pen, x: number, y: number, r: number): void
  /** Between the sun and the figure. */
  air?(g: Pen, w: number, h: number): void
  front?(g: Pen, w: number, h: number): void
}

/** The sky of a force, in a shade of his own. */
function ownScenery({ hero, seed }: Portrait): Scenery {
  const force = forces[hero.force]
  return {
    sky(g, w, h) {
      const next = random(seed)
      const tint = ['', force.main, '#3A2A78', '#0E3A6A', '#6A2450'][Math.floor(next() * 5)]!
      const dark = tint ? mix(force.dark, tint, 0.3) : force.dark
      g.fillStyle = down(g, 0, h, [mix(dark, force.main, 0.25), dark, force.deep])
      g.fillRect(0, 0, w, h)
      for (let i = 0; i < 14; i++) {
        g.fillStyle = alpha('#FFF3CF', 0.2 + next() * 0.5)
        g.fillRect(next() * w, next() * h * 0.7, 1.6, 1.6)
      }
    },
    sun: (g, x, y, r) => paintHalo(g, x, y, r, force, seed),
  }
}

export function paintFilled(g: Pen, w: number, h: number, made: Portrait, scenery = ownScenery(made)): void {
  const { hero, seed, style } = made
  const head = headOf(hero.force, seed, style)
  const scale = (Math.max(0.68, Math.min(0.86, 103 / head.top)) * w) / 191
  const y = h * 0.425
  scenery.sky(g, w, h)
  scenery.sun(g, w / 2, y - 12 * scale, 84 * scale)
  scenery.air?.(g, w, h)
  paintFigure(g, w / 2, y, scale, hero.force, seed, style)
  scenery.front?.(g, w, h)
}

/** Alone on clear ground, cut at the belt. */
export function paintAlone(g: Pen, w: number, h: number, { hero, seed, style }: Portrait): void {
  const scale = Math.min(w / 300, h / 400)
  paintFigure(g, w / 2, 150 * scale, scale, hero.force, seed, style)
}

export function paintHead(g: Pen, w: number, made: Portrait, scenery = ownScenery(made)): void {
  const { hero, seed, style } = made
  inside(g, disc(w / 2, w / 2, w / 2), () => {
    scenery.sky(g, w, w)
    scenery.sun(g, w / 2, w * 0.5, w * 0.42)
    paintFigure(g, w / 2, w * 0.56, w / 132, hero.force, seed, style)
  })
}

/** From 100000 on an avatar is the ring round a head. */
family(/^(?:avatar|boss\/head)\/(?!1\d{5})(\d+)$/, match => ({
  w: 110,
  h: 110,
  paint: (g, w) => paintHead(g, w, portrait(thing('hero', Number(match[1])), Number(match[1]))),
}))

/** A god by name, for scenes that show a certain one; without arms he leaves his neighbours more room. */
const stances: Record<string, Partial<FigureStyle>> = { unarmed: { weapon: undefined }, turned: { pose: Pose.turned } }
family(/^god\/(?:(unarmed|turned)\/)?(.+)$/, match => ({
  w: 600,
  h: 800,
  paint: (g, w, h) => {
    const name = match[2]!
    const known: Thing = { name, quality: 5, force: gods[name]?.force ?? 'neutral', text: '' }
    const { style, ...made } = portrait(known, seedOf(name))
    paintAlone(g, w, h, { ...made, style: { ...style, ...stances[match[1] ?? ''] } })
  },
}))
