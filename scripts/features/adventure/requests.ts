/*
 * Turns calls into messages to the server: each method packs its arguments under the field names
 * of one message and hands it to SendOnce or SendData. Both come from the object the methods are
 * called on, such as WebSocketMgr.instance, so a method must not be detached from it. Nothing is
 * returned; an answer arrives as a message of its own, for which the caller has to listen.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { gamedef, Init } from '#schema/messages'

export const adventureRequests = requests({
  ReqOGexpelStart(map_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELMAPSTART, { map_id })
  },

  ReqOGexpelEnd(map_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELMAPEND, { map_id })
  },

  ReqOGExpelSetHero(map_id: number, hero_id: number, deck_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELSETHERO, { map_id, hero_id, deck_id })
  },

  // The decks are keyed by deck type, so one request can carry several decks of a hero.
  ReqOGExpelSetDeck(map_id: number, hero_id: number, decks: Init<Record<number, gamedef.OGExpelMapCardDeck>>): void {
    this.SendData(ProtoBufId.CMSG_CREQOGEXPELSETHERODECK, { map_id, hero_id, decks })
  },

  ReqOGExpelSetSpirit(map_id: number, hero_spirit_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELSETHEROSPIRIT, { map_id, hero_spirit_id })
  },

  ReqOGExpelStartEvent(map_id: number, stage_id: number, event_id: number, root_event_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELSTARTEVENT, { map_id, stage_id, event_id, root_event_id })
  },

  ReqOGExpelRefreshShop(map_id: number, shop_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELREFRESHSHOP, { map_id, shop_id })
  },

  ReqOGExpelStartBattle(map_id: number, stage_id: number, root_event_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOGEXPELSTARTBATTLE, { map_id, stage_id, root_event_id })
  },

  onReqUserOGExpelMapBestFinishInfo(user_id: number, map_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQUSEROGEXPELMAPBESTFINISHINFO, { user_id, map_id })
  },
})
