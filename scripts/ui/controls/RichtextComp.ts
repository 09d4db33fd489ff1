/*
 * Turns a tap on a link in a rich text into an action. The component takes over the link callback
 * of the text on its node, looks the link's name up in a table of handlers and passes on the
 * numbers split from its parameter. Handlers read those by position; they open windows or tips,
 * send join requests or open a web page.
 */
import { CardDataMgr } from '#common/CardDataMgr'
import { LinkToType } from '#common/enums'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, RichText, register, type Touch } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import settings from '#settings'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { questLinkto } from '#ui/view/links'
import { WinMgr } from '#ui/windows/WinMgr'

type Handler = (ids: number[], touch: Touch) => void

/** With the sound of a click. */
const clicked =
  (handler: Handler): Handler =>
  (ids, touch) => {
    AudioMgr.inst.playClick()
    handler(ids, touch)
  }

/** All that a link in a text can do. */
const handlers: Readonly<Record<string, Handler>> = {
  nickHandler: clicked(([userId = 0], touch) => {
    if (!userId) return
    if (GameCore.isNative) TipsMgr.showUserSimpleInfoTips(userId, touch)
    else TipsMgr.showMousePCTips(userId, touch)
  }),
  // Texts of a newer server may name what this client does not know yet.
  heroInfo: clicked(([heroId = 0]) => {
    if (HeroDataMgr.getHeroCard(heroId)) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.Hide, heroId)
  }),
  cardInfo: clicked(([cardId = 0]) => {
    const card = CardDataMgr.GetBuildCardData(cardId)
    if (!card) return
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.Hide, { tmplId: card.TemplateId, isDynamic: card.IsDynamic }, null, false)
  }),
  previewReward: clicked(([itemId = 0], touch) => TipsMgr.showItemPreViewTips(itemId, touch)),
  gotoDrawCard: clicked(() => questLinkto([LinkToType.recruit])),
  // The ids stand in the order mode, team, table, and a missing one counts as 0. "7|0|31" skips
  // the team and asks to join table 31, unless the player sits at a table already.
  joinHander([modeId = 0, teamId = 0, tableId = 0]) {
    if (teamId) {
      if (UserDataMgr.teamData.isInTeam(modeId)) GameCore.addActionInfo(words_ch.inviteTeamErr)
      else WebSocketMgr.instance.ReqJoin(teamId)
    }
    if (tableId) {
      if (TableDataMgr.instance.isInTable) GameCore.addActionInfo(words_ch.inviteTableErr)
      else WebSocketMgr.instance.ReqJoinTable(tableId)
    }
  },
  guildJoinHander([guildId = 0]) {
    if (guildId) WebSocketMgr.instance.ReqGuildJoinApply(guildId)
  },
  webHandle() {
    GameCore.currentScene?.openWeb(settings.registrationPage)
  },
}

/** Whole numbers; whatever else a text holds means none. */
const idsIn = (param: string) => param.split('|').map(part => (/^\d{1,15}$/.test(part) ? Number(part) : 0))

/** Makes the links of the rich text on its node work. */
export class RichtextComp extends Component {
  override onLoad(): void {
    this.node.need(RichText).onLink = (click, param, touch) => {
      // A link's name comes from the text, so only the table's own keys count: "toString", which
      // every object inherits, must not be called. Unknown names do nothing. The parameter
      // "12|x|5" arrives as [12, 0, 5].
      if (Object.hasOwn(handlers, click)) handlers[click]!(idsIn(param), touch)
    }
  }
}
register('RichtextComp', RichtextComp)
