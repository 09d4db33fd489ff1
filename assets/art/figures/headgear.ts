// What a head wears, behind it and over it.
import {
  alpha,
  around,
  disc,
  down,
  type Fill,
  fill,
  half,
  inside,
  mirrored,
  mix,
  type Pen,
  stroke,
  withShadow,
} from '#assets/art/core/brush'
import { eyeLight } from './eyeLight'
import { gilt } from './limbs'
import type { Metal, Person } from './Person'

const path = (shape: string) => new Path2D(shape)

/** Locks that run down a shape of hair; a mane runs outwards instead. */
function strands(g: Pen, shape: string, color: string, mane = false): void {
  // The clip lets the locks overshoot: they're drawn roughly and the shape of the hair trims them.
  mirrored(g, () =>
    inside(g, path(shape), () => {
      g.fillStyle = color
      for (let i = 0; i < 6; i++) {
        g.beginPath()
        if (mane) {
          // The turns add up, from -1.3 radians for the first wedge to 0.8 for the sixth, which
          // makes a fan.
          g.rotate(i ? 0.42 : -1.3)
          g.moveTo(0, 0)
          g.lineTo(120, -9)
          g.lineTo(120, 9)
          g.fill()
          continue
        }
        const x = 9 + i * 10.5
        // Scatters the lengths without a random draw, so hair looks the same each time: i from 0
        // to 5 gives 30, 56, 82, 43, 69 and 30.
        const end = 30 + ((i * 37) % 5) * 13
        const w = 5 - i * 0.3
        // Odd locks hang from the crown and taper to a point; even ones start lower, at end - 70,
        // and run down to 150 or the edge of the clip.
        if (i % 2) {
          g.moveTo(i * 1.6, -64)
          g.bezierCurveTo(x * 0.8, -48, x, -14, x - 1, end)
          g.bezierCurveTo(x + w, -12, 8 + x * 0.8, -52, i * 1.6 + 2, -64)
        } else {
          g.moveTo(x - 3, end - 70)
          g.bezierCurveTo(x + 1, end - 30, x - 1, end, x - 5, 150)
          g.lineTo(x + w + 1, 150)
          g.bezierCurveTo(x + w + 1, end, x + w, end - 34, x - 3, end - 70)
        }
        g.fill()
      }
    }),
  )
}

/**
 * Paints the back shape first and then lays locks, curls, ribs, stripes, sun and crest over it.
 * paintPerson calls this before the torso, so the shoulders cover the lower part.
 */
export function paintBehindHead(g: Pen, { head, force, cloth, hair, metal }: Person): void {
  const night = mix(hair, '#0A0618', 0.6)
  let style: Fill
  // Gold outranks hair, and hair outranks cloth, when a head sets more than one.
  if (head.goldBack) style = gilt(g, metal, -120, 0)
  else if (head.hairBack) style = down(g, -100, 110, [mix(hair, '#FFFFFF', 0.16), hair, mix(hair, '#0A0618', 0.5)])
  else style = down(g, -120, 110, [mix(cloth, force.light, head.veil ? 0.55 : 0.35), mix(cloth, '#02040C', 0.45)])
  mirrored(g, () => {
    g.fillStyle = style
    // With evenodd, an inner outline in the path of a hollow head stays an opening; nonzero could
    // fill it.
    g.fill(path(head.back), head.hollow ? 'evenodd' : 'nonzero')
    half(g, head.back, null, alpha(metal.thread, 0.7), 1.6)
  })
  if (head.hairBack || head.veil) {
    // A veil gets pale folds even if the head also has hairBack.
    const color = head.veil ? alpha('#FFFFFF', 0.13) : alpha(night, 0.42)
    strands(g, head.back, color, head.beast !== undefined)
  }
  if (head.curls) {
    mirrored(g, () => {
      for (const [x, y, r] of [
        [36, -30, 9],
        [42, -12, 9],
        [42, 6, 8],
        [34, -44, 8],
      ] as const) {
        fill(g, disc(x, y, r), hair)
        stroke(g, disc(x, y, r), alpha(night, 0.8), 1.4)
      }
    })
  }
  if (head.ribs) paintRibs(g, head.back, alpha(force.deep, 0.5))
  if (head.stripes) paintStripes(g, head.back, metal.thread)
  if (head.disc) {
    // The gradient's centre sits up and to the left of the disc's own, so the sun looks rounded.
    const sun = around(g, -6, -102, 2, 36, ['#FFF7DC', '#FFC964', '#D87A2A'])
    withShadow(g, '#FFC046', 18, 0, () => fill(g, disc(0, -94, 31), sun))
  }
  if (head.crest) {
    const plume = down(g, -146, -78, [mix(force.main, force.light, 0.4), force.dark])
    mirrored(g, () => half(g, head.crest!, plume, alpha(metal.thread, 0.8), 1.6))
  }
}

function paintRibs(g: Pen, shape: string, color: string): void {
  mirrored(g, () =>
    inside(g, path(shape), () => {
      for (let i = 0; i < 9; i++) {
        // The angle is measured from straight up. The first rib runs from (0, -44) to (0, -140)
        // and the ninth leans about 76 degrees outwards; the clip cuts them at the edge of the
        // shape.
        const angle = (i / 9) * 1.5
        const [x, y] = [Math.sin(angle), Math.cos(angle)]
        stroke(g, path(`M${x * 40} ${-10 - y * 34}L${x * 130} ${-10 - y * 130}`), color, 2)
      }
    }),
  )
}

function paintStripes(g: Pen, shape: string, color: string): void {
  mirrored(g, () =>
    inside(g, path(shape), () => {
      // Seventeen bands, 14 apart, begin at y -102 and end at 122 along the middle, enough to run
      // past the shape at both ends. Each drops by 30 on its way out.
      for (let i = -3; i < 14; i++) {
        stroke(g, path(`M0 ${-60 + i * 14}Q40 ${-56 + i * 14} 90 ${-30 + i * 14}`), color, 4)
      }
    }),
  )
}

export function paintBeard(g: Pen, { head, force, hair, skin, yaw }: Person): void {
  const { beard } = head
  if (!beard) return
  // Without a hair colour of its own, the beard takes greyed tones of the force. Both lists run
  // from light to dark, and the code below relies on the third being the darkest.
  const colors = head.hair
    ? [mix(hair, '#FFFFFF', 0.25), hair, mix(hair, '#0A0618', 0.45)]
    : [mix(force.light, '#E8DCCE', 0.6), mix(force.light, '#B8A89C', 0.5), mix(force.dark, '#1A1420', 0.3)]
  const dark = colors[2]!
  g.save()
  // Beard, mouth and moustache move by different amounts to suggest depth: at yaw 1 they shift by
  // 2.4, 4 and 4.4.
  g.translate(yaw * 2.4, 0)
  const style = down(g, 0, 112, colors)
  mirrored(g, () => half(g, beard, style, alpha(mix(dark, '#0A0618', 0.4), 0.75), 1.4))
  strands(g, beard, alpha(dark, 0.42))
  // The beard is painted over the face, so the mouth has to be drawn again on top of it. Braided
  // beards and the ram go without mouth and moustache.
  if (!head.braids && head.beast !== 'ram') {
    g.fillStyle = mix(skin[1], '#9A4A48', 0.4)
    g.beginPath()
    g.ellipse(yaw * 1.6, 29.5, 6.4, 2.3, 0, 0, Math.PI * 2)
    g.fill()
    stroke(g, path(`M${-6 + yaw * 1.6} 29C-2 30 2 30 ${6 + yaw * 1.6} 29`), alpha(skin[2], 0.9), 1.2)
    g.translate(yaw * 2, 0)
    const moustache = down(g, 18, 38, [colors[0]!, colors[1]!])
    mirrored(g, () => half(g, 'M0 20.5C7 18.5 15 24 23 37 13 36 5 31.5 0 27Z', moustache, alpha(dark, 0.8), 1.2))
  }
  g.restore()
}

function hatStyle(g: Pen, { head, force, cloth, hair, metal }: Person): Fill {
  switch (head.hatKind) {
    case 'metal':
      return gilt(g, metal, -70, 60)
    case 'fur':
      return down(
        g,
        -148,
        -20,
        head.tint ? [mix('#56517E', head.tint, 0.6), mix('#14142A', head.tint, 0.5)] : ['#56517E', '#14142A'],
      )
    case 'white':
      return down(g, -142, 0, ['#FFFFFF', '#F0E6D0', '#B8A488'])
    case 'hair':
      return down(g, -60, 60, [mix(hair, '#FFFFFF', 0.3), hair, mix(hair, '#0A0618', 0.35)])
    // Also serves heads with no hatKind. A hatColor is lightened less than the cloth, which keeps
    // it closer to the colour asked for.
    default: {
      const color = head.hatColor ?? cloth
      return down(g, -66, 40, [mix(color, force.light, head.hatColor ? 0.2 : 0.45), mix(color, '#02040C', 0.5)])
    }
  }
}

/**
 * The order is from the skull outwards: hat, studs, band, metal, mask, gold, then jewels. The eyes
 * come last because a visor painted after them would cover their glow.
 */
export function paintHat(g: Pen, person: Person): void {
  const { head, hair, metal } = person
  const dark = alpha(metal.line, 0.6)
  if (head.hat) {
    const style = hatStyle(g, person)
    mirrored(g, () => half(g, head.hat!, style, alpha(metal.thread, 0.75), 1.4))
    if (head.hatKind === 'hair') strands(g, head.hat, alpha(mix(hair, '#0A0618', 0.6), 0.45))
  }
  if (head.studs) paintStuds(g, metal)
  if (head.band) mirrored(g, () => half(g, head.band!, gilt(g, metal, -62, -40), dark))
  if (head.metal) {
    mirrored(g, () => {
      half(g, head.metal!, gilt(g, metal, -92, -20), alpha(metal.line, 0.8), 1.6)
      half(g, 'M0-84C20-82 32-68 34-52', null, alpha('#FFFFFF', 0.5), 2)
    })
  }
  if (head.mask) paintMask(g, metal, head.visor)
  if (head.gold) mirrored(g, () => half(g, head.gold!, head.goldColor ?? gilt(g, metal, -110, 20), dark))
  paintJewels(g, person)
  if (head.mask || head.jackal) {
    // A jackal's eyes sit higher than those in a mask, and they win if a head has both, just as
    // paintHead prefers the jackal.
    const eyes = head.jackal ? 'M9-11C14-17 22-19 28-18 25-10 16-7 9-11Z' : 'M10-1C14-5 21-6 26-3 21 1 14 2 10-1Z'
    eyeLight(g, eyes, '#FFFDF2', person.force)
  }
  if (head.falcon) {
    eyeLight(g, 'M13-7C17-13 26-13 30-7 26-2 18-2 13-7Z', '#FFE07A', person.force)
    mirrored(g, () => fill(g, disc(21.5, -7.4, 2.6), '#14101A'))
  }
}

function paintStuds(g: Pen, { tones, line }: Metal): void {
  mirrored(g, () => {
    half(g, 'M0-20C14-20 30-20 41-15L42-8 30-12 8-10 0-12Z', alpha(line, 0.32))
    half(g, 'M-1-60H5V-20H-1Z', alpha(tones[0], 0.5), alpha(line, 0.6))
    for (const [x, y] of [
      [12, -15],
      [22, -15.5],
      [32, -13.5],
    ] as const)
      fill(g, disc(x, y, 1.8), tones[0])
    half(g, 'M10-56C20-48 26-36 28-24', null, alpha(line, 0.4), 1.5)
  })
}

function paintMask(g: Pen, { tones, line: edge }: Metal, visor?: string): void {
  const line = alpha(edge, 0.5)
  mirrored(g, () => {
    half(g, 'M5-2C12-10 26-12 34-7 34 4 24 11 11 11 15 30 15 42 13 56', null, tones[0], 2.2)
    half(g, 'M0-54L5-44 4-14 0-8Z', alpha(tones[0], 0.55))
    half(g, 'M12-46C26-42 34-30 36-16', null, line, 1.6)
    half(g, 'M22 20C30 22 34 16 36 10M20 30C28 32 32 28 34 24', null, line, 1.6)
  })
  // Without a visor the opening stays as paintHead left it, and the shade below is skipped too.
  if (!visor) return
  mirrored(g, () => half(g, visor, '#0A0714'))
  const shade = 'M2-54C30-54 44-28 43 4 42 26 38 44 24 62L13 56C15 40 14 26 12 12 30 10 34-4 31-7 20-12 8-8 4-2Z'
  // This one isn't mirrored: darkening only the right half makes the light seem to come from the
  // left.
  fill(g, path(shade), 'rgba(60,24,10,.22)')
}

function paintJewels(g: Pen, { head, force, forceName }: Person): void {
  if (head.gold && !head.goldColor && !head.beast && !head.laurel && forceName !== 'egypt') {
    // The stone is 14 high around this line, so for china it spans -57 to -43.
    const y = forceName === 'china' ? -50 : -38
    const stone = path(`M0 ${y - 7}L5 ${y} 0 ${y + 7}-5 ${y}Z`)
    withShadow(g, force.light, 6, 0, () => fill(g, stone, down(g, y - 7, y + 7, ['#FFFFFF', force.light, force.main])))
    stroke(g, stone, '#3A220F', 1.2)
  }
  if (head.beads) {
    for (let i = -3; i <= 3; i++) {
      // The count may be a fraction, which the loop rounds up: 4, 3.5, 6 and 5.5 give 4, 4, 6 and
      // 6 beads from the middle outwards. The shorter strings in the middle end at y -39 and leave
      // the face free.
      const count = (Math.abs(i) < 2 ? 4 : 7) - Math.abs(i) * 0.5
      for (let j = 0; j < count; j++) fill(g, disc(i * 17, -60 + j * 7, 2.1), '#FFE7B0')
    }
  }
  if (head.tassels) {
    mirrored(g, () => {
      // Each cord further out starts 8 higher and ends 10 higher than the last, so it carries one
      // bead fewer: 5, 4 and 3.
      for (const [i, x] of [44, 51, 58].entries()) {
        stroke(g, path(`M${x} ${-34 - i * 8}V${22 - i * 10}`), '#E9BE74', 1.3)
        for (let j = 0; j < 5 - i; j++) fill(g, disc(x, -20 - i * 8 + j * 10, 2.1), '#FFF3DC')
        fill(g, disc(x, 24 - i * 10, 3), '#E2583F')
        stroke(g, disc(x, 24 - i * 10, 3), '#5A181B', 0.8)
      }
    })
  }
}
