/*
 * Plugs the player's collection into the game. It supplies the data parts for heroes, skins, build
 * cards, items and decks, and its sync handlers fill them from the user data that arrives. The
 * warnings read the same parts through UserDataMgr, and the lobby entries open the windows that
 * belong to them.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserBuildCardData } from './data/UserBuildCardData'
import { UserDeckData } from './data/UserDeckData'
import { UserHeroData } from './data/UserHeroData'
import { UserItemData } from './data/UserItemData'
import { UserSkinData } from './data/UserSkinData'
import { collectionNotices } from './notices'

const { UserDataType } = gamedef

/**
 * Gives UserDataMgr.heroData and its siblings their types. The names must match the keys under
 * parts below, which supply the instances.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    heroData: UserHeroData
    skinData: UserSkinData
    buildCardData: UserBuildCardData
    itemData: UserItemData
    deckData: UserDeckData
  }
}

export default {
  parts: {
    heroData: new UserHeroData(),
    skinData: new UserSkinData(),
    buildCardData: new UserBuildCardData(),
    itemData: new UserItemData(),
    deckData: new UserDeckData(),
  },
  sync: {
    [UserDataType.UDTDeck]: ({ deck_data }) => {
      UserDataMgr.deckData.addDecks(deck_data?.decks)
      // A message without deck data or without a limit sets the limit to 0; the former value is
      // not kept.
      UserDataMgr.deckData.maxDeckCount = deck_data?.max_deck_count ?? 0
    },
    [UserDataType.UDTItem]: ({ items }) => {
      for (const item of items) {
        UserDataMgr.itemData.addItem(item)
        // The item is added before it is worn, so that wear deals with one that itemData already
        // holds.
        if (item.in_use) UserDataMgr.itemData.wear(item)
      }
    },
    [UserDataType.UDTHero]: ({ heros }) => UserDataMgr.heroData.addHeros(heros, true),
    [UserDataType.UDTSkin]: ({ skins }) => UserDataMgr.skinData.addSkins(skins, true),
    [UserDataType.UDTBuildCard]: ({ build_cards }) => UserDataMgr.buildCardData.addBuildcards(build_cards, true),
  },
  notices: collectionNotices,
  warnings: {
    [WarningEvent.item]: () => UserDataMgr.itemData.newGetCount > 0,
    [WarningEvent.illustrated]: () => {
      // Anything newly got raises this warning. Heroes and skins raise it through their quests
      // too; build cards do so only by being new.
      const { heroData, skinData, buildCardData } = UserDataMgr
      const fresh = heroData.hasNewget || skinData.hasNewget || buildCardData.hasNewget
      return fresh || heroData.hasHeroQuest || skinData.hasCollectionQuest
    },
  },
  // The quest checks for heroes and skins come first, then four parts set up their marks for what
  // is new. Decks take no part in either step.
  ready() {
    const { heroData, skinData, buildCardData, itemData } = UserDataMgr
    heroData.checkHeroCollectionQuest()
    skinData.checkSkinCollectionQuest()
    for (const part of [itemData, heroData, skinData, buildCardData]) part.initNewGet()
  },
  listen() {
    // The item's id and count go on unchanged as the arguments of the window.
    GameCore.on(GameCore.ITEM_NEEDS_HERO, (itemId, count) => {
      WinMgr.showWin(WinMgr.USEITEMFORHEROWIN, WinMgr.None, itemId, count)
    })
  },
  lobby: {
    showBook: {
      place: 'dock',
      order: 1,
      text: '神灵',
      picture: 'kit/glyph_spartan-helmet',
      press: () => void WinMgr.showWin(WinMgr.HEROBOOKWIN, WinMgr.Hide),
    },
    showBuild: {
      place: 'dock',
      order: 2,
      text: '构筑',
      functionId: FunctionId.READINESS,
      press: () => void WinMgr.showWin(WinMgr.BUILDWIN),
    },
    onClickMenu: {
      place: 'dock',
      order: 3,
      text: '图鉴',
      functionId: FunctionId.PERFECT_CODEX,
      warning: WarningEvent.illustrated,
      press: () => void WinMgr.showWin(WinMgr.ILLUSTRATEDBOOK),
    },
    showBag: {
      place: 'dock',
      order: 4,
      text: '背包',
      functionId: FunctionId.BAG,
      warning: WarningEvent.item,
      press: () => void WinMgr.showWin(WinMgr.BAG),
    },
  },
} satisfies Feature
