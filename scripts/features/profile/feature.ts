import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameSettingData } from './data/GameSettingData'
import { UserInfoData } from './data/UserInfoData'
import { UserTitleData } from './data/UserTitleData'

const { UserDataType } = gamedef

declare module '#core/UserDataMgr' {
  interface UserParts {
    titleData: UserTitleData
    userInfoData: UserInfoData
    settingData: GameSettingData
  }
}

export default {
  parts: {
    titleData: new UserTitleData(),
    userInfoData: new UserInfoData(),
    settingData: new GameSettingData(),
  },
  sync: {
    [UserDataType.UDTTitle]: ({ title }) => UserDataMgr.titleData.udpateTitle(title, false),
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATETITLE]: ({ title }) => UserDataMgr.titleData.udpateTitle(title),
    [ProtoBufId.CMSG_CNOTIFYDELETETITLE]: ({ title_id }) => UserDataMgr.titleData.deleteTitle(title_id),
    [ProtoBufId.CMSG_CNOTIFYUPDATESETTING]: notice => UserDataMgr.settingData.updateSetting(notice),
  },
  ready: () => UserDataMgr.settingData.initData(),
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
