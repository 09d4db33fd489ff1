import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'

const notices = [
  ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO,
  ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK,
  ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROSPIRIT,
  ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESPELL,
  ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEMAPZONE,
] as const

/** News of a party that reach the stores without an event of their own. They may come after the answer to a request. */
export function onPartyNews(redrawSoon: () => void, target: object): void {
  for (const id of notices) WebSocketMgr.instance.on(id, redrawSoon, target)
}
