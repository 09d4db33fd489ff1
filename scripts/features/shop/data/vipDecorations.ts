import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { EffectPaths } from '#ui/scene/EffectPaths'

/** An animation in place of a picture; sizes in design pixels. */
export interface VipEffect {
  path: string
  width: number
  height: number
}

/** What shows others how far a player's VIP level goes. */
export interface VipDecoration extends VipEffect {
  itemId: number
  name: string
  viplevel: number
  anchorX?: number
  anchorY?: number
}

type ByLevel = ReadonlyMap<number, VipDecoration>

const byLevel = (...decorations: VipDecoration[]): ByLevel => new Map(decorations.map(one => [one.viplevel, one]))

export const nameCards = byLevel(
  {
    viplevel: 10,
    itemId: 10101001,
    name: StringUtils.Format(words_ch.vip_mingpian, words_ch.vip10),
    path: EffectPaths.mingpian,
    width: 954,
    height: 478,
  },
  {
    viplevel: 12,
    itemId: 10101201,
    name: StringUtils.Format(words_ch.vip_mingpian, words_ch.vip12),
    path: EffectPaths.mingpian2,
    width: 954,
    height: 478,
  },
)

export const loginBroadcasts = byLevel(
  {
    viplevel: 8,
    itemId: 10100801,
    name: StringUtils.Format(words_ch.vip_loginUser, words_ch.vip8),
    path: EffectPaths.loginVip9,
    width: 608.891907,
    height: 88,
  },
  {
    viplevel: 12,
    itemId: 10101202,
    name: StringUtils.Format(words_ch.vip_loginUser, words_ch.vip12),
    path: EffectPaths.loginVip12,
    width: 609,
    height: 96,
  },
)

export const personalPages = byLevel({
  viplevel: 9,
  itemId: 10100902,
  name: words_ch.vip_persion,
  path: EffectPaths.vip_personal9bg,
  width: 721.216431,
  height: 400,
  anchorX: 0.5,
  anchorY: 0.5,
})

/** Borders of cards and titles that move. */
export const itemEffects: ReadonlyMap<number, VipEffect> = new Map([
  [800008, { path: EffectPaths.gameBorder_vip, width: 264, height: 360 }],
  [800009, { path: EffectPaths.gameBorder_vip2, width: 255, height: 349 }],
  [90007, { path: EffectPaths.vip_title9007, width: 422, height: 147 }],
  [90008, { path: EffectPaths.vip_title9008, width: 422, height: 147 }],
])
