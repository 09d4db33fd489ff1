import type { Feature } from '#core/Feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WorkShopDataMgr } from './data/WorkShopDataMgr'

const workshop = WorkShopDataMgr.instance

export default {
  notices: {
    [ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA]: reply => workshop.onUserData(reply),
    [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEBASEINFO]: ({ workshop_info }) => {
      workshop.baseInfo = workshop_info
    },
    [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEHERODESIGNSTATUS]: ({ hero_id, status }) =>
      workshop.updateHeroDesignStatu(hero_id, status),
  },
  ready() {
    if (!WebSocketMgr.instance.IsReconnect) workshop.initData()
  },
} satisfies Feature
