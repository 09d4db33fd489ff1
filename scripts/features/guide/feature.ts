/*
 * Joins the tutorial to the game: it adds two parts to the player's data, passes the server's
 * messages to them and puts an entry in the lobby's menu.
 */
import { FunctionId } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserChallengeData } from './data/UserChallengeData'
import { UserGuideData } from './data/UserGuideData'

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    guideData: UserGuideData
    challengeData: UserChallengeData
  }
}

/**
 * The parts are made once, when this module loads, so a change of player has to reset them rather
 * than replace them.
 */
export default {
  parts: {
    guideData: new UserGuideData(),
    challengeData: new UserChallengeData(),
  },
  notices: {
    [ProtoBufId.CMSG_CRESPSAVEGUIDESTEP]: answer => UserDataMgr.guideData.onSaved(answer),
    [ProtoBufId.CMSG_CNOTIFYBEGINNERCHALLENGESTAGEDATA]: ({ stages }) => UserDataMgr.challengeData.updateData(stages),
  },
  ready() {
    // Without user data the guide keeps the state it had, which at first is a finished tutorial.
    const user = GameCore.myUserData.baseInfo
    if (user) UserDataMgr.guideData.initGuide(user.guide_step, user.finished_option_guild_step)
  },
  lobby: {
    showBaoDian: {
      place: 'menu',
      order: 1,
      text: '宝典',
      functionId: FunctionId.COMPENDIUM,
      keepsPopups: true,
      press: () => void WinMgr.showWin(WinMgr.GUIDEBOOK, WinMgr.Hide),
    },
  },
} satisfies Feature
