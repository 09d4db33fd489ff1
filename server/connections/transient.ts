import { logicmsg } from '#schema/messages'
import type { RequestName } from './router'

/** Read-only requests: whoever only looks leaves nothing behind. */
const looks: ReadonlySet<RequestName> = new Set([
  'CReqFriendRecommendList',
  'CReqFriendSearch',
  'CReqGameRecordDetailInfo',
  'CReqGuildJoinApplyList',
  'CReqGuildMemberList',
  'CReqGuildQueryInfo',
  'CReqGuildRankList',
  'CReqGuildRecommend',
  'CReqGuildUserGuildInfo',
  'CReqHeartBeat',
  'CReqMailGetList',
  'CReqRankList',
  'CReqSendSmsCode',
  'CReqServerTime',
  'CReqShopItemSellCount',
  'CReqSignInList',
  'CReqUserDetailInfo',
  'CReqUserGameRecord',
  'CReqUserOGExpelMapBestFinishInfo',
  'CReqUserRank',
  'CReqUserSimpleInfo',
  'CReqWorkshopHeroList',
  'CReqWorkshopUserData',
])

/** Nor do the moves of a battle leave anything, until it ends. After all other requests the account is saved. */
export const isTransient = (name: RequestName): boolean => name in logicmsg || looks.has(name)
