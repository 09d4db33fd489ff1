// Maps of the adventure, and modes.
import { family } from '#engine'
import { coast } from '../adventure/islands'
import { type Land, paintClouds, paintLand, paintRays, paintSky } from '../backgrounds/scenery'
import { alpha, down, inside, mix, type Pen, plate, stroke, wire } from '../core/brush'
import { type ForceName, forces, outline } from '../core/palette'
import { random } from '../core/random'
import { forceHue, relief } from '../things/relief'
import { forceTone, medal, pictures, type Tone, tag, tones, word } from './looks'

const { gold, blue, red, green, purple, grey, teal } = tones
/** The four lands of the adventure, by number. */
const lands: [force: ForceName, name: string, sight: Land][] = [
  ['neutral', '四域', 'peaks'],
  ['china', '华夏', 'pagoda'],
  ['norse', '北欧', 'hall'],
  ['greek', '希腊', 'temple'],
  ['egypt', '埃及', 'pyramid'],
]
const landOf = (map: number) => lands[1 + (Math.floor((map - 1) / 4) % 4)]!

lands.forEach(([force, name], i) => {
  pictures({ [`wsqz/land_name_${i}`]: [220, 72, word(name, forceTone(force))] })
})

/** Far land under its own sky. */
function paintView(g: Pen, w: number, h: number, [force, , sight]: (typeof lands)[number], seed: number): void {
  const { light, main, dark, deep } = forces[force]
  const next = random(seed)
  const ground = h * 0.72
  paintSky(g, w, h, [deep, dark, mix(dark, main, 0.6), light], seed)
  paintRays(g, w * 0.5, h * 0.4, { from: 20, to: w, count: 26, color: '#FFE2A6', opacity: 0.14 })
  const scale = h / 420
  for (const sights of [['peaks', 0.75] as const, [sight, 1.1] as const]) {
    const [shown, size] = sights
    for (let i = 0; i < 3; i++) {
      const x = w * (next() * 1.1 - 0.2)
      paintLand(
        g,
        shown,
        x,
        ground,
        size * scale * (0.7 + next() * 0.5),
        mix(dark, main, size - 0.6),
        alpha('#FFE2A6', 0.5),
      )
    }
  }
  paintClouds(g, w, h, { y: ground, colors: [light, main, dark], size: scale * 0.6, seed: seed + 1 })
  paintClouds(g, w, h, { y: h * 0.86, colors: [main, dark, deep], size: scale * 0.8, seed: seed + 2 })
}
family(/^wsqz\/landmap_bg_(\d+)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => paintView(g, w, h, lands[Number(match[1]) % 5]!, Number(match[1])),
}))

/** A map on its land: an island of stone, alone, chosen, or under the pointer. */
family(/^wsqz\/landMap\/map_(bg|border|hover)_(\d+)$/, match => ({
  w: 300,
  h: 220,
  paint: (g, w, h) => {
    const map = Number(match[2])
    const land = landOf(map)
    const rim = coast(random(map * 31), w / 2 - 14, h / 2 - 14, w / 2, h / 2)
    if (match[1] === 'bg') {
      inside(g, rim, () => paintView(g, w, h, land, map))
      stroke(g, rim, outline.tile, 7)
      stroke(g, rim, wire(g, 0, h), 2.6)
      return
    }
    const lit = match[1] === 'border' ? '#FFD88C' : '#CFE4FF'
    g.shadowColor = lit
    g.shadowBlur = 16
    stroke(g, rim, lit, 5)
  },
}))

const stages: Record<string, [name: string, tone: Tone]> = {
  1: ['entry-door', blue],
  2: ['exit-door', gold],
  3: ['shop', green],
  4: ['crossed-swords', red],
  5: ['compass', teal],
  100: ['crossed-swords', red],
  101: ['horned-helm', purple],
  102: ['dragon-head', gold],
}
for (const [n, [name, tone]] of Object.entries(stages)) {
  pictures({
    [`adventure/wsqz/monster_icon_${n}`]: [48, 48, medal(name, tone)],
    [`adventure/wsqz/monster_title_bg_${n}`]: [240, 48, tag('', tone)],
  })
}
pictures({
  'adventure/wsqz/bg_biaoshi_rukou': [72, 32, tag('入口', blue)],
  'adventure/wsqz/bg_biaoshi_chukou': [72, 32, tag('出口', gold)],
  'adventure/wsqz/bg_xuanzeditu_tu_01': [52, 52, medal('compass', gold)],
  'adventure/wsqz/bg_xuanzeditu_tu_02': [52, 52, medal('compass', grey)],
})
family(/^adventure\/spirit_questbg_(\d+)$/, match => ({
  w: 360,
  h: 480,
  paint: (g, w, h) => {
    const land = lands[Number(match[1]) % 5]!
    const shape = plate(4, 4, w - 8, h - 8, 14)
    inside(g, shape, () => {
      paintView(g, w, h, land, Number(match[1]) + 40)
      g.fillStyle = down(g, h * 0.3, h, [alpha('#0A1030', 0), alpha('#0A1030', 0.92)])
      g.fillRect(0, h * 0.3, w, h)
    })
    stroke(g, shape, outline.tile, 6)
    stroke(g, shape, wire(g, 0, h), 3)
  },
}))

/** By the picture number of a mode. */
export const modes: Record<number, [glyph: string, force: ForceName]> = {
  1: ['fist', 'egypt'],
  2: ['crossed-swords', 'greek'],
  3: ['sword-clash', 'greek'],
  4: ['coliseum', 'egypt'],
  5: ['duality-mask', 'neutral'],
  6: ['swords-emblem', 'norse'],
  7: ['three-friends', 'norse'],
  8: ['dragon-head', 'china'],
  9: ['drakkar', 'norse'],
  10: ['knight-banner', 'china'],
  11: ['mountaintop', 'greek'],
  12: ['brain', 'neutral'],
  13: ['scroll-unfurled', 'china'],
  14: ['sunrise', 'egypt'],
  16: ['sunset', 'norse'],
  17: ['paper-lantern', 'china'],
}
family(/^mode\/mode_(\d+)$/, match => ({
  w: 324,
  h: 410,
  paint: (g, w, h) => {
    const [sign, force] = modes[Number(match[1])] ?? ['star-swirl', 'neutral']
    const shape = plate(4, 4, w - 8, h - 8, 18)
    inside(g, shape, () => {
      relief(g, w, h, sign, forceHue(forces[force]), Number(match[1]), { size: 0.76, middle: 0.42 })
      g.fillStyle = down(g, h * 0.66, h, [alpha(forces[force].deep, 0), alpha(forces[force].deep, 0.95)])
      g.fillRect(0, h * 0.66, w, h)
    })
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, wire(g, 0, h), 3.4)
    stroke(g, plate(13, 13, w - 26, h - 26, 15), alpha('#FFE7B0', 0.4))
  },
}))
