import { cmsg, type Init, logicmsg } from '#schema/messages'

const types = { ...cmsg, ...logicmsg }
type Types = typeof types

type Body<N> = N extends keyof Types ? (Types[N] extends new (...args: never) => infer T ? T : never) : never
type Stem<N> = N extends `CReq${infer S}` ? S : never
export type RequestName = Extract<keyof Types, `CReq${string}`>

/** The fields of the reply, or just an error code. Nothing stands for an empty reply. */
// biome-ignore lint/suspicious/noConfusingVoidType: handlers without an answer end without a return
export type Answer<N> = Init<Body<`CResp${Stem<N>}`>> | number | void

/**
 * Handlers by the name of the request that they answer. One that has to wait finds that others have gone on: it looks
 * again at whatever it relies on.
 */
export type Handlers<From> = { [N in RequestName]?: (from: From, request: Body<N>) => Answer<N> | Promise<Answer<N>> }
export type Reply = object | number | undefined
export type Handler<From> = (from: From, request: never) => Reply | Promise<Reply>

export const isRequest = (name: string): name is RequestName => name.startsWith('CReq') && name in types

/** The type of the reply to a request; two that nobody sends have none. */
export function replyType(name: RequestName): Types[keyof Types] | undefined {
  if (name === 'CReqMultiQuestReward') return cmsg.CRespQuestReward
  return (types as Record<string, Types[keyof Types]>)[name.replace('CReq', 'CResp')]
}
