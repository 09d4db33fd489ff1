/*
 * Holds the messages the client sends about decks, items, heroes, skins and build cards. Each
 * method packs its arguments under the protocol's field names and sends them by SendOnce or
 * SendData; none returns a result. Outcomes come back as separate messages, such as the composing
 * answers handled in the collection's notices.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { cmsg, gameconf, gamedef, Init } from '#schema/messages'

type DeckRecord = Init<Pick<gamedef.Deck, 'id' | 'name' | 'hero_id' | 'cards'>>

/**
 * The entries reach the sending functions through this, so they must stay methods: arrow functions
 * would not receive it.
 */
export const collectionRequests = requests({
  // The id of the record is not sent.
  CreateDeck({ name, hero_id, cards }: DeckRecord): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCREATEDECK, { name, hero_id, cards })
  },

  // Sends hero and cards but not the name, so a changed name needs ReqChangeDeckName as well.
  UpdateDeck({ id, hero_id, cards }: DeckRecord): void {
    this.SendData(ProtoBufId.CMSG_CREQUPDATEDECK, { deck_id: id, hero_id, cards })
  },

  DeleteDeck(deck_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQREMOVEDECK, { deck_id })
  },

  ReqChangeDeckName(name: string, deck_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCHANGEDECKNAME, { name, deck_id })
  },

  ReqSetShowDeck(deck_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSETSHOWDECK, { deck_id })
  },

  ReqSell(item_id: number, count: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSELLITEM, { item_id, count })
  },

  // Outside an expel map the id stays 0, and param may be left out.
  ReqUseItem(item_id: number, count: number, expel_map_id = 0, param?: Init<cmsg.CReqUseItem.Param> | null): void {
    this.SendOnce(ProtoBufId.CMSG_CREQUSEITEM, { item_id, count, expel_map_id, param })
  },

  // Despite its name it sends the message that cancels the item in use, chosen by type and not by
  // id.
  ReqInUserItem(item_type: gameconf.ItemType): void {
    this.SendData(ProtoBufId.CMSG_CREQCANCELINUSEDITEM, { item_type })
  },

  ReqComposeHeroCard(hero_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCOMPOSEHEROCARD, { hero_id })
  },

  ReqComposeHeroSkin(skin_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCOMPOSEHEROSKIN, { skin_id })
  },

  ReqComposeBuildcard(card_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCOMPOSEBUILDCARD, { card_id })
  },

  ReqDecomposeBuildcard(card_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQDECOMPOSEBUILDCARD, { card_id })
  },

  ReqUpgradeBuildCard(card_id: number, new_card_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQUPGRADEBUILDCARD, { card_id, new_card_id })
  },

  ReqSetHeroskin(hero_id: number, skin_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSETHEROSKIN, { hero_id, skin_id })
  },

  // lock_stats lists attributes by type; an empty list names none.
  ReqRefineHerocard(hero_id: number, lock_stats: readonly gameconf.HeroStatType[], save: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQREFINEHEROCARD, { hero_id, lock_stats, save })
  },

  ReqRefineHeroSave(hero_id: number, save: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQREFINEHEROSAVE, { hero_id, save })
  },
})
