/*
 * Connects the sign-ins to the game: it keeps their data, takes in the login data and later
 * notices, lights the red dot and adds the lobby button. Login data replaces the state silently,
 * while the notices also emit NOTIFY_SIGNINDATA, on which open views can redraw.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserSigninData } from './data/UserSigninData'

/**
 * Only tells the compiler about the part; the object itself comes from parts below, under the same
 * name.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    signinData: UserSigninData
  }
}

function onNotifySignInData({ LastSignTime, consecutive_sign_in_days, data }: cmsg.CNotifyUpdateDaySignInData): void {
  const { signinData } = UserDataMgr
  // The time goes first, because updateDaySignData emits the warning and canSigninToday reads this
  // time. The other way round, the dot could be worked out from the old date.
  if (signinData.signData) signinData.signData.last_sign_time = LastSignTime
  signinData.consecutive_sign_in_days = consecutive_sign_in_days
  if (data) signinData.updateDaySignData(data)
  GameCore.emit(GameCore.NOTIFY_SIGNINDATA, consecutive_sign_in_days, data?.day ?? 0)
}

export default {
  parts: { signinData: new UserSigninData() },
  sync: {
    [gamedef.UserDataType.UDTSignIn]: ({ sign_data }) => {
      UserDataMgr.signinData.consecutive_sign_in_days = sign_data?.consecutive_sign_in_days ?? 0
      UserDataMgr.signinData.signData = sign_data?.sign_data ?? null
    },
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATEDAYSIGNINDATA]: onNotifySignInData,
    // No event is emitted here, since beginMonth emits both the warning and NOTIFY_SIGNINDATA
    // itself.
    [ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA]: ({ data }) => UserDataMgr.signinData.beginMonth(data),
    [ProtoBufId.CMSG_CNOTIFYUPDATESIGNINCOUNTREWARD]: ({ sign_in_count }) => {
      UserDataMgr.signinData.updateSigninCountreward(sign_in_count)
      GameCore.emit(GameCore.NOTIFY_SIGNINDATA)
    },
  },
  warnings: {
    [WarningEvent.signin]: () => UserDataMgr.signinData.canSigninToday || UserDataMgr.signinData.hasCountreward,
  },
  lobby: {
    showSignin: {
      place: 'column',
      order: 1,
      text: '签到',
      functionId: FunctionId.SIGN_IN,
      warning: WarningEvent.signin,
      press: () => void WinMgr.showWin(WinMgr.SIGNIN),
    },
  },
} satisfies Feature
