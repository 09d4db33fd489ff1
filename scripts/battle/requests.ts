/*
 * Turns what the player does in a battle into messages for the server. A method puts its arguments
 * into the fields of one message and passes it, with the id of its kind, to SendData or SendOnce,
 * which it reaches through this. Answers to something the server has asked also carry the number
 * of the question. Previews, recommendations, looking at a hand, pausing and surrendering go
 * without that number, as they answer no question.
 */
import { clientState } from '#network/clientState'
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import { type Init, logicmsg } from '#schema/messages'

/** What the player decides names its question: it may come too late, when the server asks something else already. */
const question = () => clientState.battleQuestion()

/**
 * SendData and SendOnce are found on this, so the entries have to stay methods: an arrow function
 * here would have the this of the module, which has neither. The question is fetched by a call
 * inside each answer, so it is the one that stands when the player answers and not the one at
 * loading.
 */
export const battleRequests = requests({
  ReqSelectHero(hero_id: number, deck_id: number, src_role_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQSELECTHERO, { hero_id, deck_id, src_role_id, question: question() })
  },

  // The own role is looked up here, where ReqSelectHero has it from its caller.
  ReqPreSelectHero(hero_id: number, deck_id: number): void {
    const src_role_id = clientState.selfRoleId()
    this.SendData(ProtoBufId.LOGICMSG_CREQPRESELECTHERO, { hero_id, deck_id, src_role_id })
  },

  ReqSelectHeroRecommend(dest_role_id: number, hero_id: number, deck_id: number): void {
    const src_role_id = clientState.selfRoleId()
    this.SendData(ProtoBufId.LOGICMSG_CREQSELECTHERORECOMMEND, { dest_role_id, hero_id, deck_id, src_role_id })
  },

  ReqBanHero(user_id: number, hero_id: number, src_role_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQBANHERO, { user_id, hero_id, src_role_id, question: question() })
  },

  ReqFaceup(role_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQFACEUPHERO, { role_id, question: question() })
  },

  ReqPreFaceup(role_id: number, spell_id: number, is_cancel: boolean): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQPREVIEWSPELL, { role_id, spell_id, is_cancel })
  },

  // Without a target the message says target_id 0. Datas that are null or left out go on as they
  // are, not as an empty list.
  ReqOperate(role_id: number, datas?: readonly number[] | null, target_id = 0): void {
    this.SendOnce(ProtoBufId.LOGICMSG_CREQOPERATE, { role_id, datas, target_id, question: question() })
  },

  ReqUseCard(
    card_id: number,
    spell_id: number,
    src_role_id: number,
    targets?: readonly Init<logicmsg.TargetData>[] | null,
    effect_idx = 0,
  ): void {
    this.SendOnce(ProtoBufId.LOGICMSG_CREQUSECARD, {
      card_id,
      spell_id,
      src_role_id,
      targets,
      effect_idx,
      question: question(),
    })
  },

  ReqUseSpell(
    spell_id: number,
    src_role_id: number,
    cardIds?: readonly number[] | null,
    targetRoleIds?: readonly number[] | null,
    from_equip_card_id?: number | null,
    datas?: readonly number[] | null,
  ): void {
    // The message wants objects where the caller has plain ids: [3, 5] becomes [{ target_id: 3 },
    // { target_id: 5 }]. An empty list stays empty, and null or no list becomes undefined.
    const targets = targetRoleIds?.map(target_id => ({ target_id }))
    this.SendOnce(ProtoBufId.LOGICMSG_CREQUSESPELL, {
      spell_id,
      src_role_id,
      cardIds,
      targets,
      from_equip_card_id,
      datas,
      question: question(),
    })
  },

  ReqChooseSpell(role_id: number, spell_id: number, trigger_index: number): void {
    this.SendOnce(ProtoBufId.LOGICMSG_CREQCHOOSETRIGGERSPELL, {
      role_id,
      spell_id,
      trigger_index,
      question: question(),
    })
  },

  ReqChooseCard(src_role_id: number, datas: readonly Init<logicmsg.CReqChooseCard.ZoneData>[]): void {
    this.SendOnce(ProtoBufId.LOGICMSG_CREQCHOOSECARD, { src_role_id, datas, question: question() })
  },

  ReqCancel(src_role_id: number): void {
    this.SendOnce(ProtoBufId.LOGICMSG_CREQCANCEL, { src_role_id, question: question() })
  },

  ReqLookHandCard(dest_role_id: number, src_role_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQLOOKHANDCARD, { dest_role_id, src_role_id })
  },

  ReqSetNeedCard(src_role_id: number, dest_role_id: number, card_id: number, is_cancel: boolean): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQSETNEEDCARD, { src_role_id, dest_role_id, card_id, is_cancel })
  },

  // One call uses up one item, as the count is fixed.
  ReqUseGameItem(role_id: number, item_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQUSEGAMEITEM, { role_id, item_id, count: 1 })
  },

  ReqNormalPlayerState(): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQCHANGEPLAYERSTATE, { state: logicmsg.PlayerState.PLAYER_STATE_NORMAL })
  },

  ReqSurrender(role_id: number): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQSURRENDER, { role_id })
  },

  // Called without an argument it asks for the game to go on; a pause has to be asked for with
  // true.
  ReqPauseGame(is_pause = false): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQPAUSEORCONTINUEGAME, { is_pause })
  },

  ReqDebugCommad(params: readonly number[], dest_id: number, id: logicmsg.CReqDebugCommand.CMDType): void {
    this.SendData(ProtoBufId.LOGICMSG_CREQDEBUGCOMMAND, { params, dest_id, id })
  },
})
