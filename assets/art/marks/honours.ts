// What players earn and wear: titles, rings round the head, card borders, ranks, VIP marks, medals.
import { family } from '#engine'
import { alpha, around, bead, diamond, disc, down, fill, type Pen, plate, stroke, wire } from '../core/brush'
import { glyph } from '../core/glyph'
import { letter, serif } from '../core/lettering'
import { goldText, outline } from '../core/palette'
import { random } from '../core/random'
import { nineSlice, sameAs } from '../kit/nineSlice'
import { thing } from '../world'
import { medal, numbered, pictures, qualityTone, type Tone, tag, tones, word } from './looks'

const { gold, blue, red, green, purple, grey, teal } = tones
const bronze: Tone = { light: '#FFD8B0', main: '#C9793A', dark: '#6E3A16', deep: '#2A1408' }

/** A title's name between laurels. */
family(/^(?:base\/)?title\/(\d+)$/, match => ({
  w: 220,
  h: 60,
  paint: (g, w, h) => {
    const title = thing('item', Number(match[1]))
    const tone = qualityTone(title.quality)
    const shape = plate(16, 8, w - 32, h - 16, 9)
    fill(g, shape, down(g, 8, h - 8, [tone.dark, '#121C46']))
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, tone.main, 2)
    stroke(g, plate(21, 13, w - 42, h - 26, 7), alpha(tone.main, 0.4))
    for (const x of [16, w - 16]) {
      diamond(g, x, h / 2, 9, outline.tile)
      diamond(g, x, h / 2, 6.5, tone.main)
    }
    if (title.quality >= 4)
      glyph(g, 'laurel-crown', w / 2, 9, 26, { fill: goldText, under: outline.tile, underWidth: 50 })
    letter(g, title.name.replace('称号：', '') || '称号', w / 2, h / 2 + 2, {
      size: 22,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', title.quality >= 4 ? '#FFE2A6' : '#E9F2FD'],
      outline: '#070B1C',
      maxWidth: w - 64,
    })
  },
}))

/** A ring round a head: the head's picture fills 72 % of it. */
const rings: Tone[] = [bronze, red, blue, purple, gold, teal]
family(/^avatar\/(1\d{5,})$/, match => ({
  w: 140,
  h: 140,
  paint: (g, w) => paintRing(g, w, Number(match[1]) % rings.length, Number(match[1])),
}))
function paintRing(g: Pen, size: number, kind: number, seed: number): void {
  const tone = rings[kind]!
  const next = random(seed)
  const points = [8, 12, 16][Math.floor(next() * 3)]!
  const r = size * 0.38
  g.translate(size / 2, size / 2)
  for (let i = 0; i < points; i++) {
    g.save()
    g.rotate((i * Math.PI * 2) / points)
    const ray = new Path2D(`M-6-${r}L0-${r + (i % 2 ? 12 : 16)}L6-${r}Z`)
    stroke(g, ray, outline.tile, 3)
    fill(g, ray, i % 2 ? tone.main : tone.light)
    g.restore()
  }
  const ring = disc(0, 0, r)
  stroke(g, ring, outline.tile, 12)
  stroke(g, ring, down(g, -r, r, [tone.light, tone.main, tone.dark, tone.main]), 8)
  stroke(g, disc(0, 0, r - 4), alpha('#FFFFFF', 0.55), 1.2)
  for (let i = 0; i < 4; i++) {
    const angle = (i * Math.PI) / 2 + Math.PI / 4
    bead(g, Math.cos(angle) * r, Math.sin(angle) * r, 5)
  }
  diamond(g, 0, r, 8, outline.tile)
  diamond(g, 0, r, 5.5, tone.light)
}
for (let n = 0; n <= 5; n++) {
  const { main, dark, light } = qualityTone(n)
  const ring = (g: Pen, w: number, h: number) => {
    const shape = disc(w / 2, h / 2, w / 2 - 4)
    stroke(g, shape, outline.tile, 7)
    stroke(g, shape, down(g, 0, h, [light, main, dark, main]), 4)
  }
  pictures({ [`base/baseui/head_rare_${n}`]: [110, 110, ring], [`base/quality/bg_pinzhi_0${n}`]: [110, 110, ring] })
}

/** Borders of a card in battle. Each has a crest of its own. */
const borders: Record<number, [crest: string, tone: Tone]> = {
  800001: ['shield', blue],
  800002: ['anvil', bronze],
  800003: ['laurels', green],
  800004: ['big-wave', teal],
  800005: ['round-star', grey],
  800008: ['sun', gold],
  800009: ['crown', purple],
}
family(/^gameborder\/(\d+)$/, match => ({
  w: 200,
  h: 274,
  slice: [40, 44, 40, 44],
  paint: (g, w, h) => {
    const [crest, { light, main, dark }] = borders[Number(match[1])] ?? ['round-star', grey]
    const shape = plate(7, 10, w - 14, h - 17, 13)
    stroke(g, shape, outline.tile, 8)
    stroke(g, shape, down(g, 0, h, [light, main, dark, main, light]), 5)
    stroke(g, plate(12, 15, w - 24, h - 27, 12), alpha(light, 0.5))
    for (const x of [12, w - 12]) {
      for (const y of [15, h - 12]) {
        diamond(g, x, y, 8, outline.tile)
        diamond(g, x, y, 6, main)
        diamond(g, x, y, 2.5, '#FFFFFF')
      }
    }
    fill(g, disc(w / 2, 14, 13), outline.tile)
    fill(g, disc(w / 2, 14, 11), around(g, w / 2, 10, 0, 14, [main, dark]))
    glyph(g, crest, w / 2, 14, 16, { fill: '#FFFFFF' })
  },
}))

/** The emblems of the ladder's leagues: a shield in laurels, richer with each. */
const leagues: [name: string, numeral: string, tone: Tone][] = [
  ['未定级', '—', grey],
  ['入门', 'I', bronze],
  ['初级', 'II', grey],
  ['中级', 'III', green],
  ['高级', 'IV', blue],
  ['大师', 'V', purple],
  ['巅峰', 'VI', gold],
]
function paintLeague(g: Pen, size: number, league: number): void {
  const [, numeral, { light, main, dark, deep }] = leagues[Math.min(league, 6)]!
  g.scale(size / 160, size / 160)
  if (league >= 4) {
    g.fillStyle = around(g, 80, 80, 0, 80, [alpha(main, 0.6), alpha(main, 0)])
    g.fillRect(0, 0, 160, 160)
  }
  if (league > 0) glyph(g, 'laurels', 80, 78, 150, { fill: [light, main, dark], under: deep, underWidth: 18 })
  const shield = new Path2D('M80 26L122 40V82C122 110 102 126 80 136C58 126 38 110 38 82V40Z')
  fill(g, shield, down(g, 26, 136, [light, main, dark]))
  stroke(g, shield, deep, 6)
  stroke(g, shield, '#FFF3CF', 2)
  letter(g, numeral, 80, 80, {
    size: 46,
    weight: 900,
    font: serif,
    align: 'center',
    color: '#FFFDF0',
    outline: deep,
    outlineWidth: 3,
    maxWidth: 66,
  })
  if (league >= 5) glyph(g, 'crown', 80, 20, 42, { fill: goldText, under: deep, underWidth: 40 })
}
family(/^(laddericon\/ladder|popup\/ladder\/ladder_s)_(\d+)$/, match => {
  const size = match[1]!.startsWith('popup') ? 64 : 160
  return { w: size, h: size, paint: g => paintLeague(g, size, Number(match[2])) }
})
pictures({
  'base/userinfo/bg_zanwuduanwei': [160, 160, g => paintLeague(g, 160, 0)],
  'base/userinfo/bg_zanwupaiwei': [160, 160, g => paintLeague(g, 160, 0)],
})
/** The 21 steps by name: three in the first leagues, five later, none at the peak. */
const steps = ['入门', '初级', '中级', '高级', '大师'].flatMap((name, i) =>
  ['I', 'II', 'III', 'IV', 'V'].slice(0, i < 3 ? 3 : 5).map(step => `${name} ${step}`),
)
const leagueOf = (rank: number) => (rank > 19 ? 6 : rank > 14 ? 5 : rank > 9 ? 4 : Math.ceil(rank / 3))
for (let rank = 1; rank <= 21; rank++) {
  const tone = leagues[leagueOf(rank)]![2]
  pictures({ [`popup/ladder/rank_${rank}`]: [140, 44, word(steps[rank - 1] ?? '巅峰', tone, 0.72)] })
}
pictures({
  'popup/ladder/start': [36, 36, star(gold)],
  'popup/ladder/bg_start': [36, 36, star({ ...blue, light: '#33488E', main: '#1E2E66' })],
})
function star({ light, main, deep }: Tone): (g: Pen, w: number, h: number) => void {
  return (g, w, h) => {
    const shape = new Path2D()
    for (let i = 0; i < 10; i++) {
      const r = (w / 2 - 3) * (i % 2 ? 0.48 : 1)
      const angle = (i * Math.PI) / 5 - Math.PI / 2
      shape.lineTo(w / 2 + Math.cos(angle) * r, h / 2 + Math.sin(angle) * r)
    }
    shape.closePath()
    g.lineJoin = 'round'
    stroke(g, shape, deep, 4)
    fill(g, shape, down(g, 0, h, [light, main]))
  }
}

/** The first three of a list. */
const places = [gold, { ...grey, main: '#B9C6E6', dark: '#56648C' }, bronze]
places.forEach((tone, i) => {
  pictures({
    [`base/rank/rank_${i + 1}`]: [
      48,
      56,
      (g, w) => {
        glyph(g, 'laurels', w / 2, 26, 50, { fill: [tone.light, tone.main], under: tone.deep, underWidth: 30 })
        g.translate(w / 2 - 15, 10)
        medal(String(i + 1), tone, true)(g, 30, 30)
      },
    ],
  })
  nineSlice(`base/rank/bg_db_0${i + 1}`, 240, 74, 16, (g, w, h) => {
    const shape = plate(1, 1, w - 2, h - 2, 10)
    fill(g, shape, down(g, 0, h, [alpha(tone.dark, 0.8), alpha('#10193E', 0.85)]))
    stroke(g, shape, alpha(tone.main, 0.8), 1.4)
  })
})
for (let n = 1; n <= 5; n++) {
  sameAs(n <= 3 ? `base/rank/bg_db_0${n}` : 'kit/row', [`popup/competition/bg_prize_${n}`])
}

/** From silver to the light of the gods. */
const vips = [grey, grey, bronze, bronze, green, green, blue, blue, purple, purple, red, gold, gold]
family(/^vip\/viplv2?\/V(\d+)$/, match => ({
  w: 72,
  h: 34,
  paint: (g, w, h) => {
    const level = Number(match[1])
    const { light, main, dark, deep } = vips[Math.min(level, 12)]!
    const shape = plate(12, 5, w - 15, h - 10, 6)
    fill(g, shape, down(g, 5, h - 5, [main, dark]))
    stroke(g, shape, outline.tile, 4)
    stroke(g, shape, level >= 10 ? wire(g, 0, h) : light, 1.6)
    glyph(g, level >= 10 ? 'crown' : 'cut-diamond', 15, h / 2, 30, {
      fill: ['#FFFFFF', light],
      under: deep,
      underWidth: 44,
    })
    letter(g, `V${level}`, w / 2 + 14, h / 2 + 1, {
      size: 19,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFFFF', light],
      outline: deep,
      outlineWidth: 1.8,
      maxWidth: 34,
    })
  },
}))

/** Cups of the arena, from wood to the light of the gods, by wins. */
const cups: Tone[] = [bronze, grey, bronze, bronze, bronze, grey, grey, blue, gold, gold, teal, purple, gold]
family(/^arena_cup\/(\d+)$/, match => ({
  w: 160,
  h: 160,
  paint: (g, w, h) => {
    const wins = Math.min(Number(match[1]), 12)
    const { light, main, dark, deep } = cups[wins]!
    g.fillStyle = around(g, w / 2, h / 2, 0, w / 2, [alpha(main, 0.15 + wins * 0.04), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    const name = wins >= 10 ? 'laurels-trophy' : 'trophy-cup'
    glyph(g, name, w / 2, h / 2, w * 0.84, { fill: [light, main, dark], under: deep, underWidth: 22 })
  },
}))

/** What the best player of a battle is praised for. */
const titles: Record<string, string> = {
  1: '全场最佳',
  2: '输出之王',
  3: '铜墙铁壁',
  4: '妙手回春',
  5: '致命一击',
  6: '决斗大师',
}
family(/^mvp\/(.+)$/, match => ({ w: 120, h: 40, paint: tag(titles[match[1]!] ?? '战功卓著', gold) }))
numbered('guild/icon_', 44, 44, { 1: medal('crown', gold), 2: medal('laurels', blue), 3: medal('person', grey) })
numbered('guild/icon_leader/icon_', 64, 64, {
  1: medal('crown', gold),
  2: medal('laurels', blue),
  3: medal('person', grey),
})
