import { UserDataMgr } from '#core/player/UserDataMgr'

/** VIPs call a spirit for nothing, so many times a day. */
export const mayRecruitFree = (): boolean => UserDataMgr.vipData.canRecruitSpiritFree()

export const hasFreeRecruit = (): boolean =>
  mayRecruitFree() && UserDataMgr.instance.spiritFreeRecuitCount < UserDataMgr.vipData.getVipFreeCount()
