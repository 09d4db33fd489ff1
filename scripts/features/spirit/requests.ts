/*
 * Gathers the calls the client sends about spirits: their quests, the treasury, and raising,
 * disbanding or reshaping one. Each method packs its arguments, if it has any, under the field
 * names of the message and passes them to SendOnce with the matching id. Nothing is returned, so
 * the caller gets no outcome from the call itself.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'

export const spiritRequests = requests({
  ReqSpiritQuestStart(quest_id: number, spirit_ids: readonly number[]): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITQUESTSTART, { quest_id, spirit_ids })
  },

  ReqSpiritQuestReward(quest_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITQUESTREWARD, { quest_id })
  },

  // is_free goes out as false unless the caller passes true, so a free refresh has to be asked for
  // expressly.
  ReqSpiritQuestRefresh(quest_id: number, is_free = false): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITQUESTREFRESH, { quest_id, is_free })
  },

  ReqSpiritQuestSpeedUp(quest_id: number, item_id: number, item_count: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITQUESTSPEEDUP, { quest_id, item_id, item_count })
  },

  // Without an argument it sends spirit_id 0, which the treasury window uses to call the guard
  // back.
  ReqSpiritTreasuryGuard(spirit_id = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITTREASURYGUARD, { spirit_id })
  },

  ReqSpiritTreasuryReward(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITTREASURYREWARD, {})
  },

  ReqHeroSpiritAddExp(spirit_id: number, item_id: number, item_count: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITADDEXP, { spirit_id, item_id, item_count })
  },

  ReqHeroSpiritDisband(spirit_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITDISBAND, { spirit_id })
  },

  ReqHeroSpiritReshape(spirit_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQHEROSPIRITRESHAPE, { spirit_id })
  },
})
