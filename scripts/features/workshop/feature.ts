/*
 * Ties the workshop to the rest of the game. On import it registers two score counters; the
 * exported object routes server messages into the one WorkShopDataMgr, starts or catches up its
 * data when the game is ready, and adds a plate to the lobby. Some handlers also clear
 * lastGameData, which WorkShopScene reads on entry to lead the player back to a design.
 */
import { BannerItemType, FunctionId } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { bannerPoints } from '#ui/tiles/money/BannerItemComp'
import { learnSpells } from './data/learnSpells'
import { WorkShopDataMgr } from './data/WorkShopDataMgr'

const { STATUS_AUDIT_FAILED } = gamedef.UserWorkshopHeroDesignInfo.Status
const workshop = WorkShopDataMgr.instance

// A function rather than a number, so each call reads the current score; before the base data has
// come it gives 0.
bannerPoints[BannerItemType.workshopScoreVip] = { count: () => workshop.baseInfo?.score ?? 0 }
bannerPoints[BannerItemType.workshopScoreDesign] = {
  count: () => workshop.baseInfo?.design_score ?? 0,
  describe: text => {
    // Looked up on each call, since the table may not be loaded yet; until then the price reads 0.
    const price = JsonUtil.get('workshop')?.WorkshopGlobalConf[0]?.DesignHeroNeedScore ?? 0
    return StringUtils.Format(text, workshop.baseInfo?.design_score ?? 0, price)
  },
}

export default {
  notices: {
    [ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA]: reply => workshop.onUserData(reply),
    [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEBASEINFO]: ({ workshop_info }) => workshop.updateBaseInfo(workshop_info),
    [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEHERODESIGNSTATUS]: ({ hero_id, status }) => {
      workshop.updateHeroDesignStatu(hero_id, status)
      // The store has taken the new status by now, whatever it is; only a rejection goes on to a
      // message.
      if (status !== STATUS_AUDIT_FAILED) return
      const name = HeroDataMgr.getHeroCard(hero_id)?.Name ?? ''
      GameCore.tellOnArrival(StringUtils.Format(words_ch.workshop_disapproved, name))
    },
    [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEVOTEHEROINFO]: ({ vote_hero_infos }) => {
      workshop.voteInfo = vote_hero_infos
    },
    [ProtoBufId.CMSG_CRESPWORKSHOPHEROLIST]: ({ error_code, hero_infos }) => {
      // A refused request leaves the former list in place.
      if (error_code) return
      learnSpells(hero_infos.flatMap(({ spells }) => spells))
      workshop.heroVoteList = hero_infos
    },
    // Refused, or lost with the line: the next game is one like any other.
    [ProtoBufId.CMSG_CRESPWORKSHOPHEROTRIAL]: ({ error_code }) => {
      // With lastGameData gone, WorkShopScene has no design to reopen.
      if (error_code) TableDataMgr.instance.lastGameData = null
    },
    [ProtoBufId.CMSG_CNOTIFYRECONNECTINFO]: ({ table_id }) => {
      // A table_id of 0 means there is no table to return to, so the memory of that game goes too.
      if (!table_id) TableDataMgr.instance.lastGameData = null
    },
  },
  ready() {
    // After a reconnect the store is brought up to date instead of being set up from the start.
    if (WebSocketMgr.instance.IsReconnect) workshop.catchUp()
    else workshop.initData()
  },
  lobby: {
    clickWorkShop: {
      place: 'plates',
      order: 3,
      text: '创神殿',
      functionId: FunctionId.WORKSHOP,
      picture: 'kit/glyph_anvil',
      press: () => GameCore.gotoWorkShop(),
    },
  },
} satisfies Feature
