import { ProtoBufId } from './ProtoBufId'
import { ProtoDataEvent } from './ProtoDataEvent'
import { ProtoSocketClient } from './ProtoSocketClient'

/** Milliseconds until the next attempt: after one that failed, and after one that nobody answers. */
const pause = 1000
const patience = 10_000

/** Asks on a second line whether the server can be reached, until it answers. Answers with how to stop. */
export function askBeside(host: string, port: number, answered: () => void): () => void {
  let line: ProtoSocketClient | null = null
  let next: ReturnType<typeof setTimeout>
  const stop = () => {
    clearTimeout(next)
    line?.destroySelf()
    line = null
  }
  const attemptIn = (milliseconds: number) => {
    clearTimeout(next)
    next = setTimeout(attempt, milliseconds)
  }
  const attempt = () => {
    stop()
    attemptIn(patience)
    const client = new ProtoSocketClient(host, port)
    line = client
    client.on('open', () => client.Send(ProtoBufId.CMSG_CREQHEARTBEAT))
    client.on(ProtoDataEvent.ON_DATA, () => {
      stop()
      answered()
    })
    client.on('close', () => attemptIn(pause))
    client.Connect()
  }
  attempt()
  return stop
}
