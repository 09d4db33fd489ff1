import { ProtoBufId } from './ProtoBufId'
import { ProtoDataEvent } from './ProtoDataEvent'
import { ProtoSocketClient } from './ProtoSocketClient'

/** What is sent into a dead network is not sent again for long when it is back. */
const retryDelayMs = 2000
/** A slow line needs some seconds to open, so the last few attempts go on side by side. */
const maxLines = 5

/** Probes on other connections whether the server can be reached, until it answers. Answers with how to stop. */
export function askBeside(host: string, port: number, answered: () => void): () => void {
  const lines: ProtoSocketClient[] = []
  const attempt = () => {
    if (lines.length === maxLines) lines.shift()!.destroySelf()
    const line = new ProtoSocketClient(host, port)
    lines.push(line)
    line.on('open', () => line.Send(ProtoBufId.CMSG_CREQHEARTBEAT))
    line.on(ProtoDataEvent.ON_DATA, () => {
      stop()
      answered()
    })
    line.Connect()
  }
  const attempts = setInterval(attempt, retryDelayMs)
  const stop = () => {
    clearInterval(attempts)
    for (const line of lines) line.destroySelf()
  }
  attempt()
  return stop
}
