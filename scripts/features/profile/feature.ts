/*
 * Ties the profile to the rest of the game: it adds parts to the player's data, routes synced data
 * and server notices to them, and puts a button for codes into the lobby menu. The handlers reach
 * the parts through UserDataMgr and not through the instances made here.
 */
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GameSettingData } from './data/GameSettingData'
import { UserInfoData } from './data/UserInfoData'
import { UserTitleData } from './data/UserTitleData'

const { UserDataType } = gamedef

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    titleData: UserTitleData
    userInfoData: UserInfoData
    /**
     * Declared for the types alone: `parts` below creates the other two, and this line makes no
     * instance.
     */
    settingData: GameSettingData
  }
}

/** The profile shows the deck as soon as the server agrees. */
function onShowDeck({ error_code, deck_id }: cmsg.CRespSetShowDeck): void {
  // A refusal leaves the deck shown so far untouched.
  if (error_code) return
  const deck = UserDataMgr.deckData.getDeck(deck_id)
  const { baseInfo } = GameCore.myUserData
  if (!deck || !baseInfo) return
  const { hero_id: hero, cards: build_cards } = deck
  const skin_id = UserDataMgr.heroData.getHeroSkinId(hero)
  // The answer names the deck by its id, so what is shown is put together from the player's own
  // data. It must be in place before emitUserInfo tells the listeners to look.
  baseInfo.show_deck_data = new gamedef.ShowDeckData({ hero, build_cards, skin_id })
  GameCore.emitUserInfo()
}

export default {
  parts: {
    titleData: new UserTitleData(),
    userInfoData: new UserInfoData(),
  },
  sync: {
    // Passes false where the notice below leaves the second argument to its default.
    [UserDataType.UDTTitle]: ({ title }) => UserDataMgr.titleData.udpateTitle(title, false),
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATETITLE]: ({ title }) => UserDataMgr.titleData.udpateTitle(title),
    [ProtoBufId.CMSG_CNOTIFYDELETETITLE]: ({ title_id }) => UserDataMgr.titleData.deleteTitle(title_id),
    [ProtoBufId.CMSG_CRESPSETSHOWDECK]: onShowDeck,
    [ProtoBufId.CMSG_CNOTIFYUPDATESETTING]: notice => UserDataMgr.settingData.updateSetting(notice),
  },
  ready() {
    UserDataMgr.settingData.initData()
    UserDataMgr.userInfoData.forgetQuestions()
  },
  lobby: {
    clickChangeCode: {
      place: 'menu',
      order: 2,
      text: '兑换码',
      picture: 'kit/glyph_ticket',
      press: () => void WinMgr.showWin(WinMgr.SETTING, WinMgr.Hide, 3),
    },
  },
} satisfies Feature
