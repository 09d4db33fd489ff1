// The vault that a spirit guards: a golden gate, and before it what has gathered.
import { paintLand, paintRays, paintShade } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  bead,
  disc,
  down,
  fill,
  glint,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { layer } from '#assets/art/core/layers'
import { outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { paintGod } from '#assets/art/figures/named'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintCoin, paintTreasure } from '#assets/art/things/hoards'

/** Where the guard stands. */
const middle = { x: 760, y: 372 }

/**
 * x is the middle of the shaft and not its left edge. The shaft runs from the upper edge down to
 * foot, and the bands come last, so that they lie over the shaft and its grooves.
 */
function paintPillar(g: Pen, x: number, w: number, foot: number): void {
  const stone = across(g, x - w / 2, 0, x + w / 2, 0, ['#33407E', '#7C88D0', '#2E3A7C', '#121840'])
  g.fillStyle = stone
  g.fillRect(x - w / 2, 0, w, foot)
  for (let i = 1; i < 6; i++) {
    g.fillStyle = alpha('#150C28', 0.45)
    // The five grooves divide the width into sixths: at w 96 they stand 16 apart. They start at 60
    // but are foot high, so they end 60 below the foot, where the gold is painted over them later.
    g.fillRect(x - w / 2 + (i * w) / 6, 60, 3, foot)
  }
  for (const [y, h, more] of [
    [84, 34, 22],
    [126, 12, 10],
    [430, 26, 8],
    [foot - 60, 60, 24],
  ] as const) {
    // The value more is added on both sides, so a band stays centred on its pillar. For x 246, w
    // 96 and more 22 it starts at 176 and is 140 wide.
    const band = plate(x - w / 2 - more, y, w + 2 * more, h, 6)
    fill(g, band, wire(g, y, y + h))
    stroke(g, band, outline.panel, 3)
  }
}

/** The open gate: bolts in a ring, and light behind it. */
function paintGate(g: Pen, x: number, y: number): void {
  const [outer, inner] = [372, 306]
  // This disc is there for its glow alone; the next fill covers it fully without a shadow.
  withShadow(g, '#FFB84A', 70, 0, () => fill(g, disc(x, y, outer), '#8A5020'))
  fill(g, disc(x, y, outer), across(g, x - outer, y - outer, x + outer, y + outer, ['#F2C878', '#8A5026', '#4A2418']))
  stroke(g, disc(x, y, outer), outline.panel, 9)
  stroke(g, disc(x, y, outer), wire(g, y - outer, y + outer), 5)
  for (let i = 0; i < 24; i++) {
    const angle = (i / 24) * Math.PI * 2
    const r = (outer + inner) / 2
    // The bolts sit halfway between the two rims, at radius 339. Every third one is large, which
    // makes eight large ones with two small ones between each pair.
    bead(g, x + Math.cos(angle) * r, y + Math.sin(angle) * r, i % 3 ? 7 : 14)
  }
  fill(g, disc(x, y, inner), around(g, x, y, 0, inner, ['#7FB4FF', '#3A62C8', '#1C2F86', '#0C1446']))
  g.save()
  // The rays reach to 340 but the opening only to 306, so they are clipped to it. The restore has
  // to come before the strokes below, or the clip would cut away the outer half of the rim.
  g.clip(disc(x, y, inner))
  paintRays(g, x, y, { from: 20, to: 340, count: 32, color: '#CFE4FF', opacity: 0.42 })
  g.restore()
  stroke(g, disc(x, y, inner), outline.panel, 8)
  stroke(g, disc(x, y, inner), wire(g, y - inner, y + inner), 4.4)
}

/** Gold pieces up to a wavy top; the nearest lie lowest. */
function paintGold(g: Pen, w: number, h: number, top: (x: number) => number, r: number, seed: number): void {
  const next = random(seed)
  const body = new Path2D(`M0 ${h}`)
  for (let x = 0; x <= w; x += 20) body.lineTo(x, top(x))
  body.lineTo(w, h)
  fill(g, body, down(g, h * 0.5, h, ['#F4BC50', '#B8661E', '#4A2010']))
  // Each row lies 0.62 r lower than the last and is painted over it. With r 17 the rows are about
  // 10.5 apart, and the ninth lies some 84 below the wavy top. Under them the filled body closes
  // the gaps.
  for (let row = 0; row < 9; row++)
    for (let x = -r; x < w + r; x += r * 1.25) {
      const place = x + next() * r
      const y = top(place) + row * r * 0.62 + (next() - 0.5) * r * 0.4
      // A coin too far below the picture is skipped and then takes two random numbers instead of
      // four. Another h or r therefore also moves the coins that follow.
      if (y < h + r) paintCoin(g, place, y, r * (0.85 + next() * 0.3), (next() - 0.5) * 0.8)
    }
}

// Painted from far to near: sky, glow, rays, pyramid, pillars, gate, gold. The order matters,
// because the later things hide the cut edges of the earlier ones.
fixed('popup/bg_treasury', 2000, 900, (g, w, h) => {
  const { x, y } = middle
  g.fillStyle = down(g, 0, h, ['#0A0E2A', '#1C2560', '#3A3A86', '#1A1A48'])
  g.fillRect(0, 0, w, h)
  g.fillStyle = around(g, x, y, 200, 1000, [alpha('#FFC878', 0.6), alpha('#8A5AB0', 0.25), alpha('#8A5AB0', 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 340, to: 1300, count: 40, color: '#FFE7B0', opacity: 0.16 })
  paintLand(g, 'pyramid', 1240, 640, 1.6, alpha('#1E1434', 0.6))
  for (const [place, wide] of [
    [246, 96],
    [1268, 96],
    [1540, 112],
    [1850, 126],
  ] as const)
    paintPillar(g, place, wide, 660)
  paintGate(g, x, y)
  // With base 640 and high 90 the top of the gold stays between 542 and 648. The pillars end at
  // 660, so their feet are always buried; a lower hill would lay them bare.
  const hill = (base: number, high: number, shift: number) => (place: number) =>
    base - Math.abs(Math.sin(place / 260 + shift)) * high - Math.sin(place / 90) * 8
  paintGold(g, w, h, hill(640, 90, 0.4), 17, 5)
  g.fillStyle = down(g, 560, 760, [alpha('#5A2410', 0), alpha('#3A1420', 0.55)])
  g.fillRect(0, 520, w, 400)
  paintShade(g, w, 160, 0, 0.7)
})

/** The place of a guard who is still to be chosen: somebody waits in the light, and nobody sees yet who. */
fixed('adventure/treasury/vacant', 620, 620, (g, w, h) => {
  // The figure gets a layer of its own because source-atop tints whatever is already painted. On
  // the layer that is the god alone, and his transparent surroundings stay empty, so the glow
  // below follows his outline.
  const guard = layer(g, w, h, part => {
    paintGod(part, '瓦尔基里', w / 2, 232, 1.4)
    part.globalCompositeOperation = 'source-atop'
    part.fillStyle = down(part, 100, 560, [alpha('#2A4AA8', 0.86), alpha('#0E1A5A', 0.94)])
    part.fillRect(0, 0, w, h)
  })
  withShadow(g, '#CFE4FF', 22, 0, () => g.drawImage(guard, 0, 0, w, h))
})

/** So far the open lids rise above the gold. */
const lidHeight = 70

/** The nearer gold, in which the guard stands. */
fixed('adventure/treasury/gold', 2000, 300 + lidHeight, (g, w) => {
  // This h is the gold without the room for the lids, so all heights below count from the moved
  // origin. The chests may reach up to -70 there before the picture cuts them off.
  const h = 300
  g.translate(0, lidHeight)
  const top = (x: number) => 120 - Math.abs(Math.sin(x / 330 + 1.25)) * 74 - Math.sin(x / 110) * 7
  for (const [x, size] of [
    [364, 0.86],
    [1150, 0.74],
  ] as const)
    at(g, x, top(x) + 66, size, () => paintTreasure(g))
  // The gold goes over the chests and buries their lower part. The chest at x 364 stands at about
  // 135, while the gold there begins at about 69.
  paintGold(g, w, h, top, 26, 9)
  const next = random(31)
  for (let i = 0; i < 22; i++) {
    const x = next() * w
    glint(g, x, top(x) + next() * 90, 8 + next() * 14, '#FFF3CF')
  }
  g.fillStyle = down(g, 100, h, [alpha('#2A1020', 0), alpha('#1A0C20', 0.8)])
  // The darkness falls only on what is painted, so the space above the gold stays transparent and
  // shows what lies behind this picture.
  g.globalCompositeOperation = 'source-atop'
  g.fillRect(0, 0, w, h)
})
