import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { gamedef, Init } from '#schema/messages'

export const tournamentRequests = requests({
  ReqCompetitionSignUp(comp_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPETITIONSIGNUP, { comp_id })
  },

  ReqCompetitionEditDeck(comp_id: number, src_hero_id: number, deck: Init<gamedef.CompetitionDeck>): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCOMPETITIONEDITDECK, { comp_id, src_hero_id, deck })
  },
})
