// What is sold, or waits as a prize.
import { family } from '#engine'
import { paintedPicture } from '#engine/pictures'
import { alpha, down, fill, inside, type Pen, plate, stroke, wire } from '../core/brush'
import { outline } from '../core/palette'
import { qualityFrame } from '../kit/frames'
import { emblemOf } from '../things/emblems'
import { qualityHue, relief } from '../things/relief'
import { type Thing, thing } from '../world'
import { borrowed, flood, pictures, qualityTone, sign, tag, tones, word } from './looks'

function paintOffer(g: Pen, w: number, h: number, offer: Thing, id: number): void {
  inside(g, plate(4, 4, w - 8, h - 8, 12), () => {
    const person = offer.shows?.startsWith('hero') && !offer.name.includes('礼包')
    if (person) borrowed(offer.shows!)(g, w, h)
    else relief(g, w, h, emblemOf(offer, id), qualityHue(offer.quality), id, { size: 0.72 })
  })
  qualityFrame(g, w, h, offer.quality, 12, false)
}
const offers: Record<string, [w: number, h: number]> = {
  'base/shopitem/': [160, 160],
  'shop/seckill/': [240, 300],
  'shop/cardPrefab/logo_': [420, 140],
}
for (const [path, [w, h]] of Object.entries(offers)) {
  family(new RegExp(`^${path}(\\d+)$`), match => ({
    w,
    h,
    paint: g => {
      const id = Number(match[1])
      const offer = thing('goods', id)
      // Decks come from the shop or from quests.
      if (path.endsWith('logo_')) word(offer.name || thing('quest', id).name, tones.gold, 0.5)(g, w, h)
      else paintOffer(g, w, h, offer, id)
    },
  }))
}
family(/^shop\/firstRecommend\/shop_mask_\d+$/, () => ({ w: 300, h: 100, paint: flood('rgba(8,12,32,.66)') }))
family(/^wsqz\/eventReward\/(\d+)$/, match => ({
  w: 118,
  h: 118,
  paint: (g, w, h) => paintOffer(g, w, h, thing('item', Number(match[1])), Number(match[1])),
}))
family(/^competition\/prize\/\w+$/, () => ({ w: 200, h: 200, paint: sign('laurels-trophy', tones.gold) }))
pictures({ 'battlepass/bigest_reward': [240, 240, sign('queen-crown', tones.gold)] })

/** Heroes that a newcomer may choose, each for his quest; the chosen one glows. */
family(/^newbie\/(\d+)(_selected)?$/, match => ({
  w: 220,
  h: 420,
  paint: (g, w, h) => {
    const { shows, quality } = thing('quest', Number(match[1]))
    inside(g, plate(5, 5, w - 10, h - 10, 12), () => {
      const picture = paintedPicture(shows ?? 'god/雅典娜')!
      const scale = h / picture.h
      g.translate((w - picture.w * scale) / 2, 0)
      g.scale(scale, scale)
      picture.paint(g, picture.w, picture.h)
    })
    if (match[2]) {
      g.shadowColor = '#FFD88C'
      g.shadowBlur = 18
      stroke(g, plate(6, 6, w - 12, h - 12, 12), '#FFD88C', 6)
    } else qualityFrame(g, w, h, quality)
  },
}))
family(/^newbie\/(\d+)_name(?:_zh)?$/, match => ({
  w: 180,
  h: 52,
  paint: (g, w, h) => word(thing('quest', Number(match[1])).name, tones.gold)(g, w, h),
}))
family(/^newbie\/hero\/(\d+)$/, match => ({ w: 600, h: 800, paint: borrowed(`hero_transparent/${match[1]}`) }))
pictures({ 'newbie/logo_herotravel': [420, 110, word('神灵之旅', tones.gold)] })

/** Skins in their album, and the albums themselves. */
family(/^hero_skinbook\/skin_(\d+)$/, match => ({ w: 191, h: 266, paint: borrowed(`hero/${match[1]}`) }))
family(/^hero_skinbook\/skinbook_(\d+)$/, match => ({
  w: 300,
  h: 380,
  paint: (g, w, h) => {
    const { shows, quality } = thing('skinBook', Number(match[1]))
    const tone = qualityTone(quality)
    const cover = plate(4, 4, w - 8, h - 8, 14)
    fill(g, cover, down(g, 0, h, [tone.dark, '#0B1230']))
    if (shows) inside(g, cover, () => borrowed(shows)(g, w, h))
    stroke(g, plate(20, 14, w - 34, h - 28, 12), alpha(tone.main, 0.5), 1.4)
    stroke(g, cover, outline.panel, 7)
    stroke(g, cover, wire(g, 0, h), 3.4)
  },
}))
pictures({
  'battle/hero/selected_hero': [140, 44, tag('已选神灵', tones.gold)],
  'battle/hero/selecting_hero': [140, 44, tag('选择中…', tones.blue)],
  'competition/logo': [420, 120, word('全民智斗赛', tones.gold)],
})
