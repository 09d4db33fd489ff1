/*
 * Starts the reshaping of a spirit, which passes three gates in order: he must be at home, the
 * player must own enough of the chosen item, and the player is asked before the request is sent.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { buyMissing } from '#ui/ways/buyMissing'
import { WinMgr } from '#ui/windows/WinMgr'

const { HERO_SPIRIT_STATUS_QUEST, HERO_SPIRIT_STATUS_GUARD_TREASURY, HERO_SPIRIT_STATUS_OG_EXPEL } =
  gamedef.HeroSpiritStatus

const whereabouts: Record<number, string> = {
  [HERO_SPIRIT_STATUS_QUEST]: words_ch.herospirit_yuanzeng,
  [HERO_SPIRIT_STATUS_GUARD_TREASURY]: words_ch.herospirit_baoku,
  [HERO_SPIRIT_STATUS_OG_EXPEL]: words_ch.herospirit_og_expel,
}

/** Whoever is elsewhere stays as he is, and so does everybody while the player lacks the things that it takes. */
export function reshape({ id, status }: gamedef.HeroSpirit, rarity: number, itemId: number): void {
  // Any status other than 0 ends the call; one without an entry in whereabouts gives an empty
  // message.
  if (status) {
    GameCore.addActionInfo(whereabouts[status] ?? '')
    return
  }
  const price = HeroSpiritDataMgr.getRareData(rarity)?.ReshapeConsumeItems?.find(({ Id }) => Id === itemId)
  // With a price of 5 and 3 in stock, 2 are missing and buyMissing is called. An item without a
  // price counts as 0, so nothing is missing.
  const missing = (price?.Count ?? 0) - UserDataMgr.getItemCount(itemId)
  if (missing > 0) buyMissing(itemId, missing)
  else WinMgr.ask(words_ch.herospirit_reshape, () => WebSocketMgr.instance.ReqHeroSpiritReshape(id))
}
