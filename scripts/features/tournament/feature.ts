import { FunctionId } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserCompetitionData } from './data/UserCompetitionData'

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    competitionData: UserCompetitionData
  }
}

export default {
  parts: { competitionData: new UserCompetitionData() },
  sync: {
    [gamedef.UserDataType.UDTCompetition]: ({ competition_data }) =>
      UserDataMgr.competitionData.init(competition_data[0]),
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATECOMPETITIONDATA]: ({ data: [record] }) => {
      if (record) UserDataMgr.competitionData.update(record)
    },
    [ProtoBufId.CMSG_CRESPRANKLIST]: page => {
      if (page.ranking_list_type === gameconf.RankingListType.RLTCompetition)
        UserDataMgr.competitionData.findMyRank(page)
    },
    [ProtoBufId.CMSG_CRESPCOMPETITIONEDITDECK]: ({ error_code, deck, src_hero_id }) => {
      if (!error_code && deck) UserDataMgr.competitionData.updateDeck(deck, src_hero_id)
    },
    [ProtoBufId.CMSG_CNOTIFYUPDATECOMPETITIONBATTLETICKET]: ({ data: [record] }) => {
      if (record) UserDataMgr.competitionData.updateTickets(record.battle_ticket_count)
    },
  },
  lobby: {
    clickCompetition: {
      place: 'plates',
      order: 1,
      text: '赛事',
      functionId: FunctionId.SAISHI,
      picture: 'kit/glyph_medal',
      keepsPopups: true,
      press() {
        const row = ModeDataMgr.competitionData
        if (row) WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, row.ModeId, row.Id)
      },
    },
  },
} satisfies Feature
