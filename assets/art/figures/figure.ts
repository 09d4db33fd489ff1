/*
 * Paints one god on a canvas from a force, a seed and whatever the style fixes. paintFigure first
 * settles head, skin, cloth, look, pose and chest, drawing on generators started from the seed, so
 * the order of draws is part of what a seed means. The results travel as a Person and a Stance to
 * paintPerson, which calls the painters from back to front. All this happens on a transparent
 * layer, where a lit rim is added before the result is copied to the caller's canvas. The layer is
 * needed because paintArm darkens whatever is already painted, which would otherwise include the
 * background.
 */
import { alpha, around, disc, down, fill, mix, type Pen, pixelScale, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type ForceName, forces } from '#assets/art/core/palette'
import { type Random, random } from '#assets/art/core/random'
import type { Costume } from '#assets/art/costumes/costumes'
import type { Crown } from '#assets/art/costumes/crowns'
import { paintBeast, paintFalcon, paintJackal } from './beasts'
import { paintFace } from './face'
import type { Head, Mood } from './Head'
import { paintBeard, paintBehindHead, paintHat } from './headgear'
import { china } from './heads/china'
import { egypt } from './heads/egypt'
import { greek } from './heads/greek'
import { norse } from './heads/norse'
import { paintBracer, paintFist, paintOpenHand, paintSleeve, paintWeapon, type Span } from './limbs'
import { paintOrnament } from './ornaments'
import { gold, hides, type Person, type Skin, skins, type Tones } from './Person'
import type { Weapon } from './shapes'
import { Chest, paintCape, paintTorso, type Sides } from './torso'

/**
 * Positions in these lists carry meaning: seeds and FigureStyle.head select by index, chestOf
 * compares the index for norse and greek, and neutral borrows by index. Inserting or reordering
 * heads therefore changes existing figures.
 */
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
  /**
   * An index into the heads of the force, wrapped by its length: 9 among the seven neutral heads
   * gives place 2.
   */
  head?: number
  emblem?: string
  weapon?: Weapon
  /**
   * An armed or turned pose shows no arm unless a weapon is given too; a blessing shows its hand
   * even without an emblem.
   */
  pose?: Pose
  chest?: Chest
  /**
   * An index into skins; a beast that has a hide of its own keeps the hide regardless.
   */
  skin?: number
  slim?: boolean
  mood?: Mood
  /** Where the face looks, from -1 on the left to 1 on the right. */
  yaw?: number
  /** Instead of a cloth in the colours of the force. */
  cloth?: string
  /**
   * Laid over the chosen head before a costume's crown is applied, so the crown has the last word
   * where both set the same field.
   */
  look?: Partial<Head>
  costume?: Costume
}

/**
 * Starts a fresh generator on each call, so paintFigure and headOf can both ask and get the same
 * place. The ?? keeps head 0 as a real choice.
 */
function placeOf(force: ForceName, seed: number, { head }: FigureStyle): number {
  const { length } = heads[force]
  return (head ?? Math.floor(random(seed + 7)() * length)) % length
}

/**
 * Returns a copy when it changes anything, leaving the shared entries in heads as they are.
 */
export function headOf(force: ForceName, seed: number, style: FigureStyle): Head {
  const head = { ...heads[force][placeOf(force, seed, style)]!, ...style.look }
  const crown = style.costume?.crown
  return crown ? crowned(head, crown) : head
}

/** Hair as it falls without a helmet. */
const bareHeads: Record<'man' | 'woman', Partial<Head>> = {
  man: {
    back: 'M-1-56C38-58 54-28 52 8 60 30 64 54 56 82 40 78 34 60-1 60Z',
    hat: 'M-1-56C32-58 46-34 46-2 38-16 22-28-1-28Z',
  },
  woman: {
    back: 'M-1-54C36-56 56-26 56 14 58 50 66 84 54 116 40 96 30 60-1 60Z',
    hat: 'M-1-56C30-58 44-34 45-4 38-18 22-28-1-30Z',
  },
}

/** Other headgear in place of the god's own; his hair, beard and face stay. */
function crowned(head: Head, { front, behind, top, covers }: Crown): Head {
  const isAnimal = head.beast || head.jackal || head.falcon
  // True when the head's own hat would hide the hair, which then has to be supplied from
  // bareHeads. Animals and striped headcloths are left alone, and a head whose hat is already hair
  // keeps its own shape.
  const wasCovered = !isAnimal && !head.stripes && head.hatKind !== 'hair'
  // The order of the spreads matters: the god's own fields come first, bare hair replaces the
  // helmet next, and the ornaments cleared below win over both. Only a jackal keeps its gold.
  return {
    ...head,
    ...(covers && !isAnimal && { back: bareHeads[head.female ? 'woman' : 'man'].back }),
    ...(wasCovered && {
      ...bareHeads[head.female ? 'woman' : 'man'],
      hatKind: 'hair',
      hairBack: true,
      goldBack: false,
      studs: false,
      mask: false,
      ribs: false,
    }),
    crest: undefined,
    metal: undefined,
    band: undefined,
    gold: head.jackal ? head.gold : undefined,
    disc: false,
    beads: false,
    tassels: false,
    front,
    behind,
    top: Math.max(top, isAnimal ? head.top : 0),
  }
}

/**
 * Relies on next() staying below 1 and on a list that isn't empty; otherwise the index falls
 * outside and the result is undefined in spite of its type. Repeating an entry raises its chance.
 */
const pick = <T>(next: Random, from: readonly T[]): T => from[Math.floor(next() * from.length)]!

/**
 * The first rule that fits wins: a beast's hide, the style, the head, then the force. Only the
 * egypt rule and the last one draw from next, so a fixed skin also shifts the draw that picks the
 * cloth afterwards. For egypt a draw of 0.9 gives 1 + floor(2.7), which is skin 3.
 */
function skinOf(head: Head, force: ForceName, next: Random, fixed?: number): Skin {
  const hide = head.beast && hides[head.beast]
  if (hide) return head.tint ? (hide.map(color => mix(color, head.tint!, 0.8)) as Skin) : hide
  if (fixed !== undefined) return skins[fixed]!
  if (head.skin !== undefined) return skins[head.skin]!
  if (force === 'egypt') return skins[1 + Math.floor(next() * 3)]!
  if (force === 'neutral') return skins[4]!
  return skins[Math.floor(next() * (force === 'greek' ? 3 : 2))]!
}

/**
 * Slimness outranks the force. The lot has its own generator, so testing it doesn't disturb next;
 * place is the index in heads, so the fur starts at the fifth norse head and the drape at the
 * sixth greek one.
 */
function chestOf(head: Head, place: number, force: ForceName, slim: boolean, next: Random, seed: number): Chest {
  const lot = random(seed + 333)()
  if (slim) return Chest.collar
  if (force === 'egypt') return Chest.beads
  if (force === 'china' && next() < 0.5) return Chest.lapels
  if (force === 'norse' && place > 3 && lot < 0.75) return Chest.fur
  if (force === 'greek' && place > 4 && !head.female && lot < 0.8) return Chest.draped
  return Chest.plate
}

/**
 * The box a figure is painted in, in units before scaling. With the middle of the head as the
 * origin it reaches from -220 to 220 across and from -185 to 265 down; anything painted beyond it
 * may be cut off.
 */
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
  const { costume } = style
  // The force's own palette still colours the hair, the iris and the default cloth when a costume
  // brings other tones for the rest.
  const own = forces[forceName]
  const force: Tones = costume?.tones ?? own
  const next = random(seed + 7)
  // placeOf spends the first number of an identical generator on the head. Skipping it here keeps
  // the skin or cloth from being decided by that same number.
  if (style.head === undefined) next()
  const place = placeOf(forceName, seed, style)
  const head = headOf(forceName, seed, style)
  const slim = style.slim ?? head.slim ?? false
  const skin = skinOf(head, forceName, next, style.skin)
  const cloth = mix(own.cloth, pick(next, [own.main, own.dark, '#3A3F92', '#7A2E6A']), 0.35)

  const lots = random(seed + 91)
  // Drawn even when the style sets a yaw, so that fixing the look doesn't change the pose or mood
  // drawn after it.
  const turn = pick(lots, [-1, -0.7, 0.7, 1])
  const yaw = style.yaw ?? turn
  // A weapon takes precedence over an emblem, so with both a blessing comes only from style.pose.
  const poses = style.weapon
    ? [Pose.upright, Pose.armed, Pose.turned]
    : style.emblem
      ? [Pose.upright, Pose.blessing, Pose.turned]
      : [Pose.upright, Pose.turned]
  // Pose.upright is 0, so || in place of ?? would ignore a request for it.
  const pose = style.pose ?? pick(lots, poses)
  // Masks and beasts tilt by a fixed small amount and use no draw. Other heads at yaw 1 tilt
  // between 0.035 and 0.065 radians, about 2 to 4 degrees.
  const tilt = head.mask || head.beast ? yaw * 0.02 : yaw * (0.035 + lots() * 0.03)
  const moods: Mood[] = head.female ? ['calm', 'smile', 'calm', 'smirk'] : ['calm', 'stern', 'smile', 'stern']
  const person: Person = {
    head,
    force,
    forceName,
    skin,
    cloth: style.cloth ?? costume?.tones.cloth ?? cloth,
    metal: costume?.metal ?? gold,
    yaw,
    hair: head.hair ?? mix(cloth, '#20182A', 0.3),
    iris: mix(own.main, own.light, 0.25),
    mood: style.mood ?? head.mood ?? pick(lots, moods),
  }
  const chest = style.chest ?? chestOf(head, place, forceName, slim, next, seed)

  // The rim is made on a layer without a transform, so its offsets have to be in canvas pixels
  // rather than figure units.
  const pixels = pixelScale(g) * scale
  const { left, top, w, h, transform } = seenPart(g, x, y, scale)
  // A figure wholly outside the picture ends here; a canvas with no width or height couldn't be
  // drawn with drawImage.
  if (w <= 0 || h <= 0) return
  const layer = (draw: (part: Pen) => void) => {
    const canvas = new OffscreenCanvas(w, h)
    const part = canvas.getContext('2d', { willReadFrequently: true }) as unknown as Pen
    draw(part)
    return canvas
  }
  const figure = layer(part => {
    part.setTransform(...transform)
    part.lineJoin = 'round'
    paintPerson(part, person, { pose, chest, slim, tilt, style })
  })
  // The figure in the light of its force, less itself a little lower: what is left is its lit rim.
  const rim = layer(part => {
    part.drawImage(figure, 0, 0)
    // source-in turns the silhouette into one flat colour. destination-out then removes two copies
    // shifted down and to either side, which leaves a thin line along the upper edges.
    part.globalCompositeOperation = 'source-in'
    part.fillStyle = force.light
    part.fillRect(0, 0, w, h)
    part.globalCompositeOperation = 'destination-out'
    for (const side of [-1.2, 1.2]) part.drawImage(figure, side * pixels, 3.2 * pixels)
  })
  // getContext returns the context that paintPerson has used, still carrying the figure's
  // transform, so that is reset before the rim is added pixel on pixel.
  const whole = figure.getContext('2d')!
  whole.resetTransform()
  whole.globalCompositeOperation = 'lighter'
  whole.globalAlpha = 0.75
  whole.drawImage(rim, 0, 0)
  g.save()
  // left and top are already canvas pixels; the caller's transform would apply the position and
  // scale a second time.
  g.resetTransform()
  g.drawImage(figure, left, top)
  g.restore()
}

/** Most pictures show a figure only in part, and painting costs by the pixel. */
function seenPart(g: Pen, x: number, y: number, scale: number) {
  const { a, b, c, d, e, f } = g.getTransform()
  const [originX, originY] = [a * x + c * y + e, b * x + d * y + f]
  const [xs, ys] = [[] as number[], [] as number[]]
  // All four corners are transformed because under a rotated canvas any of them can be the
  // outermost.
  for (const u of [-middleX, width - middleX]) {
    for (const v of [-middleY, height - middleY]) {
      xs.push(originX + (a * u + c * v) * scale)
      ys.push(originY + (b * u + d * v) * scale)
    }
  }
  // The lit rim is found by moving the figure: a little more than is seen keeps the edges clean.
  const margin = Math.ceil(4 * Math.hypot(a, b) * scale)
  // A canvas that reports no size counts as endless, so the whole box is painted.
  const { width: right = Number.POSITIVE_INFINITY, height: bottom = Number.POSITIVE_INFINITY } = g.canvas
  // Without the margin, a figure cut by the picture's edge would get a false rim along the cut. At
  // scale 1 with no transform, x = 100 and a canvas 300 wide, the box spans -120 to 320 and the
  // margin is 4, so left is -4 and w is 308. Whole pixels keep the copy from being resampled.
  const left = Math.floor(Math.max(-margin, Math.min(...xs)))
  const top = Math.floor(Math.max(-margin, Math.min(...ys)))
  return {
    left,
    top,
    w: Math.ceil(Math.min(right + margin, Math.max(...xs))) - left,
    h: Math.ceil(Math.min(bottom + margin, Math.max(...ys))) - top,
    transform: [a * scale, b * scale, c * scale, d * scale, originX - left, originY - top] as const,
  }
}

interface Stance {
  pose: Pose
  chest: Chest
  slim: boolean
  tilt: number
  style: FigureStyle
}

/**
 * From shoulder to wrist in figure units, before paintArm mirrors them. Upright has no entry and
 * so shows no arm.
 */
const arms: Partial<Record<Pose, Span>> = {
  [Pose.armed]: { from: [-104, 216], to: [-18, 176], thick: [17, 11] },
  [Pose.blessing]: { from: [112, 190], to: [92, 92], thick: [17, 10] },
  [Pose.turned]: { from: [116, 206], to: [92, 132], thick: [16, 10] },
}

function paintPerson(g: Pen, person: Person, { pose, chest, slim, tilt, style }: Stance): void {
  const { force, head, yaw } = person
  const { weapon, emblem, costume } = style
  // The nearer shoulder is opposite the look.
  const near = pose === Pose.turned ? (yaw > 0 ? -1 : 1) : 0
  const lean = -near * 7
  // Draws each half of the body from one right-hand shape. When turned, the near half is widened
  // to 1.14 and the far one narrowed to 0.82; with yaw 1, near is -1, so the left half is the wide
  // one.
  const sides: Sides = draw => {
    for (const side of [1, -1] as const) {
      g.save()
      g.scale(side * (near ? (side === near ? 1.14 : 0.82) : 1), 1)
      draw(side)
      g.restore()
    }
  }
  // Tilts about a point 62 below the middle of the head, so the head turns on the neck. The parts
  // behind and in front of the torso both go through this and stay aligned.
  const inHead = (draw: () => void) => {
    g.save()
    g.translate(yaw * 1.5, 62)
    g.rotate(tilt)
    g.translate(0, -62)
    draw()
    g.restore()
  }

  const lit = costume && { ...person, force: costume.glow }
  if (costume?.mantle) paintOrnament(g, lit!, costume.mantle, [-140, 110])
  g.save()
  // Pictures without a sky end right beside the cape.
  if (near) g.scale(0.92, 1)
  paintCape(g, person, sides)
  g.restore()
  // A weapon held across the chest belongs in front of the torso, so paintArm paints that one.
  if (weapon && pose !== Pose.armed) paintWeaponsBehind(g, person, weapon, pose, near)
  inHead(() => {
    if (head.behind) paintOrnament(g, person, head.behind, [-124, 120])
    paintBehindHead(g, person)
  })
  g.save()
  g.translate(lean, 0)
  if (near) g.rotate(near * 0.025)
  paintTorso(g, person, sides, chest, slim, lean)
  if (costume?.shoulders && chest !== Chest.draped) paintOrnament(g, lit!, costume.shoulders, [26, 104], sides)
  g.restore()
  inHead(() => paintHead(g, person))
  if (emblem && pose !== Pose.blessing) paintEmblem(g, person, emblem, lean * 1.5, 114, 21)
  if (head.pet) {
    glyph(g, head.pet, -82, 40, 54, {
      mirrored: true,
      fill: ['#5A6288', '#22253C'],
      under: force.light,
      underWidth: 26,
    })
  }
  // Called even when no arm shows, because it also lays the darkness over the lower body.
  paintArm(g, person, pose, weapon, near)
  // The light comes after paintArm so that it lies over the raised hand and isn't darkened. Its
  // radius of 44 fits inside the square of 100, so no edge shows.
  if (emblem && pose === Pose.blessing) {
    const x = yaw > 0 ? 88 : -88
    g.fillStyle = around(g, x, 34, 0, 44, [alpha(force.light, 0.85), alpha(force.main, 0.35), alpha(force.main, 0)])
    g.fillRect(x - 50, -16, 100, 100)
    paintEmblem(g, person, emblem, x, 34, 22)
  }
}

/** Behind the shoulders: one where an arm is seen, else one on each side. */
function paintWeaponsBehind(g: Pen, person: Person, weapon: Weapon, pose: Pose, near: number): void {
  // When turned, the weapon stands on the far side, where paintArm later closes the fist over it.
  const held = pose === Pose.turned
  // Leaning outwards, a broad one would be cut off at the edge of the picture.
  const [x, tilt] = !held ? [84, 0.08] : weapon === 'fan' || weapon === 'scythe' ? [71, -0.03] : [78, 0.16]
  for (const side of held ? [-near] : pose === Pose.blessing ? [1] : [1, -1]) {
    g.save()
    g.scale(side, 1)
    g.translate(x, 84)
    g.rotate(tilt)
    paintWeapon(g, weapon, person)
    g.restore()
  }
}

/**
 * The kinds are tried in a fixed order, and a beast that paintBeast doesn't handle falls back to a
 * human face. Beard and hat follow since they overlap the face; paintHat also adds the eyes of
 * masks, jackals and falcons.
 */
function paintHead(g: Pen, person: Person): void {
  const { head, force } = person
  if (head.falcon) paintFalcon(g)
  else if (head.jackal) paintJackal(g, head.tint)
  else if (head.mask) paintHiddenFace(g)
  else if (!head.beast || !paintBeast(g, head.beast, force, head.tint)) paintFace(g, person)
  paintBeard(g, person)
  paintHat(g, person)
  if (head.front) paintOrnament(g, person, head.front, [-128, 16])
}

function paintEmblem(g: Pen, { force, metal }: Person, emblem: string, x: number, y: number, r: number): void {
  withShadow(g, force.light, 10, 0, () =>
    fill(g, disc(x, y, r), around(g, x, y - 4, 2, r + 1, [force.main, force.dark, force.deep])),
  )
  stroke(g, disc(x, y, r), metal.tones[1], 2.4)
  glyph(g, emblem, x, y, r * 1.48, { fill: ['#FFFDF0', force.light] })
}

/** Mirrored, so that the arm is always the right one, or across the chest the left one. */
function paintArm(g: Pen, person: Person, pose: Pose, weapon: Weapon | undefined, near: number): void {
  const { force, skin, yaw } = person
  const arm = pose === Pose.blessing || weapon ? arms[pose] : undefined
  g.save()
  if (pose === Pose.blessing) g.scale(yaw > 0 ? 1 : -1, 1)
  if (pose === Pose.armed) g.scale(yaw > 0 ? -1 : 1, 1)
  if (pose === Pose.turned) g.scale(-near, 1)
  // The weapon is painted before the sleeve and fist, so the hand closes over it. Both weapon and
  // fist are turned by 0.66 radians, which keeps the grip along the shaft.
  if (pose === Pose.armed && weapon) {
    g.save()
    g.translate(0, 158)
    g.rotate(0.66)
    g.translate(0, 26)
    withShadow(g, 'rgba(4,4,16,.5)', 8, 3, () => paintWeapon(g, weapon, person))
    g.restore()
  }
  if (arm) paintSleeve(g, person, arm)
  // Hands and bracers reach out of the night in which the figure ends.
  g.globalCompositeOperation = 'source-atop'
  g.fillStyle = down(g, 90, 250, [alpha(force.deep, 0), alpha(force.deep, 0.85)])
  g.fillRect(-middleX, 90, width, height - middleY - 90)
  g.globalCompositeOperation = 'source-over'
  if (arm) {
    paintBracer(g, person, arm)
    if (pose === Pose.armed) paintFist(g, skin, -6, 170, 0.66)
    if (pose === Pose.turned) paintFist(g, skin, 88, 122, 0.16)
    if (pose === Pose.blessing) paintOpenHand(g, skin, 88, 70, 1.06, -0.08)
  }
  g.restore()
}

/** Behind a mask there is only night. */
function paintHiddenFace(g: Pen): void {
  // The half starts at x -1, so the two mirrored halves overlap and leave no seam down the middle.
  const face = 'M-1-42C22-42 33-24 32-2 30 20 17 38 -1 47Z'
  const night = down(g, -40, 50, ['#1C1428', '#0A0C1C'])
  for (const side of [1, -1]) {
    g.save()
    g.scale(side, 1)
    fill(g, new Path2D(face), night)
    g.restore()
  }
}
