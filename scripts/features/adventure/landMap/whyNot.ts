import type { OuterGodsExpelMapConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'

/** Why no party of the player can set out for this map now; tickets are another matter. Empty if one can. */
export function whyNot({ HeroCount }: OuterGodsExpelMapConfRow): string {
  const { spiritData, heroData } = UserDataMgr
  if (!spiritData.hasIdleSpirit) return words_ch.wsqz_map_nospirit
  return heroData.heroCount < HeroCount ? StringUtils.Format(words_ch.wsqz_map_nohero, HeroCount) : ''
}
