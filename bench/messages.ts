/*
 * Compares two ways of handling the same four messages. The bare way only encodes and decodes; the
 * other also makes a frame of each message and pushes it into a reader, which decodes the body
 * again. perSecond times either of them, and their quotient is the ratio.
 */
import { AESUtils } from '#network/AESUtils'
import { FrameReader, makeFrame } from '#network/frames'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, logicmsg } from '#schema/messages'

const { CMSG_CRESPHEARTBEAT, CMSG_CNOTIFYUPDATEITEM, LOGICMSG_CNOTIFYMOVECARD, LOGICMSG_CNOTIFYUSECARD } = ProtoBufId

/** What a running battle mostly consists of. */
const traffic = [
  { id: CMSG_CRESPHEARTBEAT, message: new cmsg.CRespHeartBeat({ server_time: 1_790_000_000 }) },
  {
    id: CMSG_CNOTIFYUPDATEITEM,
    message: new cmsg.CNotifyUpdateItem({ items: [{ item_id: 10_017, count: 25, create_time: 1_790_000_000 }] }),
  },
  {
    id: LOGICMSG_CNOTIFYMOVECARD,
    message: new logicmsg.CNotifyMoveCard({
      data: {
        type: 3,
        from_zone_id: 1,
        to_zone_id: 12,
        cards: [
          { id: 31, template_id: 100_012, suit: 2, num: 7 },
          { id: 32, template_id: 100_020, suit: 4, num: 11 },
        ],
        src_role_id: 2,
      },
      from_spell: 100_210,
    }),
  },
  {
    id: LOGICMSG_CNOTIFYUSECARD,
    message: new logicmsg.CNotifyUseCard({
      src_role_id: 1,
      spell_id: 200_087,
      cards: [{ id: 31, template_id: 100_012, suit: 2, num: 7 }],
      targets: [{ target_id: 2 }],
    }),
  },
]

/** Rounds of the traffic in one long connection. */
const roundsPerLine = 5000

function perSecond(milliseconds: number, round: () => void): number {
  const start = performance.now()
  let rounds = 0
  // The clock is asked once per 100 rounds, so that reading it weighs little. The last batch may
  // overrun the time, which is why the result is divided by what really passed: 300 rounds in 250
  // ms give 300 * 4 * 1000 / 250 = 4800 messages.
  while (performance.now() - start < milliseconds) for (let i = 0; i < 100; i++, rounds++) round()
  return (rounds * traffic.length * 1000) / (performance.now() - start)
}

/** Messages per second through codec, cipher and frames, and through the codec alone. */
export function benchMessages(milliseconds = 1000): { whole: number; codec: number; ratio: number } {
  ProtoBufId.Init()
  const connect = () => {
    // Frames and reader of one connection share this object, so both are replaced together.
    const aes = AESUtils.begin()
    return { aes, reader: new FrameReader(aes, (id, body) => ProtoBufId.GetProto(id)!.decode(body)), rounds: 0 }
  }
  let connection = connect()
  const types = traffic.map(({ id, message }) => ({ id, message, type: ProtoBufId.GetProto(id)! }))
  const bare = () => {
    for (const { type, message } of types) type.decode(type.encode(message))
  }
  const through = () => {
    // The first connection carries 5000 rounds, 20,000 messages, before the next round opens
    // another.
    if (++connection.rounds > roundsPerLine) connection = connect()
    const { aes, reader } = connection
    for (const { id, type, message } of types) reader.push(makeFrame(aes, id, type.encode(message)))
  }
  // Both results are dropped: these runs only warm up the code before it counts.
  perSecond(milliseconds / 4, bare)
  perSecond(milliseconds / 4, through)
  // In turns, so that a busy machine slows both alike.
  let whole = 0
  let codec = 0
  for (let i = 0; i < 5; i++) {
    // Each of the five turns adds a fifth of its rate, so the sum is their mean.
    codec += perSecond(milliseconds / 10, bare) / 5
    whole += perSecond(milliseconds / 10, through) / 5
  }
  return { whole, codec, ratio: whole / codec }
}
