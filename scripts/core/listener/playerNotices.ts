/*
 * Maps server messages about the player to the shared player data and announces the changes to the
 * interface through GameCore events. Short entries pass a message to one data object; the named
 * functions above the table compare old and new values first, to find level rises, new decks or a
 * first activation. Data is written before the matching general event goes out, so listeners can
 * read the new state. Several handlers depend on data loaded earlier and do nothing, or less,
 * without it.
 */
import { UserConfMgr } from '#common/UserConfMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameCore } from '../GameCore'
import { UserDataMgr } from '../UserDataMgr'
import type { Notices } from './Notices'

const { ICR_GUIDE_REWARD, ICR_GAME_REWARD } = gamedef.ItemChangeReason
const { UCT_BATTLE_PASS_WEEK_EXP } = gamedef.UserCounterType
const { LOAD_OK } = cmsg.CNotifyMailNew.NtfType

/**
 * Fetched once at load; the handlers share this one object.
 */
const player = UserDataMgr.instance

function onUserUpdateExp(notice: cmsg.CNotifyUpdateExp): void {
  // Experience from the guide or a game is kept and announced separately, in addition to the
  // general update below.
  if (notice.why === ICR_GUIDE_REWARD || notice.why === ICR_GAME_REWARD) {
    player.lastUpdateExpByGameResult = notice
    GameCore.emit(GameCore.NOTIFY_EXP_BATTLEREWARD, notice)
  }
  const { baseInfo } = GameCore.myUserData
  // Read before baseInfo is overwritten, so that the comparison and the event still know the
  // former level.
  const oldLevel = GameCore.myUserData.level
  if (baseInfo) Object.assign(baseInfo, { exp: notice.total_exp, level: notice.level })
  // A rise from 4 to 5 is recorded as oldLevel 4 and newLevel 5, but only once the guide is
  // finished.
  if (oldLevel < notice.level && player.guideData.isFinishAll) {
    GameCore.myUserData.levelUpgradeInfo = { oldLevel, newLevel: notice.level }
  }
  // Sent even if the level stayed the same; listeners compare the two numbers themselves.
  GameCore.emit(GameCore.NOTIFY_UPDATE_EXP, notice.level, oldLevel)
}

function onNotifyGameRecord({ game_records }: cmsg.CNotifyUpdateGameRecord): void {
  // Until the record is loaded, neither it nor the hero use counts are changed.
  if (!player.myGameRecord) return
  player.updateGameRecord(game_records)
  for (const record of game_records) player.addHeroUseCount(record)
}

function onUpdateCounter({ value }: cmsg.CNotifyUpdateUserCounter): void {
  for (const [type, count] of Object.entries(value)) {
    player.setUserCountData(type, count)
    // Object.entries yields keys as strings, so the type must become a number before it can equal
    // the enum value.
    if (Number(type) === UCT_BATTLE_PASS_WEEK_EXP) player.bpData.updateWeekExp(count)
  }
  GameCore.emit(GameCore.UER_COUTER)
}

function onUpdateVipInfo({ level, exp, active_time, first_active_time }: cmsg.CNotifyUpdateVipLevelInfo): void {
  const { vipData } = player
  const held = vipData.vipInfo
  // An activation is a change from no active_time to a positive one. The first info received has
  // nothing held to compare with and does not count.
  if (held && !held.active_time && active_time > 0) vipData.vipActiveInfo = active_time
  const oldLevel = held?.level ?? 0
  // Going from 3 to 4 counts as a rise. Going from 0 to 1 does not, nor does a level above
  // vipMaxLv.
  if (oldLevel > 0 && oldLevel < level && level <= UserConfMgr.vipMaxLv) {
    vipData.vipUpgradeInfo = { oldLevel, newLevel: level }
    // A draw window shows the rise itself, after its own result.
    const drawing = WinMgr.isPopWin(WinMgr.GET_DRAWITEM) || WinMgr.isPopWin(WinMgr.HeroSpiritDrawWin)
    // In a game or while drawing, the window is not queued here, but vipUpgradeInfo is already
    // set.
    if (!GameCore.isInGame && !drawing) WinMgr.showWinInQueue(WinMgr.vipUpgradeWin)
  }
  // Comes after the comparisons because it changes the held object in place; done earlier, old and
  // new level would be equal and no rise would be found.
  vipData.vipInfo = Object.assign(held ?? new gamedef.VipInfo(), { level, exp, active_time, first_active_time })
  GameCore.emit(GameCore.NOTIFY_UPDATEVIPEXP)
}

function onNotifyUpdateDeck({ decks }: cmsg.CNotifyUpdateDeck): void {
  const { deckData } = player
  const [deck] = decks
  // Only a message with exactly one deck can be an edit of a held deck; otherwise held stays
  // undefined and the decks go to addDecks.
  const held = decks.length === 1 && deck ? deckData.getDeck(deck.id) : undefined
  // Changes the held object itself, so references to it elsewhere see the new cards, hero and
  // name.
  if (held && deck) Object.assign(held, { cards: deck.cards, hero_id: deck.hero_id, name: deck.name })
  else deckData.addDecks(decks)
  // The last argument is true for a single deck that was not held before. Two decks at once, or an
  // edit, give false.
  GameCore.emit(GameCore.NOTIFY_UPDATE_DECK, held ? [held] : decks, decks.length === 1 && !held)
}

function onNotifyDeckMaxcount({ max_deck_count }: cmsg.CNotifyDeckMaxCount): void {
  // An unchanged limit sends no event.
  if (max_deck_count === player.deckData.maxDeckCount) return
  player.deckData.maxDeckCount = max_deck_count
  GameCore.emit(GameCore.Notify_DECK_MAXCOUNT)
}

function onNotifySignInData({ LastSignTime, consecutive_sign_in_days, data }: cmsg.CNotifyUpdateDaySignInData): void {
  const { signinData } = player
  // The sign time needs loaded data to be written into, while the count of days is stored
  // regardless.
  if (signinData.signData) signinData.signData.last_sign_time = LastSignTime
  signinData.consecutive_sign_in_days = consecutive_sign_in_days
  if (data) signinData.updateDaySignData(data)
  // Day 0 tells listeners that the message brought no data for a day.
  GameCore.emit(GameCore.NOTIFY_SIGNINDATA, consecutive_sign_in_days, data?.day ?? 0)
}

function onNotifyMailNew({ ntf_type, mail_id }: cmsg.CNotifyMailNew): void {
  const { mailData } = player
  // LOAD_OK opens the mailbox: it sets the flag and starts init. Other mail notices that come
  // before it are ignored.
  if (ntf_type === LOAD_OK) {
    mailData.loadOk = true
    mailData.init()
  } else if (mailData.loadOk) mailData.handleMailNew(mail_id, ntf_type)
}

/** The player himself, his things, quests and mail. */
export const playerNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO]: ({ user_info }) => {
    GameCore.myUserData.baseInfo = user_info
    // The new base info has to be in place before listeners are told.
    GameCore.emitUserInfo()
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEEXP]: onUserUpdateExp,
  [ProtoBufId.CMSG_CNOTIFYUPDATEGAMERECORD]: onNotifyGameRecord,
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERGAMERESULTDATA]: ({ game_result_data }) => {
    GameCore.myUserData.gameResult = game_result_data
  },
  [ProtoBufId.CMSG_CNOTIFYMATCHCANCELPUNISHINFO]: ({ total_cancel_count, punish_end_time }) =>
    player.updatePunishData(total_cancel_count, punish_end_time),
  [ProtoBufId.CMSG_CNOTIFYUPDATEUSERCOUNTER]: onUpdateCounter,
  [ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO]: onUpdateVipInfo,
  [ProtoBufId.CMSG_CNOTIFYUPDATESETTING]: notice => {
    // Passes undefined when the message has no setting.
    player.ladderData.settingLadderData(notice.setting?.open_ladder_score_protect)
    player.settingData.updateSetting(notice)
  },

  [ProtoBufId.CMSG_CNOTIFYGETITEMS]: notice => player.itemData.getItems(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEITEM]: ({ items }) => player.itemData.updateItem(items),
  [ProtoBufId.CMSG_CNOTIFYDELETEITEM]: notice => player.itemData.deleteItem(notice),

  [ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD]: ({ hero }) => {
    // The collection quest is checked only if addHeros reports a truthy result; the event follows
    // either way.
    if (player.heroData.addHeros(hero)) player.heroData.checkHeroCollectionQuest()
    GameCore.emit(GameCore.NOTIFY_UPDATEHERO)
  },
  [ProtoBufId.CMSG_CNOTIFYDELETEHEROCARD]: ({ hero_id }) => {
    player.heroData.deleteHero(hero_id)
    GameCore.emit(GameCore.NOTIFY_UPDATEHERO)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY]: ({ data }) => {
    player.heroData.setHeroJourneyData(data)
    GameCore.emit(GameCore.NOTIFY_HeroJourneyData)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATEBUILDCARD]: ({ build_cards }) => player.buildCardData.addBuildcards(build_cards),
  [ProtoBufId.CMSG_CNOTIFYDELETEBUILDCARD]: ({ build_card_id }) => player.buildCardData.deleteBuildcards(build_card_id),
  [ProtoBufId.CMSG_CNOTIFYUPDATESKIN]: ({ skins }) => {
    if (player.skinData.addSkins(skins)) player.skinData.checkSkinCollectionQuest()
    // Carries the changed skins, whereas the event after a deletion comes without an argument, so
    // listeners must expect both.
    GameCore.emit(GameCore.NOTIFY_UPDATESKIN, skins)
  },
  [ProtoBufId.CMSG_CNOTIFYDELETESKIN]: ({ skin_id }) => {
    player.skinData.deleteSkins(skin_id)
    GameCore.emit(GameCore.NOTIFY_UPDATESKIN)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATETITLE]: ({ title }) => player.titleData.udpateTitle(title),
  [ProtoBufId.CMSG_CNOTIFYDELETETITLE]: ({ title_id }) => player.titleData.deleteTitle(title_id),

  [ProtoBufId.CMSG_CNOTIFYUPDATEDECK]: onNotifyUpdateDeck,
  [ProtoBufId.CMSG_CNOTIFYREMOVEDECK]: ({ deck_id }) => {
    player.deckData.removeDeck(deck_id)
    GameCore.emit(GameCore.REMOVE_DECK, deck_id)
  },
  [ProtoBufId.CMSG_CNOTIFYDECKMAXCOUNT]: onNotifyDeckMaxcount,

  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTPROGRESS]: notice => player.questData.updateQuestProgress(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS]: notice => player.questData.updateQuestStatu(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA]: notice => player.questData.updateQuestData(notice),
  [ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA]: ({ datas }) => {
    if (datas) player.questData.updateRewardedQuest(datas)
  },
  [ProtoBufId.CMSG_CNOTIFYREMOVEQUEST]: notice => player.questData.removeQuest(notice),
  [ProtoBufId.CMSG_CNOTIFYBEGINNERCHALLENGESTAGEDATA]: ({ stages }) => player.challengeData.updateData(stages),

  [ProtoBufId.CMSG_CNOTIFYUPDATEDAYSIGNINDATA]: onNotifySignInData,
  [ProtoBufId.CMSG_CNOTIFYUPDATESIGNINCOUNTREWARD]: ({ sign_in_count }) => {
    player.signinData.updateSigninCountreward(sign_in_count)
    // Unlike the daily notice, this sends the event without day numbers.
    GameCore.emit(GameCore.NOTIFY_SIGNINDATA)
  },

  [ProtoBufId.CMSG_CNOTIFYMAILNEW]: onNotifyMailNew,
  [ProtoBufId.CMSG_CRESPMAILGETLIST]: ({ error_code, mails }) => {
    // A failed request leaves the held mails as they are.
    if (!error_code) player.mailData.addMails(mails)
  },
  [ProtoBufId.CMSG_CNOTIFYMAILUPDATESTATE]: notice => player.mailData.updateMailState(notice),
}
