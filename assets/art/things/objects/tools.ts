// Vessels, instruments and tokens. Everything here fills a box of 100 round 0, 0.
import { alpha, around, at, disc, down, fill, glint, inside, plate, rounded, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { coat, type MaterialName, materials, type ObjectPaint, solid } from '#assets/art/things/materials'

/** Round glass, two thirds full of a fluid that shines. */
export const flask =
  (fluid: MaterialName, sign?: string): ObjectPaint =>
  g => {
    const { ink, colors } = materials[fluid]
    // The neck is 18 wide from -40 to -20, and the belly is widest at y 12, where it reaches 38 to
    // each side.
    const glass = new Path2D('M-9-40H9V-20C28-14 38 0 38 12C38 32 20 44 0 44C-20 44-38 32-38 12C-38 0-28-14-9-20Z')
    stroke(g, glass, ink, 5)
    fill(g, glass, down(g, -40, 44, ['#FFFFFF', '#C8E4F4', '#88B0D0']))
    // The circle shares the belly's centre at y 12 but has a radius of 32, so 6 units of clear
    // glass stay at the left and right. The fluid's path runs out to 40 and down to 50, so it
    // needs this limit.
    inside(g, disc(0, 12, 32), () => {
      g.fillStyle = around(g, -6, 6, 0, 46, colors)
      // T mirrors the control point from -20, -8 to 20, 4, so the surface swells on the left and
      // sinks on the right.
      g.fill(new Path2D('M-40-2Q-20-8 0-2T40-2V50H-40Z'))
      fill(g, disc(12, 26, 4), 'rgba(255,255,255,.5)')
      fill(g, disc(-12, 32, 2.6), 'rgba(255,255,255,.5)')
      fill(g, disc(18, 10, 2.4), 'rgba(255,255,255,.6)')
    })
    // Without a sign, or with an empty one, the flask stays plain.
    if (sign) glyph(g, sign, 0, 17, 34, { fill: '#FFFFFF', under: alpha(ink, 0.75), underWidth: 40 })
    stroke(g, new Path2D('M-30 4C-28-8-20-13-12-15'), 'rgba(255,255,255,.9)', 4)
    solid(g, rounded(-12, -32, 24, 8, 3), 'gold', [-40, -20], 0.8)
    // The stopper ends at -33 and covers the neck's top edge at -40, so it has to come after the
    // glass.
    solid(g, 'M-8-48H8L7-33H-7Z', 'wood', [-50, -30], 0.8)
  }

export const hourglass =
  (frame: MaterialName, sand: MaterialName): ObjectPaint =>
  g => {
    // The turn is not undone here. It tilts all that follows, and whoever calls the painter must
    // keep the pen's state if he draws on.
    g.rotate(0.12)
    for (const side of [-1, 1]) solid(g, rounded(side * 25 - 3, -38, 6, 76, 2), frame, [-40, 40], 0.8)
    const glass = new Path2D('M-21-36H21C21-14 5-8 5 0C5 8 21 14 21 36H-21C-21 14-5 8-5 0C-5-8-21-14-21-36Z')
    // Glass has no material of its own here, so its outline takes the ink of the frame.
    stroke(g, glass, materials[frame].ink, 4)
    fill(g, glass, down(g, -36, 36, ['#F4FCFF', '#B8D8EC', '#E4F4FF']))
    // Upper sand, stream and heap are one path, so a single coat runs through them. The stream is
    // 6 wide where the neck is 10, which leaves 2 units of glass on both sides.
    const grains = new Path2D('M-16-18Q0-12 16-18C12-10 4-6 3 0V18Q14 26 18 36H-18Q-14 26-3 18V0C-4-6-12-10-16-18Z')
    fill(g, grains, coat(g, materials[sand], -20, 40))
    stroke(g, new Path2D('M-15-32C-15-22-10-14-5-9M-15 32C-15 24-12 18-8 14'), 'rgba(255,255,255,.9)', 3)
    // The plates lie at -46 to -36 and 36 to 46. Painted last, they hide the ends of the posts at
    // ±38 and the flat ends of the glass at ±36.
    for (const y of [-46, 36]) solid(g, rounded(-34, y, 68, 10, 4), frame, [y - 4, y + 14], 0.8)
  }

/** Who shows it speaks for a god: a plate with a carved sign, on a cord with a tassel. */
export const token =
  (name: MaterialName, sign: string, cord: MaterialName = 'red'): ObjectPaint =>
  g => {
    // The cord's material also colours the tassel and the field behind the sign, so the sign takes
    // its dark edge from the same ink.
    const { ink, colors } = materials[cord]
    g.rotate(0.1)
    // The same line is drawn 6 wide in ink and then 2 wide in light, which leaves a dark edge of 2
    // on both sides. Cord and tassel come before the plate, which covers where they are tied on.
    stroke(g, new Path2D('M0-34C-10-42-8-50 0-50C8-50 10-42 0-34M0 34V40'), ink, 6)
    stroke(g, new Path2D('M0-34C-10-42-8-50 0-50C8-50 10-42 0-34M0 34V40'), '#FFE0A0', 2)
    const tassel = new Path2D('M-5 38H5L8 52H-8Z')
    stroke(g, tassel, ink, 3)
    fill(g, tassel, down(g, 36, 54, colors))
    const shape = new Path2D('M0-42L12-34H28V-20L33-14V20L28 26V34H12L0 40L-12 34H-28V26L-33 20V-14L-28-20V-34H-12Z')
    solid(g, shape, name, [-44, 44])
    // The field is centred on 0, 0 and reaches 23 to the side and 25 up and down, inside the
    // straight edges of the plate at 28 and 34.
    const field = plate(-23, -25, 46, 50, 6)
    fill(g, field, coat(g, materials[cord], -30, 40))
    stroke(g, field, materials[name].ink, 1.6)
    glyph(g, sign, 0, 0, 42, { fill: ['#FFFFFF', '#FFF0C0', '#F4C45C'], under: ink, underWidth: 34 })
  }

export const lantern: ObjectPaint = g => {
  // The glow is clear at radius 50, just where the square ends, so no edge of the square shows. It
  // comes first to lie behind the lantern.
  g.fillStyle = around(g, 0, 0, 10, 50, [alpha('#FFC050', 0.8), alpha('#FFC050', 0)])
  g.fillRect(-50, -50, 100, 100)
  stroke(g, new Path2D('M0-50V-36'), '#4A1408', 4)
  const body = new Path2D('M-18-32H18C44-24 44 18 18 26H-18C-44 18-44-24-18-32Z')
  solid(g, body, 'red', [-36, 30])
  // The body is filled a second time with light that fades out at radius 34, so the red of the
  // first coat stays towards the rim.
  g.fillStyle = around(g, 0, 0, 0, 34, ['#FFF3B0', alpha('#FF9A3A', 0.6), alpha('#FF5A3A', 0)])
  g.fill(body)
  stroke(g, new Path2D('M0-32V26M-10-32C-24-20-24 14-10 26M10-32C24-20 24 14 10 26'), alpha('#7A1020', 0.7), 1.8)
  solid(g, rounded(-17, -40, 34, 8, 2), 'gold', [-40, -30], 0.8)
  solid(g, rounded(-17, 24, 34, 8, 2), 'gold', [24, 34], 0.8)
  for (const x of [-8, 0, 8]) solid(g, `M${x - 2} 33H${x + 2}L${x + 2.4} 48H${x - 2.4}Z`, 'topaz', [32, 50], 0)
}

export const compass: ObjectPaint = g => {
  solid(g, disc(0, -42, 6), 'gold')
  solid(g, disc(0, 3, 42), 'gold', [-40, 46])
  const face = disc(0, 3, 31)
  fill(g, face, around(g, -6, -6, 0, 44, ['#FFFDF0', '#F4E2B8', '#C49A62']))
  stroke(g, face, '#5A2A0C', 2.4)
  // Eight marks, 45 degrees apart. Even steps give the four long marks, 7 high, and odd ones the
  // short marks, 4 high. Save and restore keep the turns from adding up.
  for (let i = 0; i < 8; i++) {
    g.save()
    g.translate(0, 3)
    g.rotate((i / 4) * Math.PI)
    fill(g, new Path2D(i % 2 ? 'M-1-28H1V-24H-1Z' : 'M-1.6-28H1.6V-21H-1.6Z'), '#6A3416')
    g.restore()
  }
  // The needle is drawn round its own pivot, moved to the middle of the face at 0, 3. Its halves
  // meet on a base 12 wide, and the pin painted afterwards covers the joint.
  at(g, 0, 3, 1, () => {
    g.rotate(0.7)
    solid(g, 'M0-25L6 0H-6Z', 'ruby', [-26, 6], 0.8)
    solid(g, 'M0 25L6 0H-6Z', 'steel', [-6, 26], 0.8)
  })
  solid(g, disc(0, 3, 4), 'gold', [-4, 8], 0)
  stroke(g, new Path2D('M-24-10C-20-18-14-23-6-25'), 'rgba(255,255,255,.85)', 3.4)
}

/** The monkey king's: iron that grows, with golden ends. */
export const kingsStaff: ObjectPaint = g => {
  // The staff is 124 long with its caps, too long to stand upright in the box. Turned by 0.72, its
  // axis takes about 93 in height and 82 in width.
  g.rotate(0.72)
  solid(g, rounded(-6.5, -58, 13, 116, 4), 'red', [-60, 60])
  // Top and height of each cap. They run from -62 to -36 and from 36 to 62, so they stand 4 beyond
  // the rod, which ends at ±58.
  for (const [y, h] of [
    [-62, 26],
    [36, 26],
  ] as const) {
    solid(g, rounded(-8.5, y, 17, h, 3), 'gold', [y, y + h])
    fill(g, new Path2D(`M-8.5 ${y + 8}H8.5V${y + 10}H-8.5ZM-8.5 ${y + 15}H8.5V${y + 17}H-8.5Z`), '#8A4A18')
  }
  glint(g, -3, -30, 9)
}

/** Tightens round the head of who disobeys. */
export const headband: ObjectPaint = g => {
  // The outer and inner ellipses run in opposite directions, which keeps the hole open under the
  // nonzero rule. The inner one sits 2 higher, so the band is 6 thick at the back and 10 in front.
  const ring = new Path2D('M-46 6A46 22 0 1 0 46 6A46 22 0 1 0-46 6ZM-36 4A36 14 0 1 1 36 4A36 14 0 1 1-36 4Z')
  // The upper half of the band alone, from the same arcs as the ring; shading it after the gold
  // sets it behind the front. Change both paths together.
  const back = new Path2D('M-46 6A46 22 0 0 1 46 6L36 4A36 14 0 0 0-36 4Z')
  solid(g, ring, 'gold', [-18, 34])
  fill(g, back, alpha('#6A300C', 0.45))
  // Both curls start at 0, 24 and mirror each other through the sign of x. The ruby of radius 7 is
  // painted last to cover their joint.
  for (const side of [-1, 1]) {
    const curl = new Path2D(
      `M0 24C${side * 4} 6 ${side * 20} 2 ${side * 22}-12C${side * 23}-24 ${side * 8}-26 ${side * 9}-14`,
    )
    g.lineCap = 'round'
    stroke(g, curl, '#4A1E08', 12)
    stroke(g, curl, '#F6BE4A', 7.6)
    stroke(g, curl, '#FFF3C0', 2)
  }
  solid(g, disc(0, 24, 7), 'ruby', [14, 34], 0.8)
}

/** Two of them carry their rider over the clouds. */
export const fireWheel: ObjectPaint = g => {
  const flames = new Path2D()
  // Points alternate between radius 50 and 35, a step of π/11 (about 0.286) apart. Tips are pushed
  // on by 0.2: the first lies at 0.2, close to the notch at 0.286, so all flames lean the same
  // way. The first lineTo on an empty path only sets the start.
  for (let i = 0; i < 22; i++) {
    const [r, angle] = [i % 2 ? 35 : 50, (i / 11) * Math.PI]
    const lean = angle + (i % 2 ? 0 : 0.2)
    flames.lineTo(Math.cos(lean) * r, Math.sin(lean) * r)
  }
  flames.closePath()
  g.lineJoin = 'round'
  stroke(g, flames, '#5A0C14', 5)
  fill(g, flames, around(g, 0, 0, 26, 50, ['#FFF6B0', '#FFB42E', '#F0402A']))
  const wheel = disc(0, 0, 32)
  wheel.addPath(new Path2D('M-22 0A22 22 0 1 0 22 0A22 22 0 1 0-22 0Z'))
  // This dark disc and the spokes reach radius 24, while the opening of the wheel has 22. The rim
  // has to be painted after them to hide their ends, and the hub to hide where the spokes meet.
  fill(g, disc(0, 0, 24), alpha('#5A0C14', 0.75))
  for (let i = 0; i < 6; i++) {
    g.save()
    g.rotate((i / 3) * Math.PI)
    solid(g, 'M-2.4-24H2.4V0H-2.4Z', 'gold', [-26, 0], 0)
    g.restore()
  }
  solid(g, wheel, 'gold', [-34, 34])
  solid(g, disc(0, 0, 9), 'ruby', [-10, 10])
}

/** Fire in a bowl of bronze. */
export const brazier: ObjectPaint = g => {
  // The foot of the fire lies at 14, below the bowl's rim at 10, so the bowl must be painted over
  // it.
  const fire = new Path2D(
    'M-26 14C-38-6-22-16-26-34C-12-28-10-18-10-12C-10-30 8-34 2-50C22-38 16-24 16-16C20-22 22-26 20-34C40-16 34 4 26 14Z',
  )
  stroke(g, fire, '#5A0C14', 5)
  fill(g, fire, coat(g, materials.flame, -50, 16))
  fill(g, new Path2D('M-13 14C-20 0-8-6-8-18C4-12 4-4 4 0C8-4 10-8 9-13C20-2 18 8 13 14Z'), '#FFF6C0')
  solid(g, 'M-38 10H38Q34 34 12 36L16 46H-16L-12 36Q-34 34-38 10Z', 'bronze', [8, 50])
}

/** A painting of the last evening, which burns where it ends. */
export const lastScroll: ObjectPaint = g => {
  g.rotate(-0.08)
  const sheet = new Path2D('M-27-36H27V30L20 38L12 30L4 40L-6 31L-14 38L-27 30Z')
  solid(g, sheet, 'paper', [-40, 50], 0)
  inside(g, new Path2D('M-22-30H22V24H-22Z'), () => {
    g.fillStyle = down(g, -30, 24, ['#3A0C2A', '#C8362C', '#FFB04A'])
    g.fillRect(-22, -30, 44, 54)
    fill(g, disc(2, -2, 13), '#FFF0B0')
    fill(g, new Path2D('M-22 24V8L-14-2L-8 8L0 0L10 12L16 4L22 10V24Z'), '#2A081C')
  })
  // The lower edge repeats the torn points of the sheet backwards, from -27, 30 to 27, 30. Change
  // one and the other must follow, or the embers leave the paper.
  fill(g, new Path2D('M-27 30L-14 38L-6 31L4 40L12 30L20 38L27 30V22Q0 34-27 22Z'), alpha('#E0481E', 0.8))
  solid(g, rounded(-38, -46, 76, 12, 5), 'wood', [-48, -34])
  for (const side of [-1, 1]) solid(g, rounded(side * 40 - 4, -48, 8, 16, 3), 'gold', [-50, -30], 0.8)
}

/** Whoever blows it is heard far away. */
export const horn =
  (name: MaterialName, rings: MaterialName): ObjectPaint =>
  g => {
    g.rotate(-0.3)
    g.lineCap = 'round'
    // Radius and opacity of the sound waves, the farther one fainter. Both are arcs round 22, 0,
    // and they come before the horn so that it lies over them.
    for (const [r, opacity] of [
      [15, 0.95],
      [25, 0.6],
    ] as const) {
      const wave = new Path2D()
      wave.arc(22, 0, r, -0.8, 0.8)
      stroke(g, wave, alpha(materials[name].ink, opacity), 8)
      stroke(g, wave, alpha('#FFF3C0', opacity), 4)
    }
    solid(g, 'M-28 8L-14 10L-10 32H-24Z', rings, [0, 36], 0.8)
    solid(g, 'M-34-9Q-6-10 20-34V34Q-6 10-34 9Z', name, [-36, 36])
    const mouth = new Path2D()
    // The half height of 34 matches the open end of the body. The dark inside sits 1 further
    // right, so the rim is 5 thick on the left and 3 on the right.
    mouth.ellipse(20, 0, 9, 34, 0, 0, Math.PI * 2)
    solid(g, mouth, rings, [-40, 40])
    const inner = new Path2D()
    inner.ellipse(21, 0, 5, 27, 0, 0, Math.PI * 2)
    fill(g, inner, materials[name].ink)
    solid(g, rounded(-46, -12, 13, 24, 4), rings, [-14, 14], 0.8)
  }

/** It makes strong, wise or quick. */
export const fruit =
  (name: MaterialName, sign: string): ObjectPaint =>
  g => {
    stroke(g, new Path2D('M0-22C0-34 6-42 12-46'), '#2A120A', 9)
    stroke(g, new Path2D('M0-22C0-34 6-42 12-46'), '#B0744A', 4.6)
    solid(g, 'M4-28C-10-48-30-46-42-38C-34-22-14-18 4-28Z', 'green', [-50, -16], 0.8)
    const skin = new Path2D('M0-22C12-32 40-28 40 4C40 30 20 46 0 44C-20 46-40 30-40 4C-40-28-12-32 0-22Z')
    solid(g, skin, name, [-34, 50])
    // The shine has radius 22 round -16, -8, and the square of 44 fits it exactly, so it is clear
    // before it reaches the edges.
    g.fillStyle = around(g, -16, -8, 0, 22, ['rgba(255,255,255,.9)', 'rgba(255,255,255,0)'])
    g.fillRect(-38, -30, 44, 44)
    glyph(g, sign, 3, 12, 42, { fill: '#FFFFFF', under: alpha(materials[name].ink, 0.6), underWidth: 34 })
  }

export const key: ObjectPaint = g => {
  g.rotate(0.7)
  const bow = disc(0, -28, 20)
  bow.addPath(new Path2D('M-9-28A9 9 0 1 0 9-28A9 9 0 1 0-9-28Z'))
  // The shaft starts at -10 and the bow ends at -8. The bow is painted second and covers the
  // overlap, so no gap opens between them.
  solid(g, 'M-5-10H5V46H22V36H14V30H22V20H5Z', 'gold', [-12, 50])
  solid(g, bow, 'gold', [-50, -6])
  solid(g, disc(0, -28, 7), 'ruby', [-36, -20], 0.8)
}
