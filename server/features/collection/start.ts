import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { gameconf, gamedef } from '#schema/messages'
import { isNew } from '#server/accounts/testAccounts'
import { firstHeroes, usualDeck } from '#server/contests/picks'
import { diamondId, firstItemOfType, goldId } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { grantingItem } from './grants'
import { worn } from './outfit'

const { ItemType } = gameconf
const { ItemChangeReason } = gamedef
const startingHeroes = 14
const startingCards = 40
const startingGold = 78_000
const startingDiamonds = 5800

/** Things that lie in a new player's bag besides what the tables give. */
const startingTypes = [
  ItemType.ITSpeaker,
  ItemType.ITLittleSpeaker,
  ItemType.ITHeroTicket,
  ItemType.ITBuildCardTicket,
  ItemType.ITHeroSpiritTicket,
  ItemType.ITHeroSpiritExp,
  ItemType.ITHeroSpiritQuestSpeedUp,
  ItemType.ITHeroSpiritQuestRefresh,
  ItemType.ITHeroSpiritReshape,
  ItemType.ITRefineStone,
  ItemType.ITChangeNickname,
  ItemType.ITChest,
  ItemType.ITChooseGift,
  ItemType.ITHeroPieces,
  ItemType.ITGuildCreate,
  ItemType.ITOGExpelTicket,
  ItemType.ITLadderScoreProtect,
  ItemType.ITArenaHeroRefresh,
  ItemType.ITTicket,
  ItemType.ITChuanYinShi,
  ItemType.ITGuildZhaoMuLing,
]

const granting = (type: gameconf.ItemType, ids: readonly number[]) =>
  ids.flatMap(id => ({ Id: grantingItem(type, id) ?? 0, Count: 1 })).filter(each => each.Id)

// One is a gift, with which newcomers learn to change a deck.
const commonCards = () =>
  rows('cards', 'BuildCardConf')
    .filter(each => !each.HideInBook && !each.IsDynamic && each.Id !== CardDataMgr.ENZE)
    .map(each => each.Id)

/** What the decks hold with which somebody begins, each card once. */
const cardsOfDecks = (heroes: readonly number[], common: readonly number[]) => [
  ...new Set([...heroes.flatMap(usualDeck), ...common]),
]

/** Whoever really begins has gods to win. */
function giveNewcomer(player: Player): void {
  const { DefaultItems = [], DefaultDeckCards = [] } = rows('global_conf', 'GlobalConf')[0] ?? {}
  give(player, DefaultItems, ItemChangeReason.ICR_OTHER)
  // A second one would turn into pieces.
  const cards = cardsOfDecks(firstHeroes(player), DefaultDeckCards).filter(id => !(id in player.state.buildCards))
  give(player, granting(ItemType.ITCardBuild, cards), ItemChangeReason.ICR_OTHER)
}

/** Gives a new player something to play, and test accounts also something to look at. */
export function giveStart(player: Player): void {
  const { state, account } = player
  // Whoever gives cards away finds no new ones at the next login.
  if (state.day) return
  if (isNew(account)) {
    giveNewcomer(player)
    return
  }
  const silently = (packs: ItemPair[]) => give(player, packs, ItemChangeReason.ICR_OTHER)

  if (!Object.keys(state.items).length) {
    const ofTypes = startingTypes.flatMap(type => firstItemOfType(type) ?? [])
    silently([
      ...(rows('global_conf', 'GlobalConf')[0]?.DefaultItems ?? []),
      ...ofTypes.map(({ Id }) => ({ Id, Count: 10 })),
      ...[...worn].flatMap(type =>
        rows('item', 'ItemConf')
          .filter(each => each.ItemType === type && !each.ExpireType)
          .slice(0, 4)
          .map(({ Id }) => ({ Id, Count: 1 })),
      ),
      { Id: goldId, Count: startingGold },
      { Id: diamondId, Count: startingDiamonds },
    ])
  }
  const owned = Object.keys(state.heroes).length
  if (owned < startingHeroes) {
    const heroes = rows('heroes', 'HeroCardConf').filter(
      each => !each.HideInBook && !each.NotAvailable && !(each.Id in state.heroes),
    )
    // From all over the list, so that every force has some.
    const step = Math.max(1, Math.floor(heroes.length / (startingHeroes - owned)))
    const ids = heroes.filter((_, i) => i % step === 0).map(each => each.Id)
    silently(granting(ItemType.ITCardHero, ids.slice(0, startingHeroes - owned)))
  }
  const known = Object.keys(state.buildCards).length
  if (known < startingCards) {
    // First those of the decks that the player begins with.
    const cards = cardsOfDecks(firstHeroes(player), commonCards()).filter(id => !(id in state.buildCards))
    silently(granting(ItemType.ITCardBuild, cards.slice(0, startingCards - known)))
  }
}
