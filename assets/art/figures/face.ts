/*
 * Paints a human face from the front, in layers from back to front: ears, skin, shadows, nose,
 * mouth, wrinkles and eyes with their brows. paintFace first settles the traits and derived
 * colours that the other painters share, then builds the outline, which also serves as the clip
 * for the shadows. Features are drawn round x = 0 and shifted together by the yaw, while the
 * outline stays put. Eyes and brows are described for the right side and mirrored, with a side of
 * 1 or -1 for what must differ.
 */
import {
  alpha,
  around,
  disc,
  down,
  fill,
  half,
  mirrored,
  mix,
  type Pen,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import type { Mood } from './Head'
import type { Person } from './Person'

/**
 * Right halves, read number by number in whole(). Each must stay one M and one C with absolute
 * points; other commands would be misread, and a decimal needs a digit before its point.
 */
const outlines = {
  man: 'M-1-43C20-43 32-30 32-7 32 8 31 20 26 31 20 42 12 49-1 49Z',
  woman: 'M-1-42C20-42 31-28 31-6 31 13 23 30 11 42 7 46 3 47-1 47Z',
  young: 'M-1-41C21-41 32-27 32-3 32 16 24 31 11 40 7 43 3 44-1 44Z',
  old: 'M-1-43C20-43 32-29 31-7 30 6 28 14 26 24 22 38 10 49-1 49Z',
}
/**
 * Picked by index in paintBrow: by the mood, by 3 for the old, or by the head's own number.
 */
const brows = [
  'M6-10C12-16 22-17 30-11 22-14 14-13 7-8Z',
  'M4-7C12-12 22-17 32-17 27-11 14-9 6-3Z',
  'M7-13C13-20 24-19 30-12 22-16 14-16 8-11Z',
  'M4-8C11-17 24-18 34-9 31-7 28-8 25-7 17-10 10-8 5-4Z',
]
const browOfMood: Record<Mood, number> = { stern: 1, smirk: 2, calm: 0, smile: 0 }

const path = (shape: string) => new Path2D(shape)

/** Closes a half outline of curves into a whole one. */
function whole(shape: string): Path2D {
  // A minus sign also separates, so "M-1-43C20" gives -1, -43 and 20.
  const numbers = shape.match(/-?\d+(\.\d+)?/g)!.map(Number)
  const right: [number, number][] = []
  for (let i = 0; i < numbers.length; i += 2) right.push([numbers[i]!, numbers[i + 1]!])
  // The halves overlap the middle by one unit; both ends are pulled to x = 0 so that the two sides
  // meet in a point.
  right[0]![0] = 0
  right.at(-1)![0] = 0
  // A cubic curve read backwards keeps its form, so the left side is the right one reversed with x
  // negated. The last point is left out, being the joint already. For the man, 10 points give 9 +
  // 9 after the start, which makes six curves.
  const left = right
    .slice(0, -1)
    .reverse()
    .map(([x, y]): [number, number] => [-x, y])
  const curve = [...right.slice(1), ...left].map(point => point.join(' ')).join(' ')
  return path(`M${right[0]!.join(' ')}C${curve}Z`)
}

interface Features {
  woman: boolean
  young: boolean
  old: boolean
  egypt: boolean
  /** Shade of the skin and the colour of the lashes. */
  shade: string
  lash: string
}

export function paintFace(g: Pen, person: Person): void {
  const { head, skin, forceName, yaw } = person
  const features: Features = {
    woman: head.female ?? false,
    young: head.age === 'young',
    old: head.age === 'old',
    egypt: forceName === 'egypt',
    shade: mix(skin[1], skin[2], 0.22),
    lash: mix(skin[2], '#0A0614', 0.45),
  }
  const { woman, young, old } = features
  // Youth outranks sex, and sex outranks age: an old woman has the woman's outline and still gets
  // wrinkles below.
  const outline = whole(outlines[young ? 'young' : woman ? 'woman' : old ? 'old' : 'man'])
  // Before the skin, which covers the inner edge of the ears.
  paintEars(g, person, features)
  const light = mix(skin[0], skin[1], 0.35)
  fill(
    g,
    outline,
    down(g, -42, 48, [
      [0, light],
      [0.35, skin[0]],
      [0.72, skin[0]],
      [1, mix(skin[0], skin[1], 0.5)],
    ]),
  )
  stroke(g, outline, alpha(skin[2], 0.9), 2.2)
  g.save()
  // The inner save holds the clip for the shadows alone, the outer one the shift of the features.
  // Without the first restore, lashes and brows could be cut off at the outline.
  g.save()
  g.clip(outline)
  paintPlanes(g, person, features)
  g.restore()
  // A turned head moves its features, not its outline.
  g.translate(yaw * 4.6, 0)
  paintNose(g, person, features)
  paintMouth(g, person, features)
  if (old) {
    const wrinkles =
      'M-10 15C-13 19-13 23-12 27M10 15C13 19 13 23 12 27M-22 6C-18 9-13 9-9 7M22 6C18 9 13 9 9 7M-9-22C-3-24 3-24 9-22M-2-15V-9M3-15V-10'
    stroke(g, path(wrinkles), alpha(skin[2], 0.42), 1.3)
  }
  mirrored(g, side => paintEye(g, person, features, side))
  if (forceName === 'china' && woman) fill(g, path('M0-25C4-20 3-16 0-14-3-16-4-20 0-25Z'), '#D8344A')
  g.restore()
}

function paintEars(g: Pen, { skin, metal }: Person, { woman, egypt }: Features): void {
  mirrored(g, () => {
    half(g, 'M28-8C38-14 42-4 37 7 35 13 31 14 28 12Z', skin[1], alpha(skin[2], 0.8), 1.6)
    half(g, 'M32-4C37-6 37 2 33 6', null, alpha(skin[2], 0.6), 1.3)
  })
  if (!woman && !egypt) return
  mirrored(g, () => {
    fill(g, disc(35, 17, 3.4), metal.tones[1])
    stroke(g, disc(35, 17, 3.4), metal.line)
    half(g, 'M33 20L37 20 35 30Z', metal.thread, metal.line, 0.8)
  })
}

/** The shadow of the headgear, one hard plane on the right, a weak one on the left, warm cheeks. */
function paintPlanes(g: Pen, { head, skin, yaw }: Person, { woman, young, shade }: Features): void {
  // Covers the right half from x = 0, and the clip gives it the shape of the face. It comes first
  // so that the shadows still model the dead side.
  if (head.half) {
    g.fillStyle = head.half
    g.fillRect(0, -60, 60, 130)
  }
  fill(g, path('M-40-60H40V-12C34-22 20-27 0-27-20-27-34-22-40-12Z'), alpha(shade, 0.42))
  g.save()
  // The same shift as for the features in paintFace, needed here because that one comes later. The
  // shadow of the headgear above stays with the outline.
  g.translate(yaw * 4.6, 0)
  fill(g, path('M60-60L16-60C24-34 29-18 24-4 29 4 27 11 20 17 17 30 9 40 3 52L60 60Z'), alpha(shade, 0.5))
  fill(g, path('M-60 0L-27-2C-27 9-21 17-16 20-18 32-10 42-4 50L-60 60Z'), alpha(shade, 0.3))
  const warmth = woman || young ? 0.9 : 0.55
  for (const [x, strength] of [
    [-17, 0.5],
    [17, 0.36],
  ] as const) {
    // The glow fades out at radius 12, inside the 28 wide rectangle, so no edge shows. A woman's
    // left cheek gets 0.5 * 0.9 = 0.45, a grown man's right one 0.36 * 0.55 ≈ 0.2.
    g.fillStyle = around(g, x, 12, 0, 12, [alpha('#E8604E', strength * warmth), alpha('#E8604E', 0)])
    g.fillRect(x - 14, -4, 28, 30)
  }
  fill(g, path('M-25 5C-19 10-13 10-9 7-12 15-21 16-25 5Z'), alpha('#FFFFFF', 0.17))
  if (!woman && !young && !head.beard) {
    const stubble = 'M-40 18C-20 22-12 22-8 22 0 19 4 20 8 22 12 22 20 22 40 18V60H-40Z'
    fill(g, path(stubble), alpha(skin[2], 0.13))
  }
  g.restore()
}

function paintNose(g: Pen, { skin, yaw }: Person, { woman, young, shade }: Features): void {
  // The shaded side is the one the head turns away from; a yaw of 0 counts as a turn to the left.
  const plane =
    yaw > 0
      ? 'M-1-10C-5-4-5 4-8 12-8 17-5 18-1 17L-2 12C-3 4-3-2-1-10Z'
      : 'M1-10C5-4 5 4 8 12 8 17 5 18 1 17L2 12C3 4 3-2 1-10Z'
  fill(g, path(plane), alpha(shade, 0.62))
  fill(g, path('M-1.6-8L1.2-8 1.8 9C1 12-1 12-1.8 9Z'), alpha('#FFFFFF', 0.42))
  g.lineCap = 'round'
  stroke(g, path('M-6 15.5C-4 18.2-2 17.2 0 18.4 2 17.2 4 18.2 6 15.5'), alpha(skin[2], 0.85), 1.5)
  if (!woman && !young) stroke(g, path('M-7.6 10C-9 13-8 15-7 16M7.6 10C9 13 8 15 7 16'), alpha(skin[2], 0.85), 1.1)
}

function paintMouth(g: Pen, { skin, mood }: Person, { woman, young, shade, lash }: Features): void {
  // Offsets of the corners, where negative lifts. A smirk lowers the left by 1 and raises the
  // right by 3.2; in other moods both are equal.
  const left = { smile: -2.6, stern: 1.5, smirk: 1, calm: 0 }[mood]
  const right = mood === 'smirk' ? -3.2 : left
  const w = woman ? 7.6 : young ? 6.6 : 8.8
  const y = young ? 27 : 28
  const curve = mood === 'smile' || mood === 'smirk' ? 1.5 : 0
  const lip = woman ? mix(skin[1], '#B8283E', 0.72) : young ? mix(skin[1], '#B84A48', 0.5) : mix(skin[1], skin[2], 0.28)
  const upper = `M${-w} ${y + left}C-5 ${y - 2.6}-2 ${y - 3.6} 0 ${y - 2.2} 2 ${y - 3.6} 5 ${y - 2.6} ${w} ${y + right}C4 ${y + 1.6 + curve}-4 ${y + 1.6 + curve} ${-w} ${y + left}Z`
  // The lower lip follows the corners at 0.7 and sits 0.4 lower: for a smile at y = 28 the corner
  // is at 28 - 1.82 + 0.4 = 26.58.
  const l = y + left * 0.7 + 0.4
  const r = y + right * 0.7 + 0.4
  const lower = `M${-w + 1.4} ${l}C-3 ${y + 6.4 + curve} 3 ${y + 6.4 + curve} ${w - 1.4} ${r} 3 ${y + 1.8 + curve}-3 ${y + 1.8 + curve} ${-w + 1.4} ${l}Z`
  const parting = `M${-w - 1} ${y + left}C-4 ${y + 1 + curve}-2 ${y + 0.2 + curve} 0 ${y + 0.9 + curve} 2 ${y + 0.2 + curve} 4 ${y + 1 + curve} ${w + 1} ${y + right}`
  fill(g, path(upper), lip)
  fill(g, path(lower), mix(lip, skin[0], 0.36))
  // Drawn over both lips to hide their seam, one unit wider at each end.
  stroke(g, path(parting), alpha(lash, 0.9), 1.4)
  const shine = `M-3 ${y + 3 + curve}C-1 ${y + 4 + curve} 1 ${y + 4 + curve} 2 ${y + 3 + curve} 1 ${y + 5 + curve}-2 ${y + 5 + curve}-3 ${y + 3 + curve}Z`
  fill(g, path(shine), alpha('#FFFFFF', woman ? 0.5 : 0.25))
  stroke(g, path('M-4 37.5C-2 38.8 2 38.8 4 37.5'), alpha(shade, 0.8), 1.4)
}

/** The nearer eye is a little wider. */
function paintEye(g: Pen, person: Person, features: Features, side: 1 | -1): void {
  const { head, force, skin, yaw, mood } = person
  const { woman, young, egypt, shade, lash } = features
  const iris = person.iris ?? mix(force.main, force.light, 0.25)
  const dark = skin[2]
  // With yaw 1 the left eye has a product of -1 and is widened to 1.03, the right one narrowed to
  // 0.94.
  g.scale(side * yaw < 0 ? 1.03 : 0.94, 1)
  fill(g, path('M4-9C12-15 26-15 31-8 30-1 22 5 15 5 8 4 4 0 4-9Z'), alpha(shade, 0.5))
  if (head.patch && side < 0) {
    const patch = path('M3-12C12-17 28-15 31-8 30 5 22 12 15 11 7 10 3 0 3-12Z')
    fill(g, patch, '#17131F')
    stroke(g, patch, '#E9BE74', 1.4)
    stroke(g, path('M-2-26L6-12M29-8L36-14'), '#17131F', 3)
    // Leaves out the brow as well, since that is painted at the end of this function.
    return
  }
  const size = young ? 1.12 : woman ? 1.1 : 1.02
  g.save()
  // Scales about (15.6, -1), so the eye grows in place; for the young that point also moves down
  // to 1.4.
  g.translate(15.6, young ? 1.4 : -1)
  g.scale(size, size * (mood === 'stern' ? 0.9 : 1) * (woman ? 0.9 : 1))
  g.translate(-15.6, 1)
  if (woman || egypt) {
    const shadow = egypt ? '#2F8A8A' : mix(force.main, '#8A4A7A', 0.4)
    fill(g, path('M6 0C9-9 20-13 29-8.5L26-4C19-8 11-6 6 0Z'), alpha(shadow, 0.38))
  }
  const white = path(
    woman ? 'M6.5.6C9-5.8 19-7.8 26-3.6 22 3 12 4 6.5.6Z' : 'M6.8.4C10-4.4 19-6 25.4-2.8 21 2.4 12 3.2 6.8.4Z',
  )
  fill(g, white, down(g, -7, 4, ['#C9BFC4', '#FFFDF4', '#FFFDF4']))
  g.save()
  g.clip(white)
  // Multiplied by side because the left eye is mirrored: both irises then move the same way across
  // the picture.
  const x = 15.8 + yaw * side * 1.5
  const y = -2.5
  // This disc is there for its glow; the shaded iris is painted over it without one. Both are
  // clipped to the white, so the lids cut them.
  withShadow(g, force.light, 7, 0, () => fill(g, disc(x, y, 4.7), iris))
  fill(
    g,
    disc(x, y, 4.7),
    around(g, x, y + 1.6, 0, 4.8, [
      [0, mix(iris, '#FFFFFF', 0.62)],
      [0.55, iris],
      [1, mix(iris, '#08061A', 0.62)],
    ]),
  )
  fill(g, disc(x, y, 1.9), '#0C0818')
  // Subtracting side undoes the mirroring, so the gleam sits at the left of both pupils.
  fill(g, disc(x - side * 1.5, y - 1.7, 1.25), '#FFFFFF')
  fill(g, path('M4-12H30V-5C20-9 12-6 5 1Z'), alpha(lash, 0.34))
  g.restore()
  const lid = woman
    ? 'M5.6 1.4C8-6.8 19-10 27-5.2L31-7.6C30-4 28-2 25.4-2.6 18-6.6 10-4.6 5.6 1.4Z'
    : egypt
      ? 'M5.4 1C9-7 19-9.4 26.6-4.4L34-3 34-.8 25.6-2C18-6 10-4 5.4 1Z'
      : 'M6 .8C10-5.4 19-7.4 26.4-3L25.4-2C18-5 10-3.4 6 .8Z'
  fill(g, path(lid), lash)
  stroke(g, path('M9 2.4C13 4.6 20 3.4 24-1.4'), alpha(dark, 0.6))
  stroke(g, path('M8-8C13-12.4 22-12.6 28-8.4'), alpha(dark, 0.5))
  g.restore()
  if (egypt) stroke(g, path('M25-2L35-1M9 3C15 6 21 4 25-1'), '#1A1622', 1.8)
  paintBrow(g, person, features, side)
}

function paintBrow(g: Pen, { head, mood, hair }: Person, { woman, young, old, lash }: Features, side: 1 | -1): void {
  // A brow of 0 set on the head counts, as ?? skips only null and undefined. Age comes next, so
  // the old have brow 3 in any mood, and a stern woman falls through to 1.
  const kind = head.brow ?? (old ? 3 : woman && mood !== 'stern' ? 2 : browOfMood[mood])
  const thick = woman ? 1 : young ? 1.05 : 1.16
  g.save()
  // Negative is up: a smirk lifts only the right brow, by 3.
  g.translate(0, (young ? 0.6 : 0) - (mood === 'smirk' && side > 0 ? 3 : 0) - (woman ? 1.4 : 1))
  // Thickens the brow about (16, -10) rather than the origin, which would also push it upwards.
  g.translate(16, -10)
  g.scale(1.02, thick * 1.08)
  g.translate(-16, 10 + (woman ? 0 : 1))
  const color = mix(hair, lash, old ? 0.12 : 0.6)
  fill(g, path(brows[kind]!), color)
  if (head.longBrows) fill(g, path('M26-12C38-10 42 10 40 34 37 20 34 6 27-4Z'), color)
  g.restore()
}
