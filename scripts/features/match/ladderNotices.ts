/*
 * Applies the server's ladder messages to the player's data and tells the views through GameCore
 * events. The table at the end maps message ids to handlers, which look up the held season or
 * quest record, change it in place and then emit where views listen. Data comes before events,
 * since a listener reads the data as soon as it is called.
 */
import { WarningEvent } from '#common/GameEnum'
import { mergeQuests } from '#common/mergeQuests'
import { replaceOrAppend } from '#common/replaceOrAppend'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import type { cmsg, gamedef } from '#schema/messages'

function onNotifyLadderData({ ladder_data: news }: cmsg.CNotifyUpdateLadderData): void {
  if (!news) return
  const held = UserDataMgr.ladderData.getLadderDataCurrentSeason(news.ladder_type)
  // Counts within one season: going from rank 5 to 6 in season 3 keeps rank 5 as the old ladder,
  // while new stars at the same rank or the first data of season 4 clear it.
  const rankChanges = held?.season_id === news.season_id && held.rank !== news.rank
  // Copied before the update below, which may change the held record.
  GameCore.oldLadder = rankChanges ? { rank: held.rank, star: held.star, ladder_type: held.ladder_type } : null
  UserDataMgr.ladderData.updateLadderData(news)
  GameCore.emit(GameCore.NOTIFY_UPDATE_LADDER, news.ladder_type, news.season_id)
}

type Season = Pick<gamedef.LadderData, 'season_id' | 'ladder_type'>

/** Changes the decks played in one season, if that season is held. */
function changeUsedDecks({ season_id, ladder_type }: Season, change: (held: gamedef.LadderData) => void): void {
  const held = UserDataMgr.ladderData.getLadderData(season_id, ladder_type)
  if (held) change(held)
  // Sent even if the season is not held, so listeners must cope with finding no data.
  GameCore.emit(GameCore.NOTIFY_UPDATE_LADDER_DECK, ladder_type, season_id)
}

function onEditLadderDeck(reply: cmsg.CRespLadderEditDeck): void {
  const { error_code, deck, src_hero_id } = reply
  if (error_code || !deck) return
  changeUsedDecks(reply, ({ used_decks }) => {
    // Searched by the hero the deck had before the edit, as the new deck may belong to another
    // one. An unknown hero is ignored, not appended.
    const at = used_decks.findIndex(({ hero_id }) => hero_id === src_hero_id)
    if (at >= 0) used_decks[at] = deck
  })
}

/** The ladders of the season, and the punishment for refused matches. */
export const ladderNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYMATCHCANCELPUNISHINFO]: ({ total_cancel_count, punish_end_time }) =>
    UserDataMgr.instance.updatePunishData(total_cancel_count, punish_end_time),
  [ProtoBufId.CMSG_CNOTIFYUPDATESETTING]: ({ setting }) =>
    UserDataMgr.ladderData.settingLadderData(setting?.open_ladder_score_protect),
  [ProtoBufId.CMSG_CNOTIFYUPDATELADDERDATA]: onNotifyLadderData,
  [ProtoBufId.CMSG_CRESPLADDERRANKREWARD]: ({ error_code, season_id, ladder_type, rank }) => {
    const held = error_code ? undefined : UserDataMgr.ladderData.getLadderData(season_id, ladder_type)
    // An entry under the rank marks its reward as taken; a refused claim leaves the record
    // untouched.
    if (held) held.rank_rewards[rank] = GameCore.serverTimeStamp
  },
  [ProtoBufId.CMSG_CNOTIFYLADDERUPDATEDECK]: notice =>
    changeUsedDecks(notice, ({ used_decks }) => {
      for (const deck of notice.deck) replaceOrAppend(used_decks, deck, ({ hero_id }) => hero_id)
    }),
  [ProtoBufId.CMSG_CRESPLADDEREDITDECK]: onEditLadderDeck,
  [ProtoBufId.CMSG_CNOTIFYLADDERREMOVEDECK]: notice =>
    changeUsedDecks(notice, held => {
      // This puts a new array in place, so a reference to the old list goes stale.
      held.used_decks = held.used_decks.filter(({ hero_id }) => !notice.hero_ids.includes(hero_id))
    }),
  [ProtoBufId.CMSG_CNOTIFYLADDERHERODAILYQUESTUPDATE]: notice => {
    const record = UserDataMgr.ladderData.getQuestType(notice.ladder_type)
    if (!record) return
    mergeQuests(record, notice, ({ hero_id }) => hero_id)
    GameCore.emit(GameCore.NOTIFY_LADDER_UPDATE)
    GameCore.emitWarning(WarningEvent.ladderTask, notice.ladder_type)
  },
  [ProtoBufId.CMSG_CNOTIFYUPDATELADDERSCOREPROTECTSETTING]: ({ open_ladder_score_protect }) =>
    UserDataMgr.ladderData.settingLadderData(open_ladder_score_protect),
}
