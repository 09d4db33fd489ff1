/*
 * Checks the message classes against protobufjs, which reads the same schema on its own and so
 * serves as the second opinion. Sample values go through both codecs in turn, then come edge
 * cases: empty, unknown, damaged and partly filled input. The last tests pin enumeration values
 * and the pairing of names.
 */
import type protobuf from 'protobufjs'
import { describe, expect, it } from 'vitest'
import { allTypes, filled } from '#test/sampleMessages'
import * as messages from './messages'

const { client, cmsg, gameconf, gamedef, logicmsg, Message } = messages
const namespaces = { client, logicmsg, gameconf, gamedef, cmsg }

/**
 * Walks the dotted name down the namespaces: '.gamedef.ChatMessage.User' loses its first dot, then
 * is looked up as gamedef, ChatMessage, User. Nested types therefore have to hang on their parent
 * class.
 */
const ours = (type: protobuf.Type) =>
  type.fullName
    .slice(1)
    .split('.')
    .reduce<unknown>((at, name) => (at as Record<string, unknown>)[name], namespaces) as messages.AnyMessageType

/**
 * With defaults filled in, a field that was left out compares equal to one that holds its zero
 * value.
 */
const shape = { longs: String, defaults: true, bytes: String, arrays: true, objects: true } as const

describe('messages', () => {
  it('of every type cross the wire unchanged, in both directions', () => {
    // An empty list would let the loops below pass without checking anything.
    expect(allTypes).not.toEqual([])
    for (const type of allTypes) {
      for (let round = 0; round < 5; round++) {
        const theirs = type.encode(type.fromObject(filled(type, round))).finish()
        const message = ours(type).decode(theirs)
        const back = type.decode(ours(type).encode(message))
        // Compared with what protobufjs itself reads from the bytes, not with the sample, so its
        // own conversions do not count as differences.
        expect(type.toObject(back, shape), type.fullName).toEqual(type.toObject(type.decode(theirs), shape))
      }
    }
  })

  it('are complete without a single byte, and empty ones need none', () => {
    for (const type of allTypes) {
      const message = ours(type).decode(new Uint8Array())
      // The order matters too: MessageCodec pairs names with parts by position, so a swapped key
      // would give a field the wrong number.
      expect(Object.keys(message), type.fullName).toEqual(type.fieldsArray.map(field => field.name))
      expect(Object.values(message)).not.toContain(undefined)
      expect(ours(type).encode(message)).toHaveLength(0)
    }
    expect(client.WorkShopECAData.decode(new Uint8Array())).toEqual({
      event: null,
      condition: null,
      action: null,
      child_action: null,
    })
  })

  it('skip fields that they do not know', () => {
    const newer = cmsg.CRespLogin.encode({ user: { nickname: 'Athena', level: 3 } })
    expect(cmsg.CNotifyLogout.decode(newer)).toEqual({})
  })

  it('of damaged bytes fail instead of giving nonsense without end', () => {
    const whole = cmsg.CNotifyUserData.encode({ user: { nickname: 'Athena' }, items: [{ item_id: 5 }, { item_id: 6 }] })
    for (let cut = 1; cut < whole.length; cut++) {
      try {
        cmsg.CNotifyUserData.decode(whole.subarray(0, cut))
      } catch (error) {
        // A cut that falls between two fields leaves a valid shorter message, so not throwing is
        // accepted here.
        expect(error).toBeInstanceOf(Error)
      }
    }
    // 26 is field 3 with a length before it (3 << 3 | 2); the other five bytes give that length as
    // 4294967295, and nothing follows.
    expect(() => cmsg.CNotifyUserData.decode(new Uint8Array([26, 255, 255, 255, 255, 15]))).toThrow()
  })

  it('take plain objects with parts left out, and make them whole', () => {
    const line = new gamedef.ChatMessage({ msg: 'hi', sender: { nickname: 'Loki' }, receiver: null })
    expect(line.sender).toBeInstanceOf(gamedef.ChatMessage.User)
    expect([line.sender!.level, line.receiver, line.send_time]).toEqual([0, null, 0])
    expect(line).toBeInstanceOf(Message)
  })
})

describe('names that other programs rely on', () => {
  it.each([
    [gameconf.ItemType, { ITSkinHero: 5, ITCardBuild: 7, ITChooseGift: 66 }],
    [gameconf.LadderType, { TTRTFactionBattle: 3 }],
    [gameconf.ShopBuyPriceType, { SBTLegalTender: 4 }],
    [gameconf.QuestConditionType, { QCTRecruitTimes: 45 }],
    [gamedef.ItemChangeReason, { ICR_BEGINNER_CHALLENGE_REWARD: 43, ICR_UNKNOWN_DELETE: 1000 }],
    [gamedef.AccountLoginType, { ALT_PHONE_SMS: 2, ALT_TAP_TAP: 4, ALT_HU_YA: 20 }],
    [gamedef.GameOver.Mark, { LADDER_SCORE_PROTECT_ITEM: 7, LADDER_RANK_PROTECT: 8 }],
    [logicmsg.RoleTag, { ROLE_TAG_LOST_HP: 12, ROLE_TAG_DYING_STATUS: 14 }],
    [cmsg.LeaveMatchReason, { LeaveMatchReasonTimeout: 3 }],
  ])('enumeration %#', (enumeration, some) => {
    expect(enumeration).toMatchObject(some)
    // Numeric enumerations also map back, so ItemType[5] has to be 'ITSkinHero'.
    for (const [name, value] of Object.entries(some)) expect((enumeration as Record<number, string>)[value]).toBe(name)
  })

  it('every reply has its request', () => {
    const names = Object.keys({ ...cmsg, ...logicmsg })
    const replies = names.filter(name => name.startsWith('CResp'))
    expect(replies).not.toEqual([])
    // CRespLogin needs CReqLogin, for example; either namespace may hold it.
    for (const reply of replies) expect(names).toContain(reply.replace('CResp', 'CReq'))
  })
})
