/*
 * Defines the requests for quests and the hero journey, each of which passes one message id and
 * its fields to `SendOnce`.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'

export const questRequests = requests({
  ReqHeroJourneySetHero(hero_id: number, is_change: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROJOURNEYSETHERO, { hero_id, is_change })
  },

  ReqHeroJourneyGetReward(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROJOURNEYGETREWARD, {})
  },

  // `choose_items` goes into the message even when it was left out, then as undefined.
  ReqQuestReward(quest_id: number, choose_items?: readonly number[] | null): void {
    this.SendOnce(ProtoBufId.CMSG_CREQQUESTREWARD, { quest_id, choose_items })
  },

  // One message carries the whole list.
  ReqQuestsReward(quest_ids: readonly number[]): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMULTIQUESTREWARD, { quest_ids })
  },
})
