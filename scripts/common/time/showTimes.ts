import { MoveCardType } from '#common/GameEnum'
import { cmsg, logicmsg } from '#schema/messages'

/** What is to be seen, from the first to the last: somebody acts, it hits, and everybody reads what that meant. */
export type Step = 'cause' | 'blow'

/** What a message begins: 'next' is a new cause or a question, which comes after the verdict on the last one. */
type Beginning = 'blow' | 'fall' | 'next' | 'end'

/** How a battle shows one thing that the server tells. All others only change what is on the table. */
export interface Moment {
  begins?: Beginning
  /** In seconds, until the next thing can be looked at. */
  takes?: readonly [Step, seconds: number]
  /** Who takes part, where the message names nobody as others do. */
  roles?: readonly number[]
  /** Lies over the whole table, whoever plays. */
  isForAll?: boolean
}

export const showTimes = {
  /** Heroes take their seats, and the battle is announced. */
  opening: 3.3,
  /** Until a banner was read, which stays longer where nothing needs its place. */
  announcing: 0.5,
  /** Until everybody has read a new rule. */
  proclaiming: 1.8,
  /** Until a card lies where it goes. */
  moving: 0.3,
  /** Until a line has reached its end. */
  aiming: 0.4,
  /** Until a card was read. */
  reading: 0.6,
  /** Until something that is thrown arrives. */
  shooting: 0.5,
  hitting: 0.4,
  healing: 0.4,
  turning: 0.6,
  judging: 1,
  /** Until everybody has looked at the cards that somebody shows: whole seconds, which their window counts. */
  showing: 2,
  /** Until two cards were compared in their window, which then closes. */
  comparing: 1.3,
  falling: 1.4,
  /** The banner of an attack or a duel stays so long. */
  judged: 0.7,
}

/** Equipment that strikes by itself, by its spell. */
export const strikes: Readonly<Record<number, number>> = {
  100014: 1, // 射日弓
  100016: 0.5, // 永恒之枪
  100017: 0.5, // 窃取之刃
  100028: 1.2, // 潘多拉魔盒
  100134: 0.5, // 如意金箍棒
}

/** What happens among others is shown so much faster: it must not take the time of whoever is asked next. */
const amongOthers = 0.4

const attackSpell = 900000
const { announcing, proclaiming, moving, aiming, reading, hitting, healing, turning, judging, comparing, falling } =
  showTimes
const { JUE_DOU_CARD_RESULT } = logicmsg.CNotifyOperateResult.OptType
const { BEGIN } = logicmsg.CNotifySubPhase.Type
const { COMBO, DUEL } = logicmsg.CNotifySubPhase.SubPhase

const next: Moment = { begins: 'next' }
const moments = new Map<unknown, (told: never) => Moment | undefined>([
  [
    logicmsg.CNotifyTurn,
    ({ type }: logicmsg.CNotifyTurn) =>
      type === logicmsg.CNotifyTurn.Type.BEGIN ? { ...next, takes: ['cause', announcing] } : next,
  ],
  [
    logicmsg.CNotifySubPhase,
    ({ type, sub_phase }: logicmsg.CNotifySubPhase) =>
      type === BEGIN && (sub_phase === COMBO || sub_phase === DUEL) ? { ...next, takes: ['cause', announcing] } : next,
  ],
  [logicmsg.CNotifyUseCard, () => ({ ...next, takes: ['cause', reading] })],
  [
    logicmsg.CNotifyUseSpell,
    ({ spell_id, src_role_id, targets }: logicmsg.CNotifyUseSpell) => {
      if (!src_role_id) return { ...next, takes: ['cause', proclaiming], isForAll: true }
      if (spell_id === attackSpell) return next
      // What aims at nobody only says why something happens, and is read meanwhile.
      return targets?.length ? { ...next, takes: ['cause', aiming] } : { begins: 'blow', takes: ['blow', reading] }
    },
  ],
  [
    logicmsg.CNotifyMoveCard,
    // A card that was used stays where it lies.
    ({ data }: logicmsg.CNotifyMoveCard) =>
      data?.type === MoveCardType.MoveCardTypeUseCardDiscard ? {} : { takes: ['cause', moving] },
  ],
  [
    logicmsg.CNotifyUpdateHp,
    ({ change_hp }: logicmsg.CNotifyUpdateHp) => ({
      begins: 'blow',
      takes: ['blow', change_hp < 0 ? hitting : healing],
    }),
  ],
  [logicmsg.CNotifyCardEffectResolveStep, () => ({ begins: 'blow' })],
  // Its verdict comes when the blows have landed.
  [logicmsg.CNotifyUpdatePKResultData, () => ({})],
  [
    logicmsg.CNotifyDuelResult,
    ({ data }: logicmsg.CNotifyDuelResult) => ({
      begins: 'blow',
      takes: ['cause', turning],
      roles: data.map(({ roleId }) => roleId),
    }),
  ],
  [
    logicmsg.CNotifyOperateResult,
    ({ opt_type, datas }: logicmsg.CNotifyOperateResult) =>
      opt_type === JUE_DOU_CARD_RESULT ? { takes: ['cause', comparing], roles: [datas[0]!, datas[3]!] } : undefined,
  ],
  [logicmsg.CNotifyJudgeResult, () => ({ begins: 'blow', takes: ['cause', judging] })],
  [logicmsg.CNotifyDead, () => ({ begins: 'fall', takes: ['blow', falling] })],
  [logicmsg.CNotifyPhaseWait, () => next],
  [logicmsg.CAskOperate, () => next],
  [logicmsg.CAskChooseUseCard, () => next],
  [logicmsg.CAskChooseCard, () => next],
  [logicmsg.CNotifyTriggerSpell, () => next],
  [logicmsg.CAskDyingHelp, () => next],
  [logicmsg.CAskCancelCardEffect, () => next],
  [
    logicmsg.CNotifyShowCard,
    ({ wait_time }: logicmsg.CNotifyShowCard) =>
      wait_time ? { ...next, takes: ['cause', wait_time], isForAll: true } : undefined,
  ],
  [cmsg.CNotifyGameOver, () => ({ begins: 'end' })],
])

/** By the type of the message. */
export function momentOf(type: unknown, told: object): Moment | undefined {
  return moments.get(type)?.(told as never)
}

interface Told {
  role_id?: number
  src_role_id?: number
  dest_role_id?: number
  targets?: readonly { target_id: number }[]
  data?: { src_role_id?: number }
}

/** The banner of a verdict comes when all blows have landed, slides in and out, and stays for a while. */
export const verdictTime = (share: number) => 0.4 + showTimes.judged * share

/** How much of its time something gets, by whom it is about; `count` play. */
export function shareOf({ roles = [], isForAll = false }: Moment, told: Told, self: number, count: number): number {
  const { role_id, src_role_id, dest_role_id, targets, data } = told
  const named = [role_id, src_role_id, dest_role_id, data?.src_role_id, ...roles]
  const isOwn = isForAll || count <= 2 || named.includes(self) || !!targets?.some(({ target_id }) => target_id === self)
  return isOwn ? 1 : amongOthers
}
