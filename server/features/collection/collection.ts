/*
 * Hands the player's items, heroes, skins, cards and titles to the client, changes the skin of a
 * hero and takes back what was lent. All parts work on the same `player.state`: `data` lists it,
 * `returnLoans` runs as the tick, and `undress` is the `lost` hook that brings the heroes in line
 * with the skins still there. A console command gives a mixed set of goods for trying out how they
 * are shown.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { firstItemOfType, goldId } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { returnLoans } from '#server/inventory/lose'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { grantingItem } from './grants'
import { giveStart } from './start'

const { ItemType } = gameconf
const { ItemChangeReason, UserDataType } = gamedef

/** Gods go back to their own looks when a lent skin is gone. */
function undress(player: Player): void {
  const { heroes, skins } = player.state
  // Works only once the skin has left `skins`. A `skin_id` of 0 stands for the hero's own looks
  // and is passed over.
  const hero = Object.values(heroes).filter(each => each.skin_id && !(each.skin_id in skins))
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

  tickFor: returnLoans,
  lost: undress,

  requests: {
    CReqSetHeroSkin(player, { hero_id, skin_id }) {
      const hero = player.state.heroes[hero_id]
      // 0 and the hero's `OriginSkin` mean the same, and both are stored as 0, so they need no
      // entry in `skins`.
      const isOrigin = !skin_id || row('heroes', 'HeroCardConf', 'Id', hero_id)?.OriginSkin === skin_id
      // The skin has to belong to this very hero. A lent one will do, as its end is not looked at.
      const isOwn = row('hero_skin', 'HeroSkinConf', 'Id', skin_id)?.HeroId === hero_id && player.state.skins[skin_id]
      if (!hero || !(isOrigin || isOwn)) return errors.notOwned
      hero.skin_id = isOrigin ? 0 : skin_id
      player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
      return { hero_id, skin_id }
    },
  },

  commands: {
    reveal: {
      help: 'gives a new god, card and skin, something owned already, and plain items at once',
      run(player) {
        const { heroes, skins, buildCards } = player.state
        const missing = (type: gameconf.ItemType, owned: object) =>
          rows('item', 'ItemConf').find(
            each => each.ItemType === type && !each.ExpireType && each.EffectId && !(each.EffectId in owned),
          )?.Id
        // With no heroes this is NaN, which matches no item, so the entry drops out below.
        const hero = Number(Object.keys(heroes)[0])
        const ids = [
          missing(ItemType.ITCardHero, heroes),
          missing(ItemType.ITCardBuild, buildCards),
          missing(ItemType.ITSkinHero, skins),
          grantingItem(ItemType.ITCardHero, hero),
          goldId,
          firstItemOfType(ItemType.ITSpeaker)?.Id,
        ]
        // Ids that were not found are left out, for instance when no card is missing any more.
        const packs = ids.flatMap(Id => (Id ? { Id, Count: Id === goldId ? 888 : 1 } : []))
        give(player, packs, ItemChangeReason.ICR_GM_ADD)
      },
    },
  },
} satisfies Feature
