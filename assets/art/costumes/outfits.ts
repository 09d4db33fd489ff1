// The wardrobe: colours, metals and what is put together from them.

import type { FigureStyle } from '#assets/art/figures/figure'
import { gold, type Metal, type Tones } from '#assets/art/figures/Person'
import type { Costume, Sun } from './costumes'
import { type CrownName, crowns } from './crowns'
import { type MantleName, mantles } from './mantles'
import type { Motif } from './motifs'

/**
 * The keys are the names that `wear` accepts as its second argument, so a misspelt metal does not
 * compile, and each entry is still checked against Metal. Outfits hold these very objects, not
 * copies: changing one while the program runs would change every outfit made of it. In the entries
 * written out here, `line` is darker than the last of the four tones. Silver and copper repeat
 * their second tone as `thread`, while obsidian and iron set a warm thread against dark tones.
 */
const metals = {
  gold,
  silver: { tones: ['#FFFFFF', '#D3E0F2', '#7E94BC', '#3C4C74'], thread: '#D3E0F2', line: '#141C38' },
  copper: { tones: ['#FFF2E8', '#F6BFA2', '#BE6A62', '#6A2C3C'], thread: '#F6BFA2', line: '#3A1020' },
  jade: { tones: ['#F2FFEC', '#A4E4BC', '#3E9C7C', '#1A5046'], thread: '#BFF0CE', line: '#0A2A24' },
  ice: { tones: ['#FFFFFF', '#BFEBFF', '#5CA8E0', '#28589C'], thread: '#CFF2FF', line: '#0C2448' },
  obsidian: { tones: ['#B9B2E6', '#4C4670', '#221D3A', '#0C0A18'], thread: '#E9BE74', line: '#05040C' },
  iron: { tones: ['#F2D8CC', '#8E6E74', '#43303C', '#1C1220'], thread: '#F0A070', line: '#0C060E' },
} satisfies Record<string, Metal>

/**
 * All five arguments are plain strings, so the compiler cannot notice two that are swapped. The
 * order is light, main, dark, deep, and cloth last: for flame the main colour is #FF7C32 and the
 * cloth #C8321E.
 */
const tones = (light: string, main: string, dark: string, deep: string, cloth: string): Tones => ({
  light,
  main,
  dark,
  deep,
  cloth,
})
/**
 * One tint can serve as the colours of a costume or as its glow, so each needs all five. The first
 * four run from light to deep, but the cloth follows no such order: that of ivory is nearly as
 * pale as its light, that of obsidian about as dark as its dark. A key must not contain a blank,
 * since `wear` splits its colours there.
 */
const tints = {
  ivory: tones('#FFFBE6', '#F4C968', '#B0762C', '#4A2C12', '#F2E8D4'),
  silver: tones('#F2F7FF', '#A6B8DA', '#4C5C88', '#161E3C', '#8494BC'),
  night: tones('#DCD0FF', '#7C62E4', '#2E2278', '#120C36', '#3C2E9A'),
  ice: tones('#E8FBFF', '#66C4F2', '#1F5F9C', '#0A2448', '#4AA4D8'),
  jade: tones('#E2FFE6', '#52C48C', '#17624A', '#06281F', '#2C8E6A'),
  flame: tones('#FFE9A0', '#FF7C32', '#A8261E', '#3A0A14', '#C8321E'),
  blossom: tones('#FFE6EE', '#F2809E', '#9C3064', '#3A0E2C', '#E0608C'),
  obsidian: tones('#CDBEFF', '#5C4C90', '#221A3E', '#08060F', '#1E1A2C'),
  storm: tones('#E6F2FF', '#6482CC', '#222E66', '#0A0F2C', '#303E7C'),
  sea: tones('#CFFFF4', '#30BCC2', '#0E5C7A', '#06243A', '#14809A'),
  crimson: tones('#FFC4AA', '#DC343A', '#6C0E22', '#22040E', '#861222'),
  amber: tones('#FFEBB4', '#F2A030', '#8C4A12', '#361608', '#C8741C'),
  violet: tones('#F4D6FF', '#B262DA', '#5C2288', '#220A3A', '#7C36A8'),
  woods: tones('#EEF8BE', '#8EB44C', '#3C5C22', '#14240E', '#587A30'),
  sand: tones('#FFF2D2', '#DAB274', '#7C5A34', '#2E2014', '#B28A54'),
  dawn: tones('#FFF2D8', '#FF9C80', '#A8487E', '#361450', '#E87C8C'),
  lapis: tones('#D2E4FF', '#3E74E0', '#15307E', '#080F36', '#1C46A8'),
}
/**
 * Taken from the keys, so a new tint can be used in `wear` without further typing. The pairs are
 * checked as well: 17 names give 17 × 17 = 289 of them beside the single names.
 */
type Tint = keyof typeof tints

/**
 * An outfit is shared by all skins whose names lead to it, so it lacks what belongs to one skin.
 * `costumeOf` adds the quality and the seed, and the shoulders only when the quality is above 4.
 * It tries the keys in the order in which they are written, so 正午女王 must stand before 正午, and 满月
 * before 月, or the shorter word would win. A name without any of the words draws an entry by its
 * seed from the whole number of entries, so adding one can change what such skins wear.
 */
type Outfit = Omit<FigureStyle, 'costume'> & { costume: Omit<Costume, 'quality' | 'seed' | 'shoulders'> }

/** Colours of cloth and sky, and after a blank those of the light; metal, what drifts, headgear, what rises behind. */
function wear(
  colors: Tint | `${Tint} ${Tint}`,
  metal: keyof typeof metals,
  motif: Motif,
  crown?: CrownName | 'own',
  mantle?: MantleName | 'none',
  { sun = 'day', ...style }: Omit<FigureStyle, 'costume'> & { sun?: Sun } = {},
): Outfit {
  // 'dawn ivory' gives the tint dawn and the glow ivory. 'sea' alone leaves the second place
  // undefined, and the default makes the glow sea too. The cast is needed because `split` answers
  // plain strings; the type of `colors` has already limited them to known names.
  const [tint, glow = tint] = colors.split(' ') as [Tint, Tint?]
  // `sun` was taken out of the options because it belongs to the costume, while the rest styles
  // the figure: { sun: 'moon', cloth: '#E6DEFA' } sends the moon here and the cloth to the outer
  // object.
  const costume = { tones: tints[tint], glow: tints[glow], metal: metals[metal], motif, sun }
  // Spreading false or undefined adds nothing, so a crown left out or given as 'own' leaves no
  // `crown` key at all, and the same holds for a mantle left out or 'none'. Those two words exist
  // to fill a place when a later argument follows, as in 百目, which keeps its own headgear but has
  // plumes. An option written as undefined is different: the `weapon` of 林中 stays as a key and can
  // blank an earlier value wherever this style is spread over it.
  return {
    ...style,
    costume: {
      ...costume,
      ...(crown && crown !== 'own' && { crown: crowns[crown] }),
      ...(mantle && mantle !== 'none' && { mantle: mantles[mantle] }),
    },
  }
}

/**
 * Given as `cloth` in the options, it lies beside the costume and leaves the tint as it is: 九霄 has
 * this cloth, while its lapis tones still hold #1C46A8. Like the metals and tints, it must be
 * defined before the table, whose calls run as soon as the module loads.
 */
const white = '#F2EBDC'

/** The first word found decides. Single signs stand last, for names that hold no whole word. */
export const outfits: Record<string, Outfit> = {
  云中: wear('dawn ivory', 'copper', 'clouds', 'feathers', 'none', { chest: 3 }),
  远行: wear('woods', 'gold', 'leaves', 'brim', 'none', { chest: 4, weapon: 'staff' }),
  霜翼: wear('lapis ice', 'ice', 'snow', 'ice', 'wings', { pose: 3, emblem: 'snowflake-1', cloth: '#DCEEFF' }),
  满月: wear('night ivory', 'gold', 'petals', 'moon', 'ribbon', { sun: 'moon', cloth: '#E6DEFA' }),
  玉兔: wear('jade', 'jade', 'petals', 'flowers', 'none', { emblem: 'rabbit', cloth: '#E4F6E6' }),
  群星: wear('night silver', 'gold', 'stars', 'stars', 'wings', { pose: 3, emblem: 'star-swirl', cloth: '#DCD6F6' }),
  橄榄: wear('woods ivory', 'gold', 'leaves', 'leaves', 'none', { chest: 5, pose: 2, emblem: 'dove', cloth: white }),
  归墟: wear('obsidian sea', 'ice', 'waves', 'coral', 'waves', { sun: 'eclipse', chest: 0, emblem: 'octopus' }),
  织星: wear('night', 'silver', 'stars', 'stars', 'none', { emblem: 'star-swirl' }),
  门神: wear('lapis ivory', 'gold', 'lights', 'general', 'flags', { chest: 0 }),
  黄金面具: wear('lapis ivory', 'gold', 'sand', 'own', 'none', { skin: 7, weapon: 'flail', emblem: 'mummy-head' }),
  百目: wear('jade sea', 'gold', 'feathers', 'own', 'plumes', { emblem: 'third-eye' }),
  火羽: wear('crimson flame', 'gold', 'embers', 'flames', 'wings', { weapon: 'sword', emblem: 'flame' }),
  采珠: wear('sea', 'silver', 'waves', 'shell', 'none', { emblem: 'coral' }),
  渔火: wear('storm amber', 'gold', 'lights', 'straw', 'none', { emblem: 'candle-flame' }),
  黑曜: wear('obsidian night', 'obsidian', 'embers', 'orb', 'crystal', { sun: 'eclipse', pose: 3 }),
  风暴: wear('storm ice', 'silver', 'bolts', 'bolts', 'throne', { emblem: 'lightning-trio' }),
  酒宴: wear('violet', 'gold', 'leaves', 'grapes', 'none', { chest: 4, emblem: 'grapes' }),
  独行: wear('silver ice', 'iron', 'snow', 'hood', 'ravens', {
    sun: 'moon',
    pose: 3,
    emblem: 'raven',
    cloth: '#3A4258',
  }),
  符文: wear('violet sea', 'gold', 'runes', 'horns', 'crystal', { pose: 3 }),
  九霄: wear('lapis ivory', 'gold', 'clouds', 'own', 'throne', { cloth: white }),
  开天: wear('obsidian amber', 'gold', 'embers', 'horns', 'rays', { sun: 'eclipse' }),
  竖琴: wear('amber ivory', 'gold', 'stars', 'leaves', 'lyre', { cloth: white }),
  琥珀: wear('amber', 'copper', 'petals', 'royal', 'wings', { emblem: 'gem-pendant' }),
  紫金: wear('violet ivory', 'gold', 'clouds', 'lotus'),
  星河: wear('night ice', 'silver', 'stars', 'moon', 'wings', { emblem: 'star-swirl' }),
  银月: wear('silver', 'silver', 'stars', 'antlers', 'none', { sun: 'moon' }),
  林中: wear('woods', 'gold', 'leaves', 'flowers', 'none', { pose: 2, emblem: 'flowers', weapon: undefined }),
  千面: wear('night violet', 'obsidian', 'feathers', 'horns', 'plumes', { sun: 'eclipse', weapon: 'blade' }),
  弄臣: wear('blossom ivory', 'gold', 'stars', 'jester', 'none', { pose: 2, weapon: undefined }),
  沧海: wear('lapis sea', 'silver', 'waves', 'coral', 'waves', { pose: 3, emblem: 'waves', look: { tint: '#2F8FC8' } }),
  日月: wear('lapis ivory', 'gold', 'stars', 'sun', 'wings', { sun: 'eclipse', emblem: 'eclipse' }),
  少年王: wear('sea ivory', 'gold', 'lights', 'lotus', 'none', { weapon: 'crook', pose: 1 }),
  斗技: wear('crimson sand', 'iron', 'sand', 'leaves', 'none', { weapon: 'trident' }),
  暗月: wear('obsidian crimson', 'obsidian', 'embers', 'moon', 'crystal', {
    sun: 'eclipse',
    emblem: 'evil-moon',
    look: { tint: '#2C2438' },
  }),
  瑶池: wear('blossom', 'copper', 'petals', 'lotus', 'ribbon'),
  夜行: wear('night silver', 'silver', 'stars', 'moon', 'none', { sun: 'moon', emblem: 'evil-moon' }),
  午后: wear('blossom ivory', 'copper', 'petals', 'flowers', 'none', { look: { tint: '#E8C6A4' } }),
  葡萄: wear('violet', 'gold', 'leaves', 'grapes', 'none', { emblem: 'grapes' }),
  新娘: wear('obsidian silver', 'silver', 'petals', 'veil', 'branches', {
    sun: 'eclipse',
    emblem: 'rose',
    cloth: '#E4E4F0',
  }),
  五色: wear('dawn ivory', 'copper', 'clouds', 'own', 'rainbow', { cloth: '#FFE6EA' }),
  抟土: wear('sand', 'gold', 'leaves', 'leaves'),
  抄经: wear('night', 'silver', 'runes', 'moon', 'none', { sun: 'moon' }),
  石榴: wear('obsidian crimson', 'gold', 'petals', 'royal', 'branches', { weapon: 'staff', cloth: '#7A1428' }),
  虹桥: wear('night dawn', 'silver', 'stars', 'feathers', 'rainbow'),
  狩月: wear('storm silver', 'silver', 'waves', 'general', 'ribbon', { sun: 'moon', emblem: 'wolf-head' }),
  麦浪: wear('woods ivory', 'gold', 'leaves', 'wheat', 'none', { emblem: 'wheat' }),
  熔岩: wear('flame', 'iron', 'embers', 'flames'),
  剑圣: wear('silver blossom', 'silver', 'petals', 'band'),
  天平: wear('ice ivory', 'gold', 'feathers', 'feathers', 'none', { cloth: '#EEF4FA' }),
  正午女王: wear('crimson flame', 'gold', 'embers', 'sun', 'rays', { look: { tint: '#FFF2DC' } }),
  永昼: wear('ivory', 'gold', 'stars', 'sun', 'wings', { emblem: 'sunrise' }),
  泛滥: wear('sea', 'jade', 'waves', 'lotus', 'none', { weapon: 'trident', pose: 3 }),
  太阳船: wear('lapis ivory', 'gold', 'waves', 'sun', 'boat'),
  正午: wear('flame ivory', 'gold', 'lights', 'royal', 'rays', { weapon: 'sun' }),
  沙暴: wear('violet sand', 'iron', 'sand', 'orb', 'fire'),
  大圣: wear('lapis ivory', 'gold', 'clouds', 'general', 'flags', { cloth: '#C8321E' }),
  取经: wear('dawn amber', 'gold', 'clouds', 'straw', 'ribbon', {
    chest: 3,
    emblem: 'scroll-unfurled',
    cloth: '#E0962E',
  }),
  莲华: wear('crimson flame', 'copper', 'petals', 'lotus', 'wheels', { emblem: 'lotus-flower' }),
  陈塘: wear('sea', 'gold', 'waves', 'own', 'none', { weapon: 'bow', pose: 3 }),
  血色: wear('obsidian crimson', 'iron', 'embers', 'own', 'fire', { sun: 'eclipse', weapon: 'axe', cloth: '#8A1424' }),
  雷霆: wear('violet ivory', 'gold', 'bolts', 'bolts', 'throne', { cloth: '#E8E0F4' }),
  白牛: wear('sea ivory', 'gold', 'petals', 'bull', 'none', { chest: 5, emblem: 'bull', cloth: white }),
  月: wear('night silver', 'silver', 'stars', 'moon', 'none', { sun: 'moon' }),
  星: wear('night', 'silver', 'stars', 'stars', 'wings'),
  雪: wear('ice', 'ice', 'snow', 'ice', 'crystal'),
  冰: wear('lapis ice', 'ice', 'snow', 'ice', 'crystal'),
  火: wear('flame', 'gold', 'embers', 'flames', 'fire'),
  雷: wear('storm ivory', 'silver', 'bolts', 'bolts', 'wings'),
  花: wear('blossom', 'copper', 'petals', 'flowers', 'ribbon'),
  海: wear('sea', 'silver', 'waves', 'coral', 'waves'),
  林: wear('woods', 'gold', 'leaves', 'antlers'),
  夜: wear('obsidian night', 'obsidian', 'stars', 'horns', 'ravens', { sun: 'eclipse' }),
  金: wear('ivory', 'gold', 'lights', 'royal', 'rays'),
}
