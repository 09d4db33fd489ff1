/*
 * Turns the player's answers into requests to the server, with his role id where the request takes
 * one. The methods return nothing and don't wait; isPending tells whether one of the listed
 * decisions is still being asked.
 */
import type { Answers } from '#battle/state/Answers'
import { BattleMgr } from '#battle/state/BattleMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'

/**
 * Both are looked up at each call, so a role id that is set later is picked up.
 */
const server = () => WebSocketMgr.instance
const self = () => BattleMgr.selfRoleId

/** While one of them waits for its answer, the player has decided. */
const decisions = [
  ProtoBufId.LOGICMSG_CREQUSECARD,
  ProtoBufId.LOGICMSG_CREQUSESPELL,
  ProtoBufId.LOGICMSG_CREQCHOOSETRIGGERSPELL,
  ProtoBufId.LOGICMSG_CREQCHOOSECARD,
  ProtoBufId.LOGICMSG_CREQOPERATE,
  ProtoBufId.LOGICMSG_CREQCANCEL,
] as const

/** Everything goes to the server, which decides what comes of it. */
export const serverAnswers: Answers = {
  useCard(cardId, spellId, targetIds = [], effect = 0) {
    // Ids 3 and 5 become { target_id: 3 } and { target_id: 5 }, while useSpell sends its ids
    // plain.
    const targets = targetIds.map(target_id => ({ target_id }))
    server().ReqUseCard(cardId, spellId, self(), targets, effect)
  },
  useSpell(spellId, cardIds, targetIds, equipCardId) {
    server().ReqUseSpell(spellId, self(), cardIds, targetIds, equipCardId)
  },
  chooseSpell(spellId, index) {
    server().ReqChooseSpell(self(), spellId, index)
  },
  operate(datas, targetId) {
    server().ReqOperate(self(), datas, targetId)
  },
  chooseCards(zones) {
    server().ReqChooseCard(self(), zones)
  },
  cancel() {
    server().ReqCancel(self())
  },
  faceUp() {
    server().ReqFaceup(self())
  },
  faceUpWith(spellId, isCancelled) {
    server().ReqPreFaceup(self(), spellId, isCancelled)
  },
  get isPending() {
    // Face-up and pause requests are not in the list, so they don't count as a decision.
    return decisions.some(id => server().isAsking(id))
  },
  read(isReading) {
    server().ReqPauseGame(isReading)
  },
}
