import { alpha, around, disc, down, fill, mix, type Pen, pixelScale, stroke, withShadow } from '../core/brush'
import { glyph } from '../core/glyph'
import { type ForceName, forces } from '../core/palette'
import { type Random, random } from '../core/random'
import { paintBeast, paintFalcon, paintJackal } from './beasts'
import { paintFace } from './face'
import type { Head, Mood } from './Head'
import { paintBeard, paintBehindHead, paintHat } from './headgear'
import { china } from './heads/china'
import { egypt } from './heads/egypt'
import { greek } from './heads/greek'
import { norse } from './heads/norse'
import { paintArm, paintFist, paintOpenHand, paintWeapon } from './limbs'
import { hides, type Person, type Skin, skins } from './Person'
import type { Weapon } from './shapes'
import { Chest, paintCape, paintTorso, type Sides } from './torso'

export const heads: Record<ForceName, Head[]> = {
  greek,
  norse,
  china,
  egypt,
  // Nobody's gods borrow their heads, in blue skin.
  neutral: [norse[2]!, greek[1]!, china[1]!, norse[5]!, greek[7]!, egypt[7]!, norse[8]!],
}

export enum Pose {
  upright = 0,
  /** The weapon across the chest. */
  armed = 1,
  /** A raised hand with the emblem as a light. */
  blessing = 2,
  /** A shoulder turned to the viewer, the weapon in hand. */
  turned = 3,
}

/** What is fixed about a figure; everything else follows from its seed. */
export interface FigureStyle {
  head?: number
  emblem?: string
  weapon?: Weapon
  pose?: Pose
  chest?: Chest
  skin?: number
  slim?: boolean
  mood?: Mood
  /** Where the face looks, from -1 on the left to 1 on the right. */
  yaw?: number
  look?: Partial<Head>
}

export function headOf(force: ForceName, seed: number, { head }: FigureStyle): Head {
  const choice = heads[force]
  return choice[(head ?? Math.floor(random(seed + 7)() * choice.length)) % choice.length]!
}

const pick = <T>(next: Random, from: readonly T[]): T => from[Math.floor(next() * from.length)]!

function skinOf(head: Head, force: ForceName, next: Random, fixed?: number): Skin {
  const hide = head.beast && hides[head.beast]
  if (hide) return hide
  if (fixed !== undefined) return skins[fixed]!
  if (head.skin !== undefined) return skins[head.skin]!
  if (force === 'egypt') return skins[1 + Math.floor(next() * 3)]!
  if (force === 'neutral') return skins[4]!
  return skins[Math.floor(next() * (force === 'greek' ? 3 : 2))]!
}

function chestOf(head: Head, place: number, force: ForceName, slim: boolean, next: Random, seed: number): Chest {
  const lot = random(seed + 333)()
  if (slim) return Chest.collar
  if (force === 'egypt') return Chest.beads
  if (force === 'china' && next() < 0.5) return Chest.lapels
  if (force === 'norse' && place > 3 && lot < 0.75) return Chest.fur
  if (force === 'greek' && place > 4 && !head.female && lot < 0.8) return Chest.draped
  return Chest.plate
}

const width = 440
const height = 450
const middleX = 220
const middleY = 185

/** Paints a god with the middle of the head at x, y; at scale 1 the face is 62 wide. */
export function paintFigure(
  g: Pen,
  x: number,
  y: number,
  scale: number,
  forceName: ForceName,
  seed: number,
  style: FigureStyle = {},
): void {
  const force = forces[forceName]
  const next = random(seed + 7)
  const choice = heads[forceName]
  const place = (style.head ?? Math.floor(next() * choice.length)) % choice.length
  const head: Head = { ...choice[place]!, ...style.look }
  const slim = style.slim ?? head.slim ?? false
  const skin = skinOf(head, forceName, next, style.skin)
  const cloth = mix(force.cloth, pick(next, [force.main, force.dark, '#3A3F92', '#7A2E6A']), 0.35)

  const lots = random(seed + 91)
  const turn = pick(lots, [-1, -0.7, 0.7, 1])
  const yaw = style.yaw ?? turn
  const poses = style.weapon
    ? [Pose.upright, Pose.armed, Pose.turned]
    : style.emblem
      ? [Pose.upright, Pose.blessing, Pose.turned]
      : [Pose.upright, Pose.turned]
  const pose = style.pose ?? pick(lots, poses)
  const tilt = head.mask || head.beast ? yaw * 0.02 : yaw * (0.035 + lots() * 0.03)
  const moods: Mood[] = head.female ? ['calm', 'smile', 'calm', 'smirk'] : ['calm', 'stern', 'smile', 'stern']
  const person: Person = {
    head,
    force,
    forceName,
    skin,
    cloth,
    yaw,
    hair: head.hair ?? mix(cloth, '#20182A', 0.3),
    mood: style.mood ?? head.mood ?? pick(lots, moods),
  }
  const chest = style.chest ?? chestOf(head, place, forceName, slim, next, seed)

  const pixels = pixelScale(g) * scale
  const layer = (draw: (part: Pen) => void) => {
    const canvas = new OffscreenCanvas(Math.ceil(width * pixels), Math.ceil(height * pixels))
    const part = canvas.getContext('2d', { willReadFrequently: true }) as unknown as Pen
    draw(part)
    return canvas
  }
  const figure = layer(part => {
    part.scale(pixels, pixels)
    part.translate(middleX, middleY)
    part.lineJoin = 'round'
    paintPerson(part, person, { pose, chest, slim, tilt, style })
  })
  // The figure in the light of its force, less itself a little lower: what is left is its lit rim.
  const rim = layer(part => {
    part.drawImage(figure, 0, 0)
    part.globalCompositeOperation = 'source-in'
    part.fillStyle = force.light
    part.fillRect(0, 0, figure.width, figure.height)
    part.globalCompositeOperation = 'destination-out'
    for (const side of [-1.2, 1.2]) part.drawImage(figure, side * pixels, 3.2 * pixels)
  })
  const whole = figure.getContext('2d')!
  whole.resetTransform()
  whole.globalCompositeOperation = 'source-atop'
  const fade = whole.createLinearGradient(0, (middleY + 90) * pixels, 0, (middleY + 250) * pixels)
  fade.addColorStop(0, alpha(force.deep, 0))
  fade.addColorStop(1, alpha(force.deep, 0.85))
  whole.fillStyle = fade
  whole.fillRect(0, 0, figure.width, figure.height)
  whole.globalCompositeOperation = 'lighter'
  whole.globalAlpha = 0.75
  whole.drawImage(rim, 0, 0)
  g.drawImage(figure, x - middleX * scale, y - middleY * scale, width * scale, height * scale)
}

interface Stance {
  pose: Pose
  chest: Chest
  slim: boolean
  tilt: number
  style: FigureStyle
}

function paintPerson(g: Pen, person: Person, { pose, chest, slim, tilt, style }: Stance): void {
  const { force, head, skin, yaw } = person
  const { weapon, emblem } = style
  // The nearer shoulder is opposite the look.
  const near = pose === Pose.turned ? (yaw > 0 ? -1 : 1) : 0
  const lean = -near * 7
  const sides: Sides = draw => {
    for (const side of [1, -1] as const) {
      g.save()
      g.scale(side * (near ? (side === near ? 1.14 : 0.82) : 1), 1)
      draw(side)
      g.restore()
    }
  }
  const inHead = (draw: () => void) => {
    g.save()
    g.translate(yaw * 1.5, 62)
    g.rotate(tilt)
    g.translate(0, -62)
    draw()
    g.restore()
  }
  const mark = (x: number, y: number, r: number) => {
    withShadow(g, force.light, 10, 0, () =>
      fill(g, disc(x, y, r), around(g, x, y - 4, 2, r + 1, [force.main, force.dark, force.deep])),
    )
    stroke(g, disc(x, y, r), '#FFE2A6', 2.4)
    glyph(g, emblem!, x, y, r * 1.48, { fill: ['#FFFDF0', force.light] })
  }

  paintCape(g, person, sides)
  if (weapon && pose !== Pose.armed) {
    const held = pose === Pose.turned
    for (const side of held ? [-near] : pose === Pose.blessing ? [1] : [1, -1]) {
      g.save()
      g.scale(side, 1)
      g.translate(held ? 78 : 84, 84)
      g.rotate(held ? 0.16 : 0.08)
      paintWeapon(g, weapon, force)
      g.restore()
    }
  }
  inHead(() => paintBehindHead(g, person))
  g.save()
  g.translate(lean, 0)
  if (near) g.rotate(near * 0.025)
  paintTorso(g, person, sides, chest, slim, lean)
  g.restore()
  inHead(() => {
    if (head.falcon) paintFalcon(g)
    else if (head.jackal) paintJackal(g)
    else if (head.mask) paintHiddenFace(g)
    else if (!head.beast || !paintBeast(g, head.beast, force)) paintFace(g, person)
    paintBeard(g, person)
    paintHat(g, person)
  })
  if (emblem && pose !== Pose.blessing) mark(lean * 1.5, 114, 21)
  if (head.pet) {
    glyph(g, head.pet, -82, 40, 54, {
      mirrored: true,
      fill: ['#FFFFFF', force.light, force.main],
      under: '#0C1020',
      underWidth: 34,
    })
  }

  g.save()
  if (pose === Pose.armed && weapon) {
    g.scale(yaw > 0 ? -1 : 1, 1)
    g.save()
    g.translate(0, 158)
    g.rotate(0.66)
    g.translate(0, 26)
    withShadow(g, 'rgba(4,4,16,.5)', 8, 3, () => paintWeapon(g, weapon, force))
    g.restore()
    paintArm(g, person, { from: [-104, 216], to: [-18, 176], thick: [17, 11] })
    paintFist(g, skin, -6, 170, 0.66)
  }
  if (pose === Pose.blessing) {
    const side = yaw > 0 ? 1 : -1
    paintArm(g, person, { from: [112 * side, 190], to: [92 * side, 92], thick: [17, 10] })
    g.save()
    g.scale(side, 1)
    paintOpenHand(g, skin, 88, 70, 1.06, -0.08)
    g.restore()
    if (emblem) {
      const x = 88 * side
      g.fillStyle = around(g, x, 34, 0, 44, [alpha(force.light, 0.85), alpha(force.main, 0.35), alpha(force.main, 0)])
      g.fillRect(x - 50, -16, 100, 100)
      mark(x, 34, 22)
    }
  }
  if (pose === Pose.turned && weapon) {
    g.scale(-near, 1)
    paintArm(g, person, { from: [116, 206], to: [92, 132], thick: [16, 10] })
    paintFist(g, skin, 88, 122, 0.16)
  }
  g.restore()
}

/** Behind a mask there is only night. */
function paintHiddenFace(g: Pen): void {
  const face = 'M-1-42C22-42 33-24 32-2 30 20 17 38 -1 47Z'
  const night = down(g, -40, 50, ['#1C1428', '#0A0C1C'])
  for (const side of [1, -1]) {
    g.save()
    g.scale(side, 1)
    fill(g, new Path2D(face), night)
    g.restore()
  }
}
