/*
 * Holds the fixed looks that come with VIP levels, as maps from level to decoration, and the
 * animated borders and titles, as a map from item id to animation. `UserVipData` exposes the maps
 * and fills the gaps between levels, so an entry for a new level may also need a change to the
 * clamping there. The names are put together once, when the module loads, so the texts must be
 * ready by then.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { EffectPaths } from '#ui/scene/EffectPaths'

/** An animation in place of a picture; sizes in design pixels. */
export interface VipEffect {
  path: string
  size: { width: number; height: number }
}

/** What shows others how far a player's VIP level goes. */
export interface VipDecoration {
  /** The item that stands for it. */
  id: number
  name: string
  effPath: string
  size: { width: number; height: number }
  /**
   * The key in the map, and so the level from which the look is used.
   */
  viplevel: number
  /**
   * Set for the personal page alone; the other looks leave it out.
   */
  anchorPoint?: { x: number; y: number }
}

type ByLevel = ReadonlyMap<number, VipDecoration>

/**
 * Keyed by `viplevel`; of two decorations with the same level in one call, the later one would
 * win.
 */
const byLevel = (...decorations: VipDecoration[]): ByLevel => new Map(decorations.map(one => [one.viplevel, one]))

/**
 * No entry for 11: `getUserTipsBgByVipLevel` gives that level the card of 10.
 */
export const nameCards = byLevel(
  {
    viplevel: 10,
    id: 10101001,
    name: StringUtils.Format(words_ch.vip_mingpian, words_ch.vip10),
    effPath: EffectPaths.mingpian,
    size: { width: 954, height: 478 },
  },
  {
    viplevel: 12,
    id: 10101201,
    name: StringUtils.Format(words_ch.vip_mingpian, words_ch.vip12),
    effPath: EffectPaths.mingpian2,
    size: { width: 954, height: 478 },
  },
)

/**
 * Levels 9 to 11 have no entry and get that of 8 through `getLoginCardItemInfo`.
 */
export const loginBroadcasts = byLevel(
  {
    viplevel: 8,
    id: 10100801,
    name: StringUtils.Format(words_ch.vip_loginUser, words_ch.vip8),
    effPath: EffectPaths.loginVip9,
    size: { width: 608.891907, height: 88 },
  },
  {
    viplevel: 12,
    id: 10101202,
    name: StringUtils.Format(words_ch.vip_loginUser, words_ch.vip12),
    effPath: EffectPaths.loginVip12,
    size: { width: 609, height: 96 },
  },
)

/**
 * A single look, which `getPostCardItemInfo` uses for level 9 and everything above.
 */
export const personalPages = byLevel({
  viplevel: 9,
  id: 10100902,
  name: words_ch.vip_persion,
  effPath: EffectPaths.vip_personal9bg,
  size: { width: 721.216431, height: 400 },
  anchorPoint: { x: 0.5, y: 0.5 },
})

/** Borders of cards and titles that move. */
export const itemEffects: ReadonlyMap<number, VipEffect> = new Map([
  [800008, { path: EffectPaths.gameBorder_vip, size: { width: 264, height: 360 } }],
  [800009, { path: EffectPaths.gameBorder_vip2, size: { width: 255, height: 349 } }],
  [90007, { path: EffectPaths.vip_title9007, size: { width: 422, height: 147 } }],
  [90008, { path: EffectPaths.vip_title9008, size: { width: 422, height: 147 } }],
])
