/*
 * Sends the workshop's messages to the server. Each method packs its arguments under the field
 * names of its message and passes them on with the matching id, through SendData or SendOnce.
 * Nothing is returned, so a caller cannot read an answer from the call.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import { cmsg, type gamedef, type Init } from '#schema/messages'

export const workshopRequests = requests({
  ReqWorkShopUserData(data_type = cmsg.CReqWorkshopUserData.DataType.BASE_DATA): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPUSERDATA, { data_type })
  },

  ReqWorkshopApplyDesignPermission(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQWORKSHOPAPPLYDESIGNPERMISSION, {})
  },

  ReqWorkShopDesignHero(hero_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQWORKSHOPDESIGNHERO, { hero_id })
  },

  // Without the last argument this only saves; handing a design in needs is_submit set to true.
  // Left out, the spell descriptions go as an empty list.
  ReqSaveHeroDesignData(
    design_info: Init<gamedef.UserWorkshopHeroDesignInfo>,
    spell_desc: readonly string[] = [],
    is_submit = false,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPSAVEHERODESIGNDATA, { design_info, spell_desc, is_submit })
  },

  ReqWorkShopHeroList(): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPHEROLIST, {})
  },

  ReqWorkShopHeroTrial(design_id: number, mode_id: number, activity_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQWORKSHOPHEROTRIAL, { design_id, mode_id, activity_id })
  },

  ReqHeroVote(design_id: number, score: number, activity_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQWORKSHOPHEROVOTE, { design_id, score, activity_id })
  },
})
