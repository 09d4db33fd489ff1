import { CardDataMgr } from '#common/CardDataMgr'
import type { ItemPair } from '#common/tables'
import { gameconf, gamedef } from '#schema/messages'
import { DIAMOND, firstItemOfType, GOLD, give } from '../../bag'
import type { Player } from '../../Player'
import { rows } from '../../tables'
import { grantingItem } from './grants'
import { worn } from './items'

const { ItemType } = gameconf
const { ItemChangeReason } = gamedef
const STARTING_HEROES = 14
const STARTING_CARDS = 40
const STARTING_GOLD = 80_000
const STARTING_DIAMONDS = 6000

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

/** Gives a new player something to play and to look at. */
export function giveStart(player: Player): void {
  const { state } = player
  const silently = (packs: ItemPair[]) => give(player, packs, ItemChangeReason.ICR_OTHER)
  const granting = (type: gameconf.ItemType, ids: number[]) =>
    ids.flatMap(id => ({ Id: grantingItem(type, id) ?? 0, Count: 1 })).filter(each => each.Id)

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
      { Id: GOLD, Count: STARTING_GOLD },
      { Id: DIAMOND, Count: STARTING_DIAMONDS },
    ])
  }
  const owned = Object.keys(state.heroes).length
  if (owned < STARTING_HEROES) {
    const heroes = rows('heroes', 'HeroCardConf').filter(
      each => !each.HideInBook && !each.NotAvailable && !(each.Id in state.heroes),
    )
    // From all over the list, so that every force has some.
    const step = Math.max(1, Math.floor(heroes.length / (STARTING_HEROES - owned)))
    const ids = heroes.filter((_, i) => i % step === 0).map(each => each.Id)
    silently(granting(ItemType.ITCardHero, ids.slice(0, STARTING_HEROES - owned)))
  }
  const known = Object.keys(state.buildCards).length
  if (known < STARTING_CARDS) {
    const cards = rows('cards', 'BuildCardConf').filter(
      // One is a gift, with which newcomers learn to change a deck.
      each => !each.HideInBook && !each.IsDynamic && !(each.Id in state.buildCards) && each.Id !== CardDataMgr.ENZE,
    )
    silently(
      granting(
        ItemType.ITCardBuild,
        cards.slice(0, STARTING_CARDS - known).map(each => each.Id),
      ),
    )
  }
}
