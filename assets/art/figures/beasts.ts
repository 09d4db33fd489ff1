// Animals' heads, frontal and in the same planes as the human ones.
import { alpha, around, disc, down, fill, half, inside, mirrored, mix, type Pen, stroke } from '#assets/art/core/brush'
import { eyeLight } from './eyeLight'
import type { Beast } from './Head'
import type { Tones } from './Person'

/**
 * Outline of the furred parts, mostly made translucent where it is used.
 */
const edge = '#20141C'
const path = (shape: string) => new Path2D(shape)

/**
 * Without a tint, or with an empty one, the colour passes unchanged.
 */
const tinge = (color: string, tint?: string) => (tint ? mix(color, tint, 0.62) : color)

/** The strokes that all beasts share. */
class BeastBrush {
  /**
   * Shapes are drawn round the middle line x = 0, with y growing downwards. The tint reaches only
   * what goes through part; the other strokes take their colours as given, so noses, teeth and
   * eyes keep theirs.
   */
  constructor(
    readonly g: Pen,
    readonly force: Tones,
    private readonly tint?: string,
  ) {}

  /** A furred half with a gradient and an outline. */
  part(shape: string, ...colors: string[]): void {
    // One colour gives a flat fill, several a gradient from y = -46 to 60. The span is the same
    // for each part, so pieces of one head are lit alike wherever they sit; beyond its ends the
    // outer colours simply go on.
    const tinted = colors.map(color => tinge(color, this.tint))
    const fur = tinted.length === 1 ? tinted[0]! : down(this.g, -46, 60, tinted)
    // Halves begin at x = -1, one unit past the middle, so that the two fills overlap and leave no
    // seam down the face.
    mirrored(this.g, () => half(this.g, shape, fur, alpha(edge, 0.85), 1.8))
  }

  both(shape: string, color: string): void {
    mirrored(this.g, () => fill(this.g, path(shape), color))
  }

  /**
   * Painted once and not mirrored, so a shape on the right darkens only that side and gives the
   * head its direction of light. A shadow for both sides has to spell out both contours, as the
   * one over the bull's eyes does.
   */
  shade(shape: string, strength = 0.26): void {
    fill(this.g, path(shape), alpha('#0A0618', strength))
  }

  /**
   * Mirrored like the fills, so a line lying on x = 0 is drawn twice in the same place; a
   * translucent colour comes out stronger there than beside it.
   */
  lines(shape: string, color: string, width = 1.5): void {
    mirrored(this.g, () => {
      this.g.lineCap = 'round'
      stroke(this.g, path(shape), color, width)
    })
  }

  /**
   * The shape is filled in the given colour, while the glow round it comes from the force. Pupils
   * go on afterwards, or the fill would cover them.
   */
  eyes(shape: string, color: string): void {
    eyeLight(this.g, shape, color, this.force)
  }

  pupils(x: number, y: number, r: number, color: string): void {
    mirrored(this.g, () => fill(this.g, disc(x, y, r), color))
  }

  /**
   * The turn is in radians and is mirrored with the rest, so one value tilts both slits
   * symmetrically. beginPath drops the ellipse before it, which would otherwise be filled again.
   */
  slits(x: number, y: number, rx: number, ry: number, color: string, turn = 0): void {
    mirrored(this.g, () => {
      this.g.fillStyle = color
      this.g.beginPath()
      this.g.ellipse(x, y, rx, ry, turn, 0, Math.PI * 2)
      this.g.fill()
    })
  }
}

/**
 * Order is depth here and in the other beasts: what stands out at the sides comes first, then the
 * skull that covers its roots, the muzzle, the shadow of the brow and last the eyes.
 */
function bull(b: BeastBrush): void {
  const { g } = b
  b.part('M30-26C46-34 64-28 74-12 60-4 42-4 30-10Z', '#7A4A34', '#4A2A24')
  b.both('M38-20C50-25 60-20 66-13 56-9 46-9 38-13Z', '#C88A6E')
  b.part('M-1-46C24-48 38-34 36-10 34 8 24 18 24 36 22 50 10 58-1 58Z', '#A46844', '#7A4632', '#4A2822')
  b.shade('M0-46C24-48 38-34 36-10 34 8 24 18 24 36 22 50 10 58 0 58L4 20-4-20Z')
  b.part('M-1 18C14 14 27 26 26 40 24 54 10 61-1 61Z', '#F0C8A0', '#E0B088', '#A86E54')
  b.both('M7 34C12 28 19 30 20 36 17 41 10 41 7 34Z', '#2A141A')
  b.lines('M0 50C6 52 12 50 16 47', '#5A2A2A', 1.6)
  // A whole crescent, not a half, hence filled directly. Its outer curve sinks to y = 58.5 and the
  // inner one to 54.25, so the ring is about 4 units thick at the bottom and hangs just below the
  // chin at 58.
  const ring = path('M-8 42C-16 64 16 64 8 42L5 43C8 58-8 58-5 43Z')
  fill(g, ring, '#FFD88C')
  stroke(g, ring, '#5A381B')
  const tuft = down(g, -52, -18, ['#5A3426', '#2E1A1A'])
  mirrored(g, () => half(g, 'M-1-52C14-54 22-40 16-26 12-34 8-30 6-20 2-24-1-20-1-20Z', tuft))
  // Has to come before the eyes, or this strong shadow would dull their glow.
  b.shade('M-34-14C-20-24-10-20-8-12L-8-6C-20-10-28-8-34-4ZM34-14C20-24 10-20 8-12L8-6C20-10 28-8 34-4Z', 0.5)
  b.eyes('M10-8C16-15 26-14 30-9 25-3 16-3 10-8Z', '#FFF3C0')
  b.pupils(20, -9, 2.4, '#2A0A10')
}

function wolf(b: BeastBrush): void {
  const { g } = b
  b.part('M12-34C10-64 18-88 30-102 44-80 48-48 40-18Z', '#9CB4BE', '#5A7482')
  // The inner ear has a gradient over its own height. The shared one starts at -46 and would leave
  // nearly all of it in a single colour.
  const ear = down(g, -84, -30, ['#F0C8B8', '#8A5A66'])
  mirrored(g, () => half(g, 'M20-42C20-62 24-76 30-84 38-70 40-50 36-32Z', ear))
  b.part(
    'M-1-46C24-48 38-34 42-14L54-8 46 2 58 14 46 18 50 32 34 30C26 36 18 46 12 54 6 60-1 60-1 60Z',
    '#C8DCE2',
    '#8CA6B2',
    '#4E6674',
  )
  // Follows the right edge of the skull but starts at x = 0 instead of -1, so the shadow does not
  // spill over the middle line. A change to the skull's outline has to be repeated here.
  b.shade('M0-46C24-48 38-34 42-14L54-8 46 2 58 14 46 18 50 32 34 30C26 36 18 46 12 54L0 60 4 10Z', 0.2)
  b.part('M-1-20C6-14 8 0 12 10 22 14 22 30 16 44 10 56 4 60-1 60Z', '#FFFFFF', '#E4EEF0', '#A8BCC6')
  b.both('M-1 30C8 28 12 32 9 38 5 43 2 43-1 43Z', '#1A1420')
  // A gleam on the left half of the nose only, drawn straight on the pen because the brush would
  // mirror it.
  g.fillStyle = 'rgba(255,255,255,.5)'
  g.fillRect(-5, 32, 5, 2)
  b.lines('M0 43V48C4 54 10 52 14 46M14 22L20 21M15 28L20 29', '#4A3A4A')
  b.both('M8 50L11 57 13 48Z', '#FFFFFF')
  b.shade('M-36-18L-8-6-10 2-34-8ZM36-18L8-6 10 2 34-8Z', 0.42)
  b.eyes('M11-4C16-13 26-15 32-13 29-4 20 0 11-4Z', '#FFE9A0')
  b.pupils(21, -8, 2.5, '#14101A')
  b.lines('M0-44V-24M10-40L9-28', 'rgba(40,60,76,.5)', 2)
}

function cat(b: BeastBrush): void {
  const { g } = b
  const fur = ['#4A4668', '#2A2744', '#12101F']
  b.part('M8-32C12-62 22-88 36-100 48-74 48-42 38-12Z', ...fur)
  const ear = down(g, -84, -28, ['#E9A98C', '#6A3A50'])
  mirrored(g, () => {
    half(g, 'M20-42C22-62 28-76 35-84 41-68 41-48 36-28Z', ear)
    stroke(g, disc(47, -42, 6), '#FFD88C', 2.6)
  })
  b.part('M-1-38C20-40 38-28 39-4 40 16 26 30 12 40 6 44-1 44-1 44Z', ...fur)
  b.shade('M0-38C20-40 38-28 39-4 40 16 26 30 12 40L0 44 4 0Z', 0.2)
  // Drawn without part, since the muzzle needs a fainter outline than the fur and keeps its colour
  // under a tint.
  mirrored(g, () => half(g, 'M-1 10C8 8 19 14 18 25 16 35 6 38-1 37Z', '#5C587C', alpha(edge, 0.5)))
  b.both('M-1 11C6 10 9 12 7 16L-1 21Z', '#E9A98C')
  b.lines('M0 20V25C4 31 10 30 13 26', '#14101F', 1.6)
  b.lines('M14 20L40 15M14 24L41 24', alpha('#C9C4F0', 0.7), 1)
  b.eyes('M8 0C13-13 28-16 33-10 30 3 17 8 8 0Z', '#FFD75E')
  // Radii 2 and 7 make an upright slit, where the bull, wolf and lion have round pupils.
  b.slits(20.5, -4, 2, 7, '#120C1A')
  b.lines('M6 1C12-15 28-19 36-12', '#0E0A16', 2)
  b.lines('M0-36V-22M8-35L7-26', '#FFD88C', 1.8)
}

function lion(b: BeastBrush): void {
  const { g } = b
  const fur = ['#FFD896', '#E0A04E', '#94582A']
  b.part('M26-36C36-54 56-50 56-34 54-20 42-14 34-18Z', ...fur)
  b.part('M-1-44C24-46 40-30 40-6 40 14 30 28 20 38 14 50 6 54-1 54Z', ...fur)
  b.shade('M0-44C24-46 40-30 40-6 40 14 30 28 20 38L0 54 4 0Z', 0.2)
  mirrored(g, () => half(g, 'M-1 16C8 14 19 20 18 31 16 41 6 44-1 43Z', '#FFF0D0', alpha(edge, 0.5)))
  b.both('M-1 17C6 16 9 18 7 22L-1 27Z', '#5A2A2E')
  b.lines('M0 26V31C4 37 10 36 13 32', '#5A2A2E', 1.6)
  b.lines('M14 26L40 21M14 30L41 30', alpha('#FFF8E0', 0.7), 1)
  b.lines('M2-14C4-2 6 6 6 14M8-42L6-30M16-40L13-30', 'rgba(110,60,26,.6)', 2)
  b.eyes('M9-3C15-13 27-14 32-9 28 0 17 3 9-3Z', '#FFF6C8')
  b.pupils(20.5, -6, 3, '#120C1A')
  b.lines('M7-1C14-15 27-17 35-11', '#0E0A16', 2)
}

function monkey(b: BeastBrush): void {
  const { g } = b
  b.part('M40-10C54-22 66-10 60 6 56 14 46 14 40 8Z', '#FFCFA4', '#C88660')
  b.part('M-1-52C32-54 47-32 47-6L56 2 47 8 53 20 42 22 45 34 31 34C22 44 10 52-1 54Z', '#F0B45C', '#C67A34', '#74401E')
  b.part('M-1-14C4-28 22-28 28-16 33-4 29 6 22 12 29 20 24 38 11 44 5 47-1 47-1 47Z', '#FFE2C4', '#F2BC92', '#C07A5A')
  const red = down(g, -26, 24, ['#F0705A', '#D8443C', '#B02E34'])
  mirrored(g, () => half(g, 'M-1-15C5-27 22-27 27-15 31-5 26 3 18 8 11 13 7 19 4 24L-1 25Z', red))
  b.shade('M0-14C4-28 22-28 28-16 33-4 29 6 22 12 29 20 24 38 11 44L0 47 4 10Z', 0.13)
  b.shade('M-28-10C-18-18-8-14-4-8L-6-2C-14-8-22-6-28-2ZM28-10C18-18 8-14 4-8L6-2C14-8 22-6 28-2Z', 0.3)
  const brow = down(g, -25, -5, ['#FFF3CF', '#E9BE74'])
  mirrored(g, () => half(g, 'M2-8C9-15 20-25 35-25 29-16 15-13 5-5Z', brow, '#5A1A18', 1.2))
  // Used twice, for the glowing white and as the clip of the iris, so that the two cannot drift
  // apart.
  const eye = 'M6-2C11-8.6 21-11 28-8 24 1.6 12 4 6-2Z'
  b.eyes(eye, '#FFF6C8')
  mirrored(g, () =>
    inside(g, path(eye), () => {
      fill(g, disc(17, -4.6, 5), around(g, 17, -3, 0, 5.2, ['#FFF6B0', '#F5A81E', '#A03A08']))
      fill(g, disc(17, -4.6, 2), '#1A0A08')
      fill(g, disc(15.6, -6.4, 1.3), '#FFFFFF')
    }),
  )
  b.lines('M5-1C11-9.6 21-12 30-8.6', '#3A1A12', 2.2)
  b.both('M47-4L38 2 46 7 36 12 51 19 40 20 43 32 33 30C42 20 42 6 40-10Z', alpha('#7A3A14', 0.55))
  b.lines('M3-50L3-43M9-50L10-42M16-48L18-40M23-44L26-36M30-38L33-31', alpha('#7A3A14', 0.6), 1.6)
  b.lines('M2 12C4 9 7 10 7 13', '#6A3020', 1.8)
  b.lines('M0 29C8 30 15 27 19 21M20 18L22 23', '#6A2A20', 1.9)
  // One shape across both halves, so the outline does not cut the row of teeth in the middle.
  const teeth = path('M-14 28C-6 31 6 31 14 28 8 35-8 35-14 28Z')
  fill(g, teeth, '#FFFDF0')
  stroke(g, teeth, '#6A2A20', 1.2)
}

function ibis(b: BeastBrush): void {
  const { g } = b
  b.part('M-1-40C20-42 33-28 32-8 31 8 20 20 12 40 8 56-1 62-1 62Z', '#FFFFFF', '#D8DCEA', '#6A7090')
  b.shade('M0-40C20-42 33-28 32-8 31 8 20 20 12 40L0 62 3 0Z', 0.2)
  // The bill bends to the left, with its tip at (-44, 92), so it is painted whole; mirrored, it
  // would become two bills. It comes after the head, whose lower part it covers.
  const bill = path('M-10-4C-12 26-18 58-44 92-14 80 8 44 11-4 6-12-6-12-10-4Z')
  fill(g, bill, down(g, -10, 90, ['#5A5470', '#2A2640', '#141024']))
  stroke(g, bill, edge, 1.6)
  stroke(g, path('M-5-4C-6 28-14 58-34 84'), 'rgba(255,230,180,.6)', 1.6)
  b.both('M10-8C16-18 28-16 31-8L38-4 28-1C22 4 14 2 10-8Z', '#1A1626')
  b.eyes('M13-8C17-14 25-13 28-8 24-3 17-3 13-8Z', '#FFE9A0')
  b.pupils(20.5, -8.4, 2.4, '#14101A')
}

function croc(b: BeastBrush): void {
  const { g } = b
  // Stretches all that follows, eyes included. The scale is still on the pen when this returns, so
  // the caller has to save and restore around it.
  g.scale(1.14, 1.04)
  b.part(
    'M-1-40C8-42 10-36 12-34 16-46 34-44 34-28 34-18 30-12 28-6 26 8 27 22 25 38 24 56 12 68-1 68Z',
    '#A6C878',
    '#5E8E58',
    '#244A3E',
  )
  b.shade('M0-40C8-42 10-36 12-34 16-46 34-44 34-28 34-18 30-12 28-6 26 8 27 22 25 38 24 56 12 68 0 68L4 0Z', 0.24)
  // Spikes along the jaw, 8 units high at steps of 10. The first spans y = 4 to 12 and the last 44
  // to 52, with gaps of 2 between them.
  for (let i = 0; i < 5; i++) b.both(`M26 ${4 + i * 10}L32 ${8 + i * 10} 25.5 ${12 + i * 10}Z`, '#E9F4C0')
  for (let row = 0; row < 6; row++)
    for (let i = 0; i < 3; i++) b.slits(4 + i * 7, -12 + row * 10 + i * 2, 2.4, 1.7, 'rgba(20,50,40,.5)')
  // Painted after the rows of scales, which would otherwise lie over the nostrils.
  b.slits(8, 56, 3.4, 2.2, '#14241F', 0.5)
  b.eyes('M14-28C18-36 28-36 31-30 28-23 18-22 14-28Z', '#FFE45E')
  b.slits(22.5, -29, 1.7, 5, '#120C1A')
  b.lines('M12-26C16-40 30-41 34-30', '#16302A', 2.2)
}

function dragon(b: BeastBrush): void {
  const { g } = b
  // Horns rise to y = -122, far above the start of the shared gradient at -46, so they carry their
  // own.
  const horn = down(g, -122, -38, ['#FFF3CF', '#E9BE74', '#8A5A2C'])
  const horns = 'M10-44C16-70 14-96 34-122 32-104 32-96 36-90 46-94 52-102 56-112 60-92 50-78 34-74 28-60 28-52 26-38Z'
  mirrored(g, () => half(g, horns, horn, alpha(edge, 0.8), 1.4))
  b.part('M32-20L58-34 50-10 66-6 40 6Z', '#FFC878', '#C0603A')
  b.part('M-1-44C20-48 38-36 36-16 38-4 28 4 26 14 34 22 32 44 18 52 10 57-1 57-1 57Z', '#F08A5A', '#C2402E', '#6A1626')
  b.shade('M0-44C20-48 38-36 36-16 38-4 28 4 26 14 34 22 32 44 18 52L0 57 4 0Z', 0.22)
  b.part('M-1 14C8 10 14 16 22 18 32 22 30 38 18 40 8 42 4 38-1 40Z', '#FFD08A', '#E8884A', '#B03A2E')
  b.slits(15, 27, 4.4, 3.2, '#3A0A14', -0.4)
  b.lines('M0 45C10 48 20 46 27 38', '#3A0A14', 2)
  b.both('M17 43L20 54 23 41Z', '#FFFDF0')
  b.both('M6 46L8 52 10 46Z', '#FFFDF0')
  const brow = down(g, -44, -10, ['#FFF3CF', '#E9BE74', '#8A5A2C'])
  mirrored(g, () =>
    half(g, 'M2-22L12-32C20-38 34-36 42-44 44-32 38-20 28-18 18-18 10-14 4-10Z', brow, alpha(edge, 0.8), 1.2),
  )
  b.eyes('M8-8C14-15 26-16 31-12 27-3 16-2 8-8Z', '#FFF6B8')
  b.pupils(20, -9, 2.6, '#2A0610')
  // The whiskers run out to x = 72, well past the head, and are drawn late so that they lie over
  // cheek and jaw.
  b.lines('M24 30C46 26 54 44 50 62 48 76 62 84 72 76', '#FFE2A6', 3)
  b.shade('M-4-40H4L3-24H-3Z', 0.2)
}

/**
 * A beast without an entry, such as the ram, is left to the caller.
 */
const painters: Partial<Record<Beast, (brush: BeastBrush) => void>> = {
  bull,
  wolf,
  cat,
  lion,
  monkey,
  ibis,
  croc,
  dragon,
}

/** False for a beast with a human face. */
export function paintBeast(g: Pen, beast: Beast, force: Tones, tint?: string): boolean {
  // For a missing painter the optional call is skipped along with its arguments, so no brush is
  // made and the pen stays untouched. The false then tells the caller that a face is still to be
  // painted.
  const paint = painters[beast]
  paint?.(new BeastBrush(g, force, tint))
  return paint !== undefined
}

/**
 * Works without the brush, as its fur has a pale outline and a gradient from -40 to 56. The tint
 * reaches the fur alone; muzzle, rims and the gold over the eyes stay as they are.
 */
export function paintJackal(g: Pen, tint?: string): void {
  const face = 'M-1-48C26-50 40-26 34-4 26 14 15 34 11 54 6 62-1 62-1 62Z'
  const fur = down(
    g,
    -40,
    56,
    ['#56517E', '#2A2848', '#0A0C1C'].map(color => tinge(color, tint)),
  )
  mirrored(g, () => half(g, face, fur, alpha('#8C86C8', 0.5), 1.4))
  fill(g, path('M0-48C26-50 40-26 34-4 26 14 15 34 11 54L0 62 3 10Z'), 'rgba(6,4,18,.34)')
  mirrored(g, () => {
    half(g, 'M-1-40C6-30 7 10 6 34L-1 40Z', alpha('#8C86C8', 0.28))
    half(g, 'M-1 42C8 42 10 46 8 54 5 62-1 62-1 62Z', '#0A0814', alpha('#8C86C8', 0.6), 1.2)
    // Null for the fill leaves only the stroke, as the shape is an open line along the snout.
    half(g, 'M10 24C12 36 9 48 8 52', null, alpha('#8C86C8', 0.35), 1.4)
    half(g, 'M4-18C14-26 26-27 34-20 26-21 14-17 6-11Z', '#E9BE74')
  })
}

/**
 * Takes no tint. The beak is laid over the feathers in halves, and the gleam on it is filled once,
 * a little left of the middle, so it is not doubled.
 */
export function paintFalcon(g: Pen): void {
  const feathers = down(g, -46, 60, ['#FFF3DC', '#D8B08A', '#6A4436'])
  mirrored(g, () => half(g, 'M-1-46C28-46 38-22 36 2 32 24 16 36 9 54 5 64-1 66-1 66Z', feathers, '#3A2226', 2))
  fill(g, path('M0-46C28-46 38-22 36 2 32 24 16 36 9 54L0 66Z'), 'rgba(40,16,26,.2)')
  const beak = down(g, 0, 62, ['#FFE2A0', '#C07E34', '#3A2226'])
  mirrored(g, () => {
    half(g, 'M-1-6C9-2 14 12 12 30 9 46 4 58-1 64Z', beak, '#3A2226', 1.4)
    half(g, 'M8-9C16-18 29-17 35-8L30 2C29 14 23 23 18 28 20 14 16 4 8-2Z', '#2A1A28')
    half(g, 'M4 10C7 10 8 12 7 15Z', '#3A2226')
  })
  fill(g, path('M-2-2C1 10 1 30-1 46-4 30-4 10-2-2Z'), 'rgba(255,255,255,.5)')
}
