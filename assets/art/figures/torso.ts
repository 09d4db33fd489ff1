// Cape, robe, neck and what covers the chest.
import {
  across,
  alpha,
  around,
  disc,
  down,
  fill,
  half,
  inside,
  mirrored,
  mix,
  type Pen,
  stroke,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { gilt } from './limbs'
import type { Metal, Person } from './Person'
import { body } from './shapes'

/**
 * The numbers are the keys of the table of painters near the end, whose type demands an entry for
 * each member: a new chest needs its painter there too.
 */
export enum Chest {
  plate = 0,
  collar = 1,
  beads = 2,
  lapels = 3,
  fur = 4,
  draped = 5,
}

/** Draws both sides; the shoulder turned to the viewer is wider. */
export type Sides = (draw: (side: 1 | -1) => void) => void

const path = (shape: string) => new Path2D(shape)

/**
 * paintTorso doesn't paint the cape. It has to be drawn before the torso if it is to hang behind
 * it.
 */
export function paintCape(g: Pen, { cloth, force }: Person, sides: Sides): void {
  const style = down(g, 40, 250, [mix(cloth, '#000814', 0.35), mix(cloth, '#000814', 0.72)])
  sides(() => half(g, body.cape, style))
  const fold = alpha(mix(force.deep, '#05070F', 0.35), 0.55)
  // As elsewhere with sides, the path describes the right half alone, and the callback is run for
  // the other side as well.
  sides(() => {
    stroke(g, path('M60 70Q70 150 88 250M84 90Q94 150 118 250'), fold, 3)
  })
}

function paintRobe(g: Pen, { cloth, force, metal: { thread } }: Person, sides: Sides, slim: boolean): void {
  const dark = mix(force.deep, '#05070F', 0.35)
  const under = down(g, 60, 250, [mix(cloth, force.light, 0.12), mix(cloth, '#02040C', 0.6)])
  const robe = down(g, 66, 250, [mix(cloth, force.light, 0.42), mix(cloth, '#02040C', 0.25)])
  // The choice between slim and full touches just this under layer; the robe over it has one cut
  // for both.
  sides(() => half(g, slim ? body.slim : body.body, under))
  sides(() => half(g, body.robe, robe))
  sides(() => {
    // On both sides the hem runs down to 0,120, so the two lines meet in a V. The line down the
    // middle starts at 118 and overlaps its tip by 2, which leaves no gap.
    stroke(g, path('M34 66L0 120'), thread, 2.4)
    stroke(g, path('M52 120C46 160 40 200 44 250M66 130C62 170 60 210 64 250'), alpha(dark, 0.35), 2)
  })
  // This line lies on the middle itself and is therefore drawn once, outside sides.
  stroke(g, path('M0 118L0 250'), thread, 2.4)
  sides(() => {
    for (let i = 0; i < 8; i++) {
      // Eight small diamonds go down from 190 to 253 in steps of 9 and draw in slightly, from 12
      // to 9.9 beside the middle line.
      const [x, y] = [12 - i * 0.3, 190 + i * 9]
      fill(g, path(`M${x} ${y - 3}L${x + 2.4} ${y} ${x} ${y + 3} ${x - 2.4} ${y}Z`), alpha(thread, 0.7))
    }
  })
}

function paintNeck(g: Pen, { skin, head }: Person, lean: number): void {
  g.save()
  // The neck shifts against the lean by 0.7 of it: a lean of 10 moves it 7 to the left. It uses
  // mirrored and not sides, so a turned shoulder doesn't make it wider.
  g.translate(-lean * 0.7, 0)
  // The darkest tone is at the top, where the head throws its shadow on the neck.
  const style = down(g, 34, 84, [mix(skin[1], skin[2], 0.55), skin[1], mix(skin[0], skin[1], 0.5)])
  mirrored(g, () => half(g, body.neck, style, alpha(skin[2], 0.5), 1.2))
  if (!head.beast) stroke(g, path('M-12 58L-3 78M12 58L3 78'), alpha(skin[2], 0.35), 1.6)
  g.restore()
}

/**
 * The sleeve is laid down first and the metal over it, then ridges and rivets. Passing null as the
 * fill leaves just the line, which suits these open curves.
 */
function paintShoulders(g: Pen, { cloth, force, metal }: Person, sides: Sides): void {
  const sleeve = down(g, 94, 150, [mix(cloth, force.light, 0.5), mix(cloth, '#02040C', 0.5)])
  sides(() => {
    half(g, body.sleeve, sleeve, metal.thread, 2)
    half(g, body.shoulder, gilt(g, metal, 56, 116), alpha(metal.line, 0.9), 1.6)
    half(g, 'M58 78C80 72 100 82 112 100', null, alpha(metal.line, 0.6), 2)
    half(g, 'M56 90C78 84 96 90 108 102', null, alpha(metal.line, 0.35), 1.4)
    for (const [x, y] of [
      [66, 103],
      [80, 99],
      [94, 100],
      [107, 105],
      [117, 112],
    ] as const)
      fill(g, disc(x, y, 1.9), metal.tones[0])
    half(g, 'M66 128C84 122 102 126 114 140', null, alpha(metal.thread, 0.6), 1.4)
  })
}

/**
 * All chests share this form so that paintTorso can call any of them from the table. A painter
 * leaves out what it doesn't need; lean matters to those that paint the neck again.
 */
type ChestPainter = (g: Pen, person: Person, sides: Sides, lean: number) => void

const plate: ChestPainter = (g, person, sides) => {
  const { metal } = person
  sides(() => {
    half(g, body.plate, gilt(g, metal, 78, 186), alpha(metal.line, 0.9), 2)
    half(g, 'M0 150C20 150 36 144 50 134', null, alpha(metal.line, 0.7), 2)
    half(g, 'M0 164C16 164 32 158 44 148', null, alpha(metal.line, 0.45), 1.5)
    const muscle = 'M30 96C40 96 48 94 52 92 56 108 52 122 44 130 46 118 42 104 30 96Z'
    half(g, muscle, alpha(metal.tones[0], 0.22), alpha(metal.line, 0.45), 1.2)
    // This half starts on the middle line at 0, so both sides together make one diamond, 14 wide
    // and 20 high.
    half(g, 'M0 176L7 184 0 196Z', metal.thread)
  })
  // The shoulders follow the breastplate so that they lie over its edge where the two meet.
  paintShoulders(g, person, sides)
}

const collar: ChestPainter = (g, { metal }, sides) => {
  sides(() => {
    half(g, 'M-1 78C24 78 44 72 58 84 50 104 24 112-1 112Z', gilt(g, metal, 72, 116), alpha(metal.line, 0.9), 1.6)
    half(g, 'M0 94C20 94 36 92 52 86', null, alpha(metal.line, 0.7), 1.6)
    // The beads bend up with the square of i to follow the curve of the collar: the first is at
    // 9,105, the third at 27,102 and the fifth at 45,93.
    for (let i = 0; i < 5; i++) fill(g, disc(9 + i * 9, 105 - i * i * 0.75, 2.1), '#FFF3DC')
  })
}

const beads: ChestPainter = (g, person, _sides, lean) => {
  const {
    force,
    metal: { thread },
  } = person
  const rings = [thread, force.main, '#2F6FB0', thread, '#B8402F', force.dark, thread]
  // It lies on the shoulders.
  const shoulders = path('M0 64C20 60 34 64 56 68 84 74 97 94 99 126V190H-99V126C-97 94-84 74-56 68-34 64-20 60 0 64Z')
  // The rings are full ellipses around 0,58 and would run up over neck and shoulders; this shape
  // keeps the part that lies on the body.
  inside(g, shoulders, () => {
    rings.forEach((color, i) => {
      const ring = new Path2D()
      // Each ring is a filled ellipse, smaller than the last by 8.6 across and 8 down, so the
      // order from large to small is needed: what stays visible of each is a band. The half widths
      // go from 84 to 32.4, and the innermost remains whole.
      ring.ellipse(0, 58, 84 - i * 8.6, 74 - i * 8, 0, 0, Math.PI * 2)
      fill(g, ring, color)
      stroke(g, ring, 'rgba(40,20,10,.7)', 1.2)
    })
  })
  // The filled rings have covered the foot of the neck that paintTorso painted, so it is painted
  // once more on top.
  paintNeck(g, person, lean)
}

const lapels: ChestPainter = (g, person, sides) => {
  const { cloth, force, metal } = person
  const silk = down(g, 64, 190, [mix(cloth, '#FFF3DC', 0.72), mix(cloth, force.light, 0.3)])
  sides(() => half(g, 'M-1 110L28 64 50 68 58 96 20 178-1 186Z', silk, metal.thread, 2))
  // The sash crosses from one shoulder to the other side of the waist and has no mirror image, so
  // it is drawn once and whole.
  const sash = path('M-50 68L12 176 22 170-28 64Z')
  fill(g, sash, gilt(g, metal, 64, 180))
  stroke(g, sash, alpha(metal.line, 0.6))
  paintShoulders(g, person, sides)
}

const fur: ChestPainter = (g, person, sides) => {
  const { cloth, force, head, skin, metal } = person
  const leather = down(g, 80, 186, [mix(cloth, force.light, 0.3), mix(cloth, '#02040C', 0.45)])
  sides(() => {
    half(g, body.plate, leather, metal.thread, 2)
    stroke(g, path('M0 128L44 120M0 146L40 138M0 164L26 158'), alpha(metal.thread, 0.7), 2)
  })
  // A beast wears fur in its own skin tones, anyone else a fixed brown. Both lists hold three
  // colours, and the shade below relies on the third.
  const hairs = head.beast ? [mix(skin[0], '#FFFFFF', 0.2), skin[1], skin[2]] : ['#E6DCC8', '#A08A6E', '#4E3E34']
  const pelt =
    'M-1 84C20 82 40 68 54 68 88 72 112 92 124 124L112 118 116 140 100 126 98 146 84 130 78 148 66 130 56 144 48 126 36 136 30 118 18 126 12 110-1 118Z'
  const shade =
    'M44 76L48 100 58 78 66 104 74 80 84 108 90 86 102 112 104 94 92 80 70 72ZM10 92L14 108 22 90 28 110 36 86Z'
  const peltStyle = down(g, 66, 148, hairs)
  sides(() => {
    half(g, pelt, peltStyle, alpha('#2A1C16', 0.9), 1.8)
    fill(g, path(shade), alpha(hairs[2]!, 0.5))
    fill(g, path('M40 72L46 88 54 72 64 90 72 76 62 70Z'), alpha('#FFFFFF', 0.3))
  })
  sides(() => paintBrooch(g, metal, 38, 86, 8))
  // The cord hangs between the two brooches, from 88 at its ends to 97 in the middle, and is drawn
  // after them.
  stroke(g, path('M-36 88C-14 100 14 100 36 88'), metal.thread, 3)
}

const draped: ChestPainter = (g, person, sides, lean) => {
  const { cloth, force, head, skin, metal } = person
  const linen = [mix(cloth, '#FFF6E4', 0.8), mix(cloth, '#E8D8C4', 0.55)]
  // One chest shape serves both cases: a female figure gets linen here and folds further down,
  // others get bare skin and muscles.
  const bare = across(g, -10, 60, 60, 200, head.female ? linen : [skin[0], skin[0], mix(skin[0], skin[1], 0.8)])
  sides(() => {
    const chest = 'M-1 80L28 72C58 66 92 76 106 106 114 140 112 190 110 250L-1 250Z'
    half(g, chest, bare, alpha(skin[2], 0.9), 1.8)
    g.lineCap = 'round'
    const muscles = 'M6 150C26 158 52 152 64 132M4 92C20 88 38 86 52 90M0 100V146M80 150C84 130 82 116 76 108'
    const folds = 'M20 78C26 110 30 160 28 200M44 74C54 110 58 150 56 200M70 78C80 110 84 150 82 200'
    stroke(g, path(head.female ? folds : muscles), head.female ? alpha(cloth, 0.4) : alpha(skin[1], 0.9), 2.2)
    const armlet = 'M92 132C102 132 110 136 113 140L113 158C106 152 98 150 91 150Z'
    half(g, armlet, gilt(g, metal, 130, 158), alpha(metal.line, 0.9), 1.4)
  })
  // The chest reaches up to 72 and covers the foot of the neck, so the neck is repeated before the
  // cloth is laid over it.
  paintNeck(g, person, lean)
  const wrap = path('M-96 84C-74 62-46 62-34 74-10 112 34 156 104 186L108 262-124 262-120 130C-116 106-108 94-96 84Z')
  fill(g, wrap, across(g, -80, 60, 60, 240, [mix(cloth, force.light, 0.5), cloth, mix(cloth, '#02040C', 0.5)]))
  stroke(g, wrap, alpha(force.deep, 0.8), 2)
  // This trim repeats the upper edge of the wrap number for number; if one curve changes, the
  // other has to follow.
  stroke(g, path('M-34 74C-10 112 34 156 104 186'), metal.thread, 3.2)
  stroke(g, path('M-41 78C-16 118 30 164 102 196'), alpha(metal.thread, 0.6), 1.3)
  const folds = 'M-56 82C-40 130 0 186 60 220M-74 84C-66 140-36 200 10 240M-92 96C-92 150-76 210-50 250'
  stroke(g, path(folds), alpha(force.deep, 0.5), 2.4)
  paintBrooch(g, metal, -50, 82, 12)
  // The sign shares the centre of the brooch and must come after it, or the disc would hide it.
  glyph(g, 'sun', -50, 82, 17, { fill: metal.tones[3] })
}

function paintBrooch(g: Pen, { tones }: Metal, x: number, y: number, r: number): void {
  // The bright spot sits 2 to the left and 3 above the middle, which makes the flat disc look
  // domed.
  fill(g, disc(x, y, r), around(g, x - 2, y - 3, 0, r + 2, [tones[0], tones[1], tones[3]]))
  stroke(g, disc(x, y, r), '#2A1810', 1.5)
}

const chests: Record<Chest, ChestPainter> = {
  [Chest.plate]: plate,
  [Chest.collar]: collar,
  [Chest.beads]: beads,
  [Chest.lapels]: lapels,
  [Chest.fur]: fur,
  [Chest.draped]: draped,
}

/**
 * The order is robe, neck, chest, each over the one before. A chest that covers the neck has to
 * restore it itself, as beads and draped do.
 */
export function paintTorso(g: Pen, person: Person, sides: Sides, chest: Chest, slim: boolean, lean: number): void {
  paintRobe(g, person, sides, slim)
  paintNeck(g, person, lean)
  chests[chest](g, person, sides, lean)
}
