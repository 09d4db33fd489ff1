/*
 * Turns the server's messages about the collection into changes of the player's data and tells the
 * rest of the game through GameCore events. collectionNotices maps each message id to a handler;
 * short ones stand in the table, longer ones above it. Handlers change the data first and emit
 * afterwards, so listeners read the new state. Answers to crafting change no collection here and
 * only prepare the reveal of what was made.
 */
import { WarningEvent } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf } from '#schema/messages'

const { ITCardHero, ITSkinHero, ITCardBuild } = gameconf.ItemType

/**
 * A single known deck is changed in place, so whoever holds the object sees the new values.
 * Anything else, a new deck or several at once, goes through addDecks.
 */
function onNotifyUpdateDeck({ decks }: cmsg.CNotifyUpdateDeck): void {
  const { deckData } = UserDataMgr
  const [deck] = decks
  const held = decks.length === 1 && deck ? deckData.getDeck(deck.id) : undefined
  // Copies only cards, hero and name; whatever else the held deck carries stays as it was.
  if (held && deck) Object.assign(held, { cards: deck.cards, hero_id: deck.hero_id, name: deck.name })
  else deckData.addDecks(decks)
  // The last argument is true only for one deck that was not held before. One known deck gives
  // false, one unknown gives true, three decks give false.
  GameCore.emit(GameCore.NOTIFY_UPDATE_DECK, held ? [held] : decks, decks.length === 1 && !held)
}

function onNotifyDeckMaxcount({ max_deck_count }: cmsg.CNotifyDeckMaxCount): void {
  // An unchanged limit raises no event.
  if (max_deck_count === UserDataMgr.deckData.maxDeckCount) return
  UserDataMgr.deckData.maxDeckCount = max_deck_count
  GameCore.emit(GameCore.Notify_DECK_MAXCOUNT)
}

/** The server sends no notice of goods for what the player made out of pieces. */
function revealCrafted(type: gameconf.ItemType, id: number, error: number): void {
  // The answer names a hero, skin or card, while the reveal needs an item, so the first item with
  // that type and effect is taken.
  const [Id] = ItemDataMgr.getitemIdsByTypeandEffect(type, id) ?? []
  if (error || !Id) return
  // Imitates the server's notice of goods with a single item, so the reveal takes the same form as
  // for received things.
  UserDataMgr.itemData.prepareShowItemData(new cmsg.CNotifyGetItems({ get_items: [{ Id, Count: 1 }] }))
}

/** Items, heroes, cards, skins and decks. */
export const collectionNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYGETITEMS]: notice => UserDataMgr.itemData.getItems(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEITEM]: ({ items }) => UserDataMgr.itemData.updateItem(items),
  [ProtoBufId.CMSG_CNOTIFYDELETEITEM]: notice => UserDataMgr.itemData.deleteItem(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD]: ({ hero }) => {
    // The quest is checked only when addHeros reports something, but the event goes out in either
    // case.
    if (UserDataMgr.heroData.addHeros(hero)) UserDataMgr.heroData.checkHeroCollectionQuest()
    GameCore.emit(GameCore.NOTIFY_UPDATEHERO)
  },
  [ProtoBufId.CMSG_CNOTIFYDELETEHEROCARD]: ({ hero_id }) => {
    UserDataMgr.heroData.deleteHero(hero_id)
    // Runs after the deletion, so the check counts without the lost hero.
    UserDataMgr.heroData.checkHeroCollectionQuest()
    GameCore.emit(GameCore.NOTIFY_UPDATEHERO)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY]: ({ data }) => {
    UserDataMgr.heroData.setHeroJourneyData(data)
    GameCore.emitWarning(WarningEvent.newBielevel)
    GameCore.emit(GameCore.NOTIFY_HeroJourneyData)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEBUILDCARD]: ({ build_cards }) => UserDataMgr.buildCardData.addBuildcards(build_cards),
  [ProtoBufId.CMSG_CNOTIFYDELETEBUILDCARD]: ({ build_card_id }) =>
    UserDataMgr.buildCardData.deleteBuildcards(build_card_id),
  [ProtoBufId.CMSG_CNOTIFYUPDATESKIN]: ({ skins }) => {
    if (UserDataMgr.skinData.addSkins(skins)) UserDataMgr.skinData.checkSkinCollectionQuest()
    GameCore.emit(GameCore.NOTIFY_UPDATESKIN, skins)
  },
  [ProtoBufId.CMSG_CNOTIFYDELETESKIN]: ({ skin_id }) => {
    UserDataMgr.skinData.deleteSkins(skin_id)
    UserDataMgr.skinData.checkSkinCollectionQuest()
    // Unlike after an update, no skins are passed here, so listeners must cope with a missing
    // argument.
    GameCore.emit(GameCore.NOTIFY_UPDATESKIN)
  },
  // A non-zero error code shows nothing.
  [ProtoBufId.CMSG_CRESPCOMPOSEHEROCARD]: ({ hero_id, error_code }) => revealCrafted(ITCardHero, hero_id, error_code),
  [ProtoBufId.CMSG_CRESPCOMPOSEHEROSKIN]: ({ skin_id, error_code }) => revealCrafted(ITSkinHero, skin_id, error_code),
  [ProtoBufId.CMSG_CRESPCOMPOSEBUILDCARD]: ({ card_id, error_code }) => revealCrafted(ITCardBuild, card_id, error_code),
  [ProtoBufId.CMSG_CNOTIFYUPDATEDECK]: onNotifyUpdateDeck,
  [ProtoBufId.CMSG_CNOTIFYREMOVEDECK]: ({ deck_id }) => {
    UserDataMgr.deckData.removeDeck(deck_id)
    GameCore.emit(GameCore.REMOVE_DECK, deck_id)
  },
  [ProtoBufId.CMSG_CNOTIFYDECKMAXCOUNT]: onNotifyDeckMaxcount,
}
