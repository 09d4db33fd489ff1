// Maps of the adventure, and modes.
import type { Land } from '#assets/art/backgrounds/scenery'
import type { ForceName } from '#assets/art/core/palette'
import { medal, pictures, type Tone, tag, tones, word } from './looks'

/**
 * Registers the names of the lands, the icons and title plates of the adventure's stages, and the
 * signs of its map. The position or key in a table becomes the number at the end of a path, so
 * reordering lands would swap their pictures. The table of modes is exported and paints nothing
 * here; it has no entry for 15, so a lookup by that number gives undefined.
 */
const { gold, blue, red, green, purple, grey, teal } = tones
/** The four lands of the adventure, by number. */
const lands: [force: ForceName, name: string, sight: Land][] = [
  ['neutral', '四域', 'peaks'],
  ['china', '华夏', 'pagoda'],
  ['norse', '北欧', 'hall'],
  ['greek', '希腊', 'temple'],
  ['egypt', '埃及', 'pyramid'],
]

/** Large letters, as on the titles of windows. */
const lettering = { color: ['#FFF7DC', '#FFD88C', '#E0A44C'], outline: '#140A1C', outlineWidth: 7 }
// Characters are set apart by a space, so 四域 becomes 四 域. The colours and outline of lettering win
// over those of gold, because word spreads the style last.
lands.forEach(([, name], i) => {
  pictures({ [`wsqz/land_name_${i}`]: [280, 150, word([...name].join(' '), gold, 0.75, lettering)] })
})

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
// One entry gives both the icon and the plate behind a title, so they agree in tone. Stages 4 and
// 100 look alike.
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

/** By the picture number of a mode. */
export const modes: Record<number, [glyph: string, force: ForceName]> = {
  1: ['fist', 'egypt'],
  2: ['crossed-swords', 'greek'],
  3: ['sword-clash', 'greek'],
  4: ['coliseum', 'egypt'],
  5: ['duality-mask', 'neutral'],
  6: ['swords-emblem', 'norse'],
  7: ['duality', 'norse'],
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
