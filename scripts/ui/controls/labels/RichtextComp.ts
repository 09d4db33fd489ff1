import { LinkToType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { joinTable, joinTeam } from '#core/invitations'
import { Component, RichText, type Touch } from '#engine'
import settings from '#settings'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { applyToGuild, questLinkto } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'

/** All that a link in a text may call. */
const links = [
  'nickHandler',
  'heroInfo',
  'cardInfo',
  'previewReward',
  'gotoDrawCard',
  'joinHander',
  'guildJoinHander',
  'webHandle',
] as const

/** Whole numbers; whatever else a text holds means none. */
const idsIn = (param = '') => param.split('|').map(part => (/^\d{1,15}$/.test(part) ? Number(part) : 0))

/** Makes the links of the rich text on its node work. Texts of a newer server may name what this client does not know yet. */
export class RichtextComp extends Component {
  override onLoad(): void {
    this.node.need(RichText).onLink = (click, param, touch) => {
      const link = links.find(name => name === click)
      if (link) this[link](touch, param)
    }
  }

  nickHandler(touch: Touch, param: string): void {
    AudioMgr.inst.playClick()
    const [userId] = idsIn(param)
    if (!userId) return
    if (GameCore.isNative) TipsMgr.showUserSimpleInfoTips(userId, touch)
    else TipsMgr.showMousePCTips(userId, touch)
  }

  heroInfo(_touch: Touch, param: string): void {
    AudioMgr.inst.playClick()
    const [heroId = 0] = idsIn(param)
    if (HeroDataMgr.getHeroCard(heroId)) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.Hide, heroId)
  }

  cardInfo(_touch: Touch, param: string): void {
    AudioMgr.inst.playClick()
    const [cardId = 0] = idsIn(param)
    const card = CardDataMgr.GetBuildCardData(cardId)
    if (!card) return
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.Hide, { tmplId: card.TemplateId, isDynamic: card.IsDynamic }, null, false)
  }

  previewReward(touch: Touch, param: string): void {
    AudioMgr.inst.playClick()
    const [itemId = 0] = idsIn(param)
    TipsMgr.showItemPreViewTips(itemId, touch)
  }

  gotoDrawCard(): void {
    AudioMgr.inst.playClick()
    questLinkto([LinkToType.recruit])
  }

  /** An invitation to a team or a table. */
  joinHander(_touch: Touch, param: string): void {
    const [modeId = 0, teamId = 0, tableId = 0] = idsIn(param)
    if (teamId) joinTeam(teamId, modeId)
    if (tableId) joinTable(tableId, modeId)
  }

  guildJoinHander(_touch: Touch, param: string): void {
    const [guildId] = idsIn(param)
    if (guildId) applyToGuild(guildId)
  }

  webHandle(): void {
    GameCore.currentScene?.openWeb(settings.registrationPage)
  }
}
