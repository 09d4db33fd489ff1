// What is sold, or waits as a prize.

import { alpha, down, fill, inside, type Pen, plate, stroke, wire } from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { qualityFrame } from '#assets/art/kit/frames'
import { paintThing } from '#assets/art/things/relief'
import { type Thing, thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { borrowed, flood, pictures, qualityTone, sign, tag, tones, word } from './looks'

/**
 * Paints goods for the shop, prizes, skins and the covers of skin albums, mostly through families
 * whose number is looked up when the picture is painted. An offer is clipped to a rounded plate,
 * and its quality frame comes last, over the cut edge. Offers with 礼包 in their name are painted
 * without their shows; this is changed in a copy, so the thing itself stays as it was.
 */
function paintOffer(g: Pen, w: number, h: number, offer: Thing, id: number): void {
  inside(g, plate(4, 4, w - 8, h - 8, 12), () => {
    const shows = offer.name.includes('礼包') ? undefined : offer.shows
    paintThing(g, w, h, { ...offer, shows }, id)
  })
  qualityFrame(g, w, h, offer.quality, 12, false)
}
const offers: Record<string, [w: number, h: number]> = {
  'base/shopitem/': [160, 160],
  'shop/seckill/': [240, 300],
  'shop/cardPrefab/logo_': [420, 140],
}
// The path goes into the pattern unescaped. That works for letters, slashes and underscores; a dot
// in a new path would match any character.
for (const [path, [w, h]] of Object.entries(offers)) {
  family(new RegExp(`^${path}(\\d+)$`), match => ({
    w,
    h,
    paint: g => {
      const id = Number(match[1])
      // For a logo the same id may belong to goods or to a quest: an empty goods name leads to the
      // quest's name.
      const offer = thing('goods', id)
      // Decks come from the shop or from quests.
      if (path.endsWith('logo_')) word(offer.name || thing('quest', id).name, tones.gold, 0.5)(g, w, h)
      else paintOffer(g, w, h, offer, id)
    },
  }))
}
family(/^shop\/firstRecommend\/shop_mask_\d+$/, () => ({ w: 300, h: 100, paint: flood('rgba(8,12,32,.66)') }))
family(/^competition\/prize\/\w+$/, () => ({ w: 200, h: 200, paint: sign('laurels-trophy', tones.gold) }))
pictures({ 'battlepass/bigest_reward': [240, 240, sign('queen-crown', tones.gold)] })

/** Skins in their album, and the albums themselves. */
family(/^hero_skinbook\/skin_(\d+)$/, match => ({ w: 330, h: 440, paint: borrowed(`hero_big/${match[1]}`) }))
family(/^hero_skinbook\/skinbook_(\d+)$/, match => ({
  w: 300,
  h: 380,
  paint: (g, w, h) => {
    const { shows, quality } = thing('skinBook', Number(match[1]))
    const tone = qualityTone(quality)
    const cover = plate(4, 4, w - 8, h - 8, 14)
    fill(g, cover, down(g, 0, h, [tone.dark, '#0B1230']))
    // The borrowed picture is scaled to the width of the cover and hangs from its top; the clip
    // cuts what reaches below. An album without shows keeps the plain gradient.
    if (shows) inside(g, cover, () => borrowed(shows)(g, w, h))
    // The inner line keeps 20 from the left and 14 from the right, so the cover has a wider margin
    // on one side, like a book's back.
    stroke(g, plate(20, 14, w - 34, h - 28, 12), alpha(tone.main, 0.5), 1.4)
    stroke(g, cover, outline.panel, 7)
    stroke(g, cover, wire(g, 0, h), 3.4)
  },
}))
pictures({
  'battle/hero/selected_hero': [140, 44, tag('已选神灵', tones.gold)],
  'battle/hero/selecting_hero': [140, 44, tag('选择中…', tones.bronze)],
  'competition/logo': [420, 120, word('全民智斗赛', tones.gold)],
})
