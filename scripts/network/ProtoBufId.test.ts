/*
 * Checks the table of message numbers in both directions: names must have distinct, known numbers,
 * and numbers must lead back to their types. The lookup by number works only after `Init` has set
 * `ProtocolDict`.
 */
import { expect, it } from 'vitest'
import { cmsg } from '#schema/messages'
import { ProtoBufId } from './ProtoBufId'

it('numbers every message as the server does', () => {
  // The object also holds functions and `ProtocolDict`, which are no numbers.
  const values = Object.values(ProtoBufId).filter(value => typeof value === 'number')
  expect(new Set(values).size).toBe(values.length)
  expect(ProtoBufId).toMatchObject({
    CMSG_CREQACCOUNTAUTH: 4294057450,
    CMSG_CRESPACCOUNTAUTH: 1079909091,
    CMSG_CREQSETREALNAME: 3752932544,
    CMSG_CRESPSETREALNAME: 1612526537,
    CMSG_CREQLOGIN: 3750207756,
    CMSG_CRESPLOGIN: 203388982,
    CMSG_CREQSERVERTIME: 2032154461,
    CMSG_CRESPSERVERTIME: 1956083001,
    CMSG_CREQHEARTBEAT: 1366071377,
    CMSG_CRESPHEARTBEAT: 2768774482,
    CMSG_CNOTIFYUSERDATA: 2014738850,
    CMSG_CNOTIFYRECONNECTINFO: 102914569,
    CMSG_CREQRECONNECT: 2868386328,
    CMSG_CRESPRECONNECT: 1587324699,
    CMSG_CNOTIFYGETITEMS: 3261991853,
    CMSG_CNOTIFYRECRUITFREEDATA: 276689648,
    CMSG_CREQRECRUIT: 2400949778,
    CMSG_CRESPRECRUIT: 2461170450,
    LOGICMSG_CREQCHANGEPLAYERSTATE: 1663477537,
    LOGICMSG_CNOTIFYBESTOFN1V1BATTLERESULT: 2765880,
    GAMECONF_SPELLHEROSTATREQ: 1317754811,
  })
})

it('finds the type of what travels alone, and nothing else', () => {
  ProtoBufId.Init()
  ProtoBufId.Init()
  expect(ProtoBufId.GetProto(4294057450)).toBe(cmsg.CReqAccountAuth)
  expect(ProtoBufId.GetProtoName(3750207756)).toBe('CReqLogin')
  // `LOGICMSG_MOVECARD` has a constant but no entry in the dictionary, so it finds no type.
  for (const id of [0, -909846, ProtoBufId.LOGICMSG_MOVECARD]) expect(ProtoBufId.GetProto(id)).toBeUndefined()
  const ids: Record<string, unknown> = ProtoBufId
  for (const [id, type] of ProtoBufId.ProtocolDict!) {
    // A type's name does not tell its space, so all three prefixes are tried and one of them must
    // give the number.
    const constants = ['CMSG', 'LOGICMSG', 'GAMECONF'].map(space => `${space}_${type.typeName.toUpperCase()}`)
    expect(constants.map(name => ids[name])).toContain(id)
  }
})
