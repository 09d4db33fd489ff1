import type { Feature } from '#core/Feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { GameRankMgr } from './GameRankMgr'

export default {
  notices: {
    [ProtoBufId.CMSG_CRESPRANKLIST]: page => GameRankMgr.instance.onRankList(page),
  },
} satisfies Feature
