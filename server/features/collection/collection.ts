import { cmsg, gameconf, gamedef } from '#schema/messages'
import { firstItemOfType, GOLD, give } from '../../bag'
import { errors } from '../../errors'
import type { Feature } from '../../Feature'
import type { Player } from '../../Player'
import { row, rows } from '../../tables'
import { grantingItem } from './grants'
import { giveStart } from './start'

const { ItemType } = gameconf
const { ItemChangeReason, UserDataType } = gamedef

/** Takes what has run out, and answers with its ids. */
function takeExpired(owned: Record<number, { expire_time: number }>, now: number): number[] {
  const ended = Object.keys(owned)
    .map(Number)
    .filter(id => owned[id]!.expire_time && owned[id]!.expire_time <= now)
  for (const id of ended) delete owned[id]
  return ended
}

/** What was lent for a time goes back. */
function expire(player: Player): void {
  const { state, server } = player
  const item_id = takeExpired(state.items, server.now)
  if (item_id.length) player.tell(cmsg.CNotifyDeleteItem, { item_id })
  const hero_id = takeExpired(state.heroes, server.now)
  if (hero_id.length) player.tell(cmsg.CNotifyDeleteHeroCard, { hero_id })
  const build_card_id = takeExpired(state.buildCards, server.now)
  if (build_card_id.length) player.tell(cmsg.CNotifyDeleteBuildCard, { build_card_id })
  const title_id = takeExpired(state.titles, server.now)
  if (title_id.length) player.tell(cmsg.CNotifyDeleteTitle, { title_id })
  const skin_id = takeExpired(state.skins, server.now)
  if (!skin_id.length) return
  player.tell(cmsg.CNotifyDeleteSkin, { skin_id })
  const hero = Object.values(state.heroes).filter(each => skin_id.includes(each.skin_id))
  for (const each of hero) each.skin_id = 0
  if (hero.length) player.tell(cmsg.CNotifyUpdateHeroCard, { hero })
}

/** What the player owns. */
export default {
  prepare: giveStart,

  data({ state }) {
    const { UDTItem, UDTHero, UDTSkin, UDTBuildCard, UDTTitle } = UserDataType
    return {
      data_types: [UDTItem, UDTHero, UDTSkin, UDTBuildCard, UDTTitle],
      items: Object.values(state.items),
      heros: Object.values(state.heroes),
      skins: Object.values(state.skins),
      build_cards: Object.values(state.buildCards),
      title: Object.values(state.titles),
    }
  },

  tickFor: expire,

  requests: {
    CReqSetHeroSkin(player, { hero_id, skin_id }) {
      const hero = player.state.heroes[hero_id]
      const isOrigin = !skin_id || row('heroes', 'HeroCardConf', 'Id', hero_id)?.OriginSkin === skin_id
      if (!hero || !(isOrigin || player.state.skins[skin_id])) return errors.notOwned
      hero.skin_id = isOrigin ? 0 : skin_id
      player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
      return { hero_id, skin_id }
    },
  },

  commands: {
    reveal: {
      help: '一次获得新神灵、新卡牌、新皮肤、重复物品和普通物品',
      run(player) {
        const { heroes, skins, buildCards } = player.state
        const missing = (type: gameconf.ItemType, owned: object) =>
          rows('item', 'ItemConf').find(
            each => each.ItemType === type && !each.ExpireType && each.EffectId && !(each.EffectId in owned),
          )?.Id
        const hero = Number(Object.keys(heroes)[0])
        const ids = [
          missing(ItemType.ITCardHero, heroes),
          missing(ItemType.ITCardBuild, buildCards),
          missing(ItemType.ITSkinHero, skins),
          grantingItem(ItemType.ITCardHero, hero),
          GOLD,
          firstItemOfType(ItemType.ITSpeaker)?.Id,
        ]
        const packs = ids.flatMap(Id => (Id ? { Id, Count: Id === GOLD ? 888 : 1 } : []))
        give(player, packs, ItemChangeReason.ICR_GM_ADD)
      },
    },
  },
} satisfies Feature
