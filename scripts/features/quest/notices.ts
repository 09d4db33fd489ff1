/*
 * Sorts quest and sign-in messages by their id and writes each into the player's data in
 * `UserDataMgr`. Quest messages go to `questData`, sign-in messages to `signinData`. The daily
 * sign-in and the count reward also emit `NOTIFY_SIGNINDATA`, after the data is written, so that
 * listeners find the new state.
 */
import { GameCore } from '#core/GameCore'
import type { Notices } from '#core/Notices'
import { UserDataMgr } from '#core/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import type { cmsg } from '#schema/messages'

function onNotifySignInData({ LastSignTime, consecutive_sign_in_days, data }: cmsg.CNotifyUpdateDaySignInData): void {
  const { signinData } = UserDataMgr
  // Without `signData` the time is dropped, but the count of days is still kept.
  if (signinData.signData) signinData.signData.last_sign_time = LastSignTime
  signinData.consecutive_sign_in_days = consecutive_sign_in_days
  if (data) signinData.updateDaySignData(data)
  // A message without day data is announced as day 0.
  GameCore.emit(GameCore.NOTIFY_SIGNINDATA, consecutive_sign_in_days, data?.day ?? 0)
}

/** Quests and the daily sign-in. */
export const questNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTPROGRESS]: notice => UserDataMgr.questData.updateQuestProgress(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS]: notice => UserDataMgr.questData.updateQuestStatu(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA]: notice => UserDataMgr.questData.updateQuestData(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA]: ({ datas }) => {
    if (datas) UserDataMgr.questData.updateRewardedQuest(datas)
  },
  [ProtoBufId.CMSG_CNOTIFYREMOVEQUEST]: notice => UserDataMgr.questData.removeQuest(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEDAYSIGNINDATA]: onNotifySignInData,
  [ProtoBufId.CMSG_CNOTIFYUPDATEMONTHSIGNINDATA]: ({ data }) => UserDataMgr.signinData.beginMonth(data),
  [ProtoBufId.CMSG_CNOTIFYUPDATESIGNINCOUNTREWARD]: ({ sign_in_count }) => {
    UserDataMgr.signinData.updateSigninCountreward(sign_in_count)
    // Carries no arguments here, unlike after a daily sign-in, so listeners must cope without
    // them.
    GameCore.emit(GameCore.NOTIFY_SIGNINDATA)
  },
}
