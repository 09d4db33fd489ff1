// Heroes, their skins, heads and bosses.
import { family } from '#engine'
import { alpha, disc, down, inside, mix, type Pen, plate } from '../core/brush'
import { glyph } from '../core/glyph'
import { forces } from '../core/palette'
import { random, seedOf } from '../core/random'
import { emblemOf } from '../things/emblems'
import { type Thing, thing } from '../world'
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

/** Below it a skin is the hero's own look and has his id. */
const firstSkin = 1_000_000

/** A skin keeps the god's head; number and chest change. */
function skinPortrait(skinId: number): Portrait {
  const skin = thing('skin', skinId)
  const made = portrait(skin, skinId)
  if (skinId < firstSkin) return made
  return { ...made, seed: made.seed + (skinId % 97) + 1, style: { ...made.style, chest: skinId % 6 } }
}

function paintSky(g: Pen, w: number, h: number, { hero, seed }: Portrait): void {
  const force = forces[hero.force]
  const next = random(seed)
  const tint = ['', force.main, '#3A2A78', '#0E3A6A', '#6A2450'][Math.floor(next() * 5)]!
  const dark = tint ? mix(force.dark, tint, 0.3) : force.dark
  g.fillStyle = down(g, 0, h, [mix(dark, force.main, 0.25), dark, force.deep])
  g.fillRect(0, 0, w, h)
  for (let i = 0; i < 14; i++) {
    g.fillStyle = alpha('#FFF3CF', 0.2 + next() * 0.5)
    g.fillRect(next() * w, next() * h * 0.7, 1.6, 1.6)
  }
}

/** Tiles have the shape of their frames. */
function paintTile(g: Pen, w: number, h: number, made: Portrait): void {
  inside(g, plate(4, 4, w - 8, h - 8, 7 + w * 0.026), () => paintFilled(g, w, h, made))
}

function paintFilled(g: Pen, w: number, h: number, made: Portrait): void {
  const { hero, seed, style } = made
  const head = headOf(hero.force, seed, style)
  const scale = (Math.max(0.68, Math.min(0.86, 103 / head.top)) * w) / 191
  const y = h * 0.425
  paintSky(g, w, h, made)
  paintHalo(g, w / 2, y - 12 * scale, 84 * scale, forces[hero.force], seed)
  paintFigure(g, w / 2, y, scale, hero.force, seed, style)
}

/** Alone on clear ground, cut at the belt. */
function paintAlone(g: Pen, w: number, h: number, { hero, seed, style }: Portrait): void {
  const scale = Math.min(w / 300, h / 400)
  paintFigure(g, w / 2, 150 * scale, scale, hero.force, seed, style)
}

function paintHead(g: Pen, w: number, made: Portrait): void {
  const { hero, seed, style } = made
  inside(g, disc(w / 2, w / 2, w / 2), () => {
    paintSky(g, w, w, made)
    paintHalo(g, w / 2, w * 0.5, w * 0.42, forces[hero.force], seed)
    paintFigure(g, w / 2, w * 0.56, w / 132, hero.force, seed, style)
  })
}

/** Nobody knows yet who it is. */
function paintHidden(g: Pen, w: number, h: number): void {
  const k = w / 191
  inside(g, plate(3 * k, 3 * k, w - 6 * k, h - 6 * k, 12 * k), () => {
    g.fillStyle = down(g, 0, h, ['#2A3A86', '#141E56', '#070B1C'])
    g.fillRect(0, 0, w, h)
    paintHalo(g, w / 2, h * 0.42, 70 * k, forces.neutral, 5)
    glyph(g, 'hood', w / 2, h * 0.47, 150 * k, { fill: ['#5A6AB8', '#1B2660'], under: '#070B1C', underWidth: 20 })
  })
}

type Look = 'tile' | 'alone' | 'head'
const looks: Record<Look, (g: Pen, w: number, h: number, made: Portrait) => void> = {
  tile: paintTile,
  alone: paintAlone,
  head: (g, w, _h, made) => paintHead(g, w, made),
}

const sizes: Record<string, [w: number, h: number, look: Look]> = {
  hero: [191, 266, 'tile'],
  hero_skin: [162, 260, 'tile'],
  hero_big: [420, 560, 'tile'],
  hero_fullscreen: [900, 900, 'alone'],
  hero_transparent: [600, 800, 'alone'],
  hero_head: [110, 110, 'head'],
}
family(/^(hero|hero_skin|hero_big|hero_fullscreen|hero_transparent|hero_head)\/(\d+)$/, match => {
  const [w, h, look] = sizes[match[1]!]!
  const id = Number(match[2])
  return { w, h, paint: g => (id ? looks[look](g, w, h, skinPortrait(id)) : paintHidden(g, w, h)) }
})

/** The face alone, on a small tile. */
family(/^hero_face\/(\d+)$/, match => ({
  w: 90,
  h: 90,
  paint: (g, w) => {
    const [tileW, tileH, scale] = [191, 266, w / 122]
    inside(g, plate(3, 3, w - 6, w - 6, 9), () => {
      g.translate(w / 2 - (tileW / 2) * scale, w * 0.56 - tileH * 0.425 * scale)
      g.scale(scale, scale)
      paintFilled(g, tileW, tileH, skinPortrait(Number(match[1])))
    })
  },
}))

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
