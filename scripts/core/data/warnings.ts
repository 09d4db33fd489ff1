/*
 * Decides whether a red dot shows by reading the player's stores at the moment of the question.
 * Nothing is remembered or listened to here, so a dot is only as fresh as the last call, and
 * whoever changes a store has to see that it is asked again. The table is partial: a kind without
 * a rule gives undefined, which a caller must check before calling it.
 */
import { WarningEvent } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { UserConfMgr } from '#common/UserConfMgr'
import { SocialDataMgr } from '#features/social/SocialDataMgr'
import { gamedef } from '#schema/messages'
import { GameCore } from '../GameCore'
import { UserDataMgr } from '../UserDataMgr'

/**
 * Passed as a level, it asks about all VIP levels together.
 */
const ANY_VIP_LEVEL = 9999

const questWaits = (kind: WarningEvent) => UserDataMgr.questData.getCompleteQuestCount(kind) > 0

function unread(userId: number, fromFriends: boolean): boolean {
  const social = SocialDataMgr.instance
  // Player 0 is nobody in particular: unread(0, true) asks for any new message from friends,
  // unread(20, true) for those of player 20.
  return userId ? social.getUnReadPrivateNum(userId, fromFriends) > 0 : social.hasNewMessage(fromFriends)
}

function rankRewardWaits(ladderType: number): boolean {
  const own = UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType)
  if (!own) return false
  // Relies on rewards in ascending Rank, since the first one out of reach ends the search. With
  // rank 5 and rewards at 3, 5 and 8: if only 3 was taken, 5 gives true; if both were, 8 gives
  // false.
  for (const { Rank } of ModeDataMgr.getLadderReward(own.season_id, ladderType)) {
    if (own.rank < Rank) return false
    if (!own.rank_rewards[Rank]) return true
  }
  return false
}

function heroQuestWaits(ladderType: number): boolean {
  const complete = gamedef.LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_COMPLETE
  // A ladder without quest data gives undefined, which counts as nothing waiting.
  return UserDataMgr.ladderData.getQuestType(ladderType)?.quests.some(quest => quest.status === complete) ?? false
}

function vipRewardWaits(level: number): boolean {
  const { vipData } = UserDataMgr
  if (level !== ANY_VIP_LEVEL) return vipData.getVipRedPoint(level)
  // Levels begin at 1 and indexes at 0, so the first row asks about level 1.
  return UserConfMgr.vipDatas.some((_, index) => vipData.getVipRedPoint(index + 1))
}

/** When each red dot shows. The parameter is a ladder, a player or a VIP level. Other kinds never show. */
export const warnings: Partial<Record<WarningEvent, (parameter: number) => boolean>> = {
  [WarningEvent.quest_win_lobby]: () =>
    UserDataMgr.heroData.exclusiveCompleteQuestIds.size > 0 ||
    questWaits(WarningEvent.quest_win_lobby) ||
    UserDataMgr.activityData.isLevelGiftRed,
  // The dot of the whole pass shows as soon as one of the two below would, or when canReward is
  // set.
  [WarningEvent.pbpass]: () =>
    questWaits(WarningEvent.pbPassSeason) || questWaits(WarningEvent.pbPassWeek) || UserDataMgr.bpData.canReward,
  [WarningEvent.pbPassSeason]: () => questWaits(WarningEvent.pbPassSeason),
  [WarningEvent.pbPassWeek]: () => questWaits(WarningEvent.pbPassWeek),
  [WarningEvent.item]: () => UserDataMgr.itemData.newGetCount > 0,
  [WarningEvent.announce]: () => UserDataMgr.instance.hasUnreadAnnounce,
  [WarningEvent.signin]: () => UserDataMgr.signinData.canSigninToday || UserDataMgr.signinData.hasCountreward,
  [WarningEvent.recruit]: () => UserDataMgr.instance.freeRecruitCount > 0,
  [WarningEvent.heroSpiritRecruit]: () => UserDataMgr.instance.freeSpiritRecruitCount > 0,
  [WarningEvent.illustrated]: () => {
    const { heroData, skinData, buildCardData } = UserDataMgr
    const fresh = heroData.hasNewget || skinData.hasNewget || buildCardData.hasNewget
    return fresh || heroData.hasHeroQuest || skinData.hasCollectionQuest
  },
  [WarningEvent.mail]: () => UserDataMgr.mailData.needWarning,
  [WarningEvent.friend]: () => SocialDataMgr.instance.isAcceptFriend,
  [WarningEvent.privatemessage]: userId => unread(userId, true),
  [WarningEvent.privateOthermessage]: userId => unread(userId, false),
  [WarningEvent.vipReward]: vipRewardWaits,
  [WarningEvent.ladderReward]: rankRewardWaits,
  [WarningEvent.ladderTask]: heroQuestWaits,
  // Sums up the two ladder dots above for the same ladder.
  [WarningEvent.ladderTotal]: ladderType => heroQuestWaits(ladderType) || rankRewardWaits(ladderType),
  // A card owes something only while it is active and today's reward is still to be taken.
  [WarningEvent.actWeekCard]: () =>
    UserDataMgr.activityData.isWeekActive && !UserDataMgr.activityData.isTodayWeekReward,
  [WarningEvent.actMonthCard]: () =>
    UserDataMgr.activityData.isMonthActive && !UserDataMgr.activityData.isTodayMonthReward,
  [WarningEvent.sevenDay]: () =>
    UserDataMgr.activityData.isSevenLoginRed || UserDataMgr.activityData.isSevenDailyDayRed,
  [WarningEvent.shopDailySign]: () =>
    UserDataMgr.questData.questIsComplete(GameCore.globalData?.SpecialShopQuestId ?? 0),
  [WarningEvent.newBielevel]: () =>
    UserDataMgr.questData.hasNewBieTravelReward || UserDataMgr.questData.newBieCompleteIds.length > 0,
  [WarningEvent.kaifu]: () => UserDataMgr.questData.hasKaifuCompleteIds(),
  [WarningEvent.wsqz_new_get_card]: () => UserDataMgr.wsqzData.newBuildRed,
}
