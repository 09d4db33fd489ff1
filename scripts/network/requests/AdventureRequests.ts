/*
 * Builds the messages for the expel maps, hero spirits and the hero workshop, and adds them to the
 * chain of request classes above SocialRequests. The methods only name their arguments as message
 * fields and hand them to SendData; they keep no state and check no order, so starting a map
 * before its events or battles is up to the caller. Many arguments are plain numbers, which the
 * compiler cannot tell apart when they are swapped.
 */
import { cmsg, type gamedef, type Init } from '#schema/messages'
import { ProtoBufId } from '../ProtoBufId'
import { SocialRequests } from './SocialRequests'

/** Adventure map, hero spirits and hero workshop. */
export abstract class AdventureRequests extends SocialRequests {
  ReqOGexpelStart(map_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELMAPSTART, { map_id })
  }

  ReqOGexpelEnd(map_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELMAPEND, { map_id })
  }

  /**
   * The order is map, hero, deck. All three are numbers, so a mix-up compiles and goes out under
   * the wrong fields.
   */
  ReqOGExpelSetHero(map_id: number, hero_id: number, deck_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSETHERO, { map_id, hero_id, deck_id })
  }

  /**
   * Unlike ReqOGExpelSetHero, which names one deck by its id, this sends the decks themselves,
   * keyed by number.
   */
  ReqOGExpelSetDeck(map_id: number, hero_id: number, decks: Init<Record<number, gamedef.OGExpelMapCardDeck>>): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSETHERODECK, { map_id, hero_id, decks })
  }

  ReqOGExpelSetSpirit(map_id: number, hero_spirit_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSETHEROSPIRIT, { map_id, hero_spirit_id })
  }

  /**
   * Both the event and its root event are named; ReqOGExpelStartBattle below sends the root event
   * alone.
   */
  ReqOGExpelStartEvent(map_id: number, stage_id: number, event_id: number, root_event_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSTARTEVENT, { map_id, stage_id, event_id, root_event_id })
  }

  ReqOGExpelRefreshShop(map_id: number, shop_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELREFRESHSHOP, { map_id, shop_id })
  }

  ReqOGExpelStartBattle(map_id: number, stage_id: number, root_event_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSTARTBATTLE, { map_id, stage_id, root_event_id })
  }

  /**
   * Despite its name this handles no event: it sends a request, and for the given user, who need
   * not be the player.
   */
  onReqUserOGExpelMapBestFinishInfo(user_id: number, map_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQUSEROGEXPELMAPBESTFINISHINFO, { user_id, map_id })
  }

  ReqSpiritQuestStart(quest_id: number, spirit_ids: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITQUESTSTART, { quest_id, spirit_ids })
  }

  ReqSpiritQuestReward(quest_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITQUESTREWARD, { quest_id })
  }

  /**
   * Whether the refresh is free is the caller's statement; left out, it is sent as not free.
   */
  ReqSpiritQuestRefresh(quest_id: number, is_free = false): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITQUESTREFRESH, { quest_id, is_free })
  }

  ReqSpiritQuestSpeedUp(quest_id: number, item_id: number, item_count: number): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITQUESTSPEEDUP, { quest_id, item_id, item_count })
  }

  /**
   * Without an argument spirit_id goes out as 0, so the field is set in either case.
   */
  ReqSpiritTreasuryGuard(spirit_id = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITTREASURYGUARD, { spirit_id })
  }

  ReqSpiritTreasuryReward(): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITTREASURYREWARD, {})
  }

  ReqHeroSpiritAddExp(spirit_id: number, item_id: number, item_count: number): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITADDEXP, { spirit_id, item_id, item_count })
  }

  ReqHeroSpiritDisband(spirit_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITDISBAND, { spirit_id })
  }

  ReqHeroSpiritReshape(spirit_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROSPIRITRESHAPE, { spirit_id })
  }

  /**
   * The default is read from the enum at run time, which is why cmsg is imported as a value here
   * and not as a type.
   */
  ReqWorkShopUserData(data_type = cmsg.CReqWorkshopUserData.DataType.BASE_DATA): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPUSERDATA, { data_type })
  }

  ReqWorkshopApplyDesignPermission(): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPAPPLYDESIGNPERMISSION, {})
  }

  ReqWorkShopDesignHero(hero_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPDESIGNHERO, { hero_id })
  }

  /**
   * With the design alone this sends an empty spell_desc and is_submit false. Submitting therefore
   * needs all three arguments, and descriptions that are left out are sent as an empty list.
   */
  ReqSaveHeroDesignData(
    design_info: Init<gamedef.UserWorkshopHeroDesignInfo>,
    spell_desc: readonly string[] = [],
    is_submit = false,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPSAVEHERODESIGNDATA, { design_info, spell_desc, is_submit })
  }

  ReqWorkShopHeroList(): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPHEROLIST, {})
  }

  ReqWorkShopHeroTrial(design_id: number, mode_id: number, activity_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPHEROTRIAL, { design_id, mode_id, activity_id })
  }

  /**
   * The second number is the score here but the mode in ReqWorkShopHeroTrial, though the first and
   * last arguments agree.
   */
  ReqHeroVote(design_id: number, score: number, activity_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQWORKSHOPHEROVOTE, { design_id, score, activity_id })
  }
}
