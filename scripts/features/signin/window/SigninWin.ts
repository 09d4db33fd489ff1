import { WarningEvent } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Timer } from '#engine'
import { dayStateOf } from '#features/signin/data/dayStates'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { SignItemComp } from './SignItemComp'
import { SigninRewardItemComp } from './SigninRewardItemComp'

const perWeek = 7
const retrySeconds = 3

/** The month's calendar: a day for each visit, and chests for many of them. */
export class SigninWin extends BaseWindow {
  override hideBanner = true
  override isBlur = true
  override openingSound = 'ui_shop'
  signItemContainer!: Node
  /** From one day to the next, and from one week to the next. */
  stepX = 0
  stepY = 0
  signedLabel!: Label
  consecutiveLabel!: Label
  /** What fills the way to the last chest. */
  progressTrans!: Node
  readonly progressWidthTotal = 560
  countRewardContainer!: Node
  readonly countRewardHeight = 140
  /** How many of them the player has. */
  card!: ItemComp
  /** What the next made-up day costs. */
  rule!: Label
  signBtn!: CommonBtn
  private cells: SignItemComp[] = []
  /** By this device's clock, which may be ahead: the server knows the month, and is not asked again. */
  private answeredIn = 0
  private retry: Timer | null = null
  private boxes: SigninRewardItemComp[] = []

  override init(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSIGNINLIST, this.onSigninListResp, this)
    this.redrawOn(GameCore.NOTIFY_SIGNINDATA, GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    // At midnight the next day can be signed.
    GameCore.onWarning(WarningEvent.signin, this.redrawSoon, this)
    this.redraw()
  }

  /** Until the calendar of a new month comes, the last one must not be signed. */
  private get calendar(): readonly cmsg.CRespSignInList.DayReward[] | null {
    const { signinConfData, currentMonth } = UserDataMgr.signinData
    const month = GameCore.serverDate.getMonth() + 1
    return currentMonth > 0 && (currentMonth === month || this.answeredIn === month) ? signinConfData : null
  }

  onSigninListResp({ datas, month }: cmsg.CRespSignInList): void {
    if (!month) {
      // The server refused. At once it would do so again, without end.
      this.retry?.stop()
      this.retry = this.after(retrySeconds, () => this.redraw())
      return
    }
    const { signinData } = UserDataMgr
    signinData.signinConfData = datas.toSorted((a, b) => a.Day - b.Day)
    signinData.currentMonth = month
    this.answeredIn = GameCore.serverDate.getMonth() + 1
    this.redraw()
  }

  protected override redraw(): void {
    const { signinData } = UserDataMgr
    const { calendar } = this
    if (!calendar) WebSocketMgr.instance.ReqSignInList()
    this.updateView(calendar ?? [])
    this.consecutiveLabel.text = String(signinData.consecutive_sign_in_days)
    this.signedLabel.text = StringUtils.Format(words_ch.signin_month, signinData.signedCount)
    const card = GameCore.globalData.MakeUpSignInReq.at(-1)?.ItemId ?? 0
    this.card.item = { item_id: card, count: UserDataMgr.getItemCount(card) }
    const isFree = !signinData.getBuqianReqData(signinData.buqianCount)?.ItemCount
    this.rule.text = isFree ? words_ch.signin_rule_free : words_ch.signin_rule
    // The calendar may still be on its way.
    const next = dayStateOf(signinData.signedCount + 1)
    this.signBtn.interactable = !!this.due
    const isNext = next === 'signable' || next === 'missed'
    this.signBtn.labelstring = isNext ? words_ch[`signin_${next}`] : words_ch.signin_signed
  }

  updateView(days: readonly cmsg.CRespSignInList.DayReward[]): void {
    this.buildDays(days)
    if (this.boxes.length === 0) this.buildCountRewards()
    this.updateCountRewardView()
  }

  /** Cells stay while their month does. */
  private buildDays(days: readonly cmsg.CRespSignInList.DayReward[]): void {
    if (this.cells.length === days.length && this.cells.every((cell, i) => cell.data === days[i])) {
      for (const cell of this.cells) cell.updateView()
    } else {
      this.signItemContainer.destroyChildren()
      this.cells = days.flatMap((row, i) => {
        const cell = createPrefabNode('prefabs/win/signin/signinItem')?.need(SignItemComp)
        if (!cell) return []
        Object.assign(cell.node, { x: (i % perWeek) * this.stepX, y: -Math.floor(i / perWeek) * this.stepY })
        this.signItemContainer.addChild(cell.node)
        cell.data = row
        return cell
      })
    }
    // It shines over its neighbours.
    if (this.due) this.signItemContainer.addChild(this.due.node)
  }

  /** The day that the player can sign or make up for. */
  private get due(): SignItemComp | undefined {
    return this.cells.find(({ day }) => ['signable', 'missed'].includes(dayStateOf(day)))
  }

  signDue(): void {
    this.due?.signIn()
  }

  private buildCountRewards(): void {
    this.boxes = UserDataMgr.signinData.signCounts.flatMap((count, i) => {
      const box = createPrefabNode('prefabs/win/signin/signinRewardItem')?.need(SigninRewardItemComp)
      if (!box) return []
      Object.assign(box.node, { name: `count${count}`, y: this.countRewardHeight * (i + 0.5) })
      this.countRewardContainer.addChild(box.node)
      Object.assign(box, { moon: `signin/phase_${i + 1}`, count })
      return box
    })
  }

  updateCountRewardView(): void {
    const { signedCount, signCounts } = UserDataMgr.signinData
    const share = Math.min(1, signedCount / (signCounts.at(-1) ?? 1))
    this.progressTrans.active = share > 0
    this.progressTrans.width = this.progressWidthTotal * share
    for (const box of this.boxes) box.udpateView()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/signin/signinWin': []
  }
}
