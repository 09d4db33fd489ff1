/*
 * Turns pieces into heroes, skins and cards, adds an animated card to a plain one, and breaks
 * plain cards down into pieces. The compose requests look up price and ownership and leave the
 * rest to `craft`, and `upgrade` does so too after checking that both cards belong together.
 * `decompose` goes the other way with `lose` and `give`. Ownership means for good throughout, so a
 * loan does not stand in the way of making the real thing, but cannot be upgraded or broken down
 * either.
 */
import type { ItemPair } from '#common/tables/rows'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { take } from '#server/inventory/bag'
import { give, stock } from '#server/inventory/give'
import { lose } from '#server/inventory/lose'
import { withBonus } from '#server/inventory/privileges'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { grantingItem } from './grants'

const { ItemType } = gameconf

/** Makes something out of pieces. The client reveals it by itself, so there is no notice of goods. */
function craft(
  player: Player,
  type: gameconf.ItemType,
  id: number,
  isOwned: boolean,
  cost: readonly ItemPair[] = [],
): number {
  const item = grantingItem(type, id)
  // Without a price the thing cannot be made. Letting an empty one through would give it away for
  // nothing.
  if (!cost.length || !item) return errors.badRequest
  if (isOwned) return errors.alreadyOwned
  // The price goes first, and only an error of 0 lets the goods in.
  const error = take(player, cost)
  if (!error) stock(player, [{ Id: item, Count: 1 }])
  return error
}

/**
 * Both a missing entry and a loan with an end give false.
 */
const isForGood = (one?: { expire_time: number }) => one?.expire_time === 0

/** The plain card goes, and the animated one takes its place in the decks. */
function decompose(player: Player, card_id: number): number {
  const { buildCards } = player.state
  const card = row('cards', 'BuildCardConf', 'Id', card_id)
  const animated = rows('cards', 'BuildCardConf').find(each => each.IsDynamic && each.TemplateId === card?.TemplateId)
  if (!card?.DecomposeGetItem?.length || card.IsDynamic) return errors.badRequest
  // The animated card must be there for good, as it fills the gap in the decks.
  if (!isForGood(buildCards[card_id]) || !animated || !isForGood(buildCards[animated.Id])) return errors.notOwned
  lose(player, { buildCards: [card_id] })
  const pieces = card.DecomposeGetItem.map(({ Id, Count }) => ({
    Id,
    Count: withBonus(player, 'BuildCardReturnBonus', Count),
  }))
  give(player, pieces, gamedef.ItemChangeReason.ICR_BUILD_CARD_DECOMPOSE)
  return 0
}

function upgrade(player: Player, { card_id, new_card_id }: cmsg.CReqUpgradeBuildCard) {
  const { buildCards } = player.state
  const old = row('cards', 'BuildCardConf', 'Id', card_id)
  const next = row('cards', 'BuildCardConf', 'Id', new_card_id)
  if (!old || !next?.IsDynamic || next.TemplateId !== old.TemplateId) return errors.badRequest
  if (!isForGood(buildCards[card_id])) return errors.notOwned
  // Either row may carry the price, and that of the plain card goes first.
  const cost = old.UpgradeToDynamicReqItem ?? next.UpgradeToDynamicReqItem
  // The plain card is not taken here. Both are owned afterwards, which is what `decompose` needs.
  const error = craft(player, ItemType.ITCardBuild, new_card_id, isForGood(buildCards[new_card_id]), cost)
  return error || { new_card_id }
}

/** Heroes, skins and cards out of pieces, and cards back into them. */
export default {
  noticesFirst: [
    'CReqComposeHeroCard',
    'CReqComposeHeroSkin',
    'CReqComposeBuildCard',
    'CReqUpgradeBuildCard',
    'CReqDecomposeBuildCard',
  ],
  requests: {
    CReqComposeHeroCard(player, { hero_id }) {
      const cost = row('heroes', 'HeroCardConf', 'Id', hero_id)?.ComposeReqItem
      const isOwned = isForGood(player.state.heroes[hero_id])
      return { error_code: craft(player, ItemType.ITCardHero, hero_id, isOwned, cost), hero_id }
    },
    CReqComposeHeroSkin(player, { skin_id }) {
      const { skins } = player.state
      // An unknown skin gives an empty object and so no price, which `craft` refuses.
      const { ComposeReqItem: cost, IsDynamic, orginSkinId = 0 } = row('hero_skin', 'HeroSkinConf', 'Id', skin_id) ?? {}
      // An animated skin is made out of the plain one.
      if (IsDynamic && !isForGood(skins[orginSkinId])) return { error_code: errors.notOwned, skin_id }
      const isOwned = isForGood(skins[skin_id])
      return { error_code: craft(player, ItemType.ITSkinHero, skin_id, isOwned, cost), skin_id }
    },
    CReqComposeBuildCard(player, { card_id }) {
      const cost = row('cards', 'BuildCardConf', 'Id', card_id)?.ComposeReqItem
      const isOwned = isForGood(player.state.buildCards[card_id])
      return { error_code: craft(player, ItemType.ITCardBuild, card_id, isOwned, cost), card_id }
    },
    CReqUpgradeBuildCard: upgrade,
    CReqDecomposeBuildCard: (player, { card_id }) => decompose(player, card_id),
  },
} satisfies Feature
