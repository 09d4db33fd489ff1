/*
 * Shows one opened mail in a window: its heading lines, its text, its attachments and the time it
 * has left. Subclasses call `showMail`, which fills all of this and fits the text and the answer
 * button to the space that the attachments leave. `showLifetime` and `showClaim` stand apart, so
 * that the time or the button can be renewed without filling the letter again.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Align, type Label, type Node, type RichText, type ScrollView } from '#engine'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { hasGift, lifetimeOf } from './mailTexts'

const { MAIL_TYPE_SYS, MAIL_TYPE_USER } = gamedef.MailType
/** Above the letter's foot; letters of players go on where others have their attachments. */
const textFoot = { low: 61, high: 240 }
/** With attachments the answer makes room for taking them. */
const replyFoot = { low: 61, high: 192 }

/**
 * The part must have an Align. `apply` puts the new margin into effect here, before the text is
 * scrolled.
 */
function standAt(part: Node, foot: number): void {
  const align = part.need(Align)
  align.bottom = foot
  align.apply()
}

/** An opened mail: what it says and what came with it. */
export abstract class LetterWin extends BaseWindow {
  titleLabel!: Label
  senderLabel!: Label
  targetLabel!: Label
  contentText!: RichText
  mailContentScrollView!: ScrollView
  receveTimeLabel!: Label
  mailUserRemainLab!: Label
  rewardNode!: Node
  rewardContainer!: ListViewCtrl
  getRewardBtn!: CommonBtn
  btnRecive!: Node
  private rewardAniNode: Node | null = null

  protected showMail(mail: gamedef.Mail): void {
    const isSystem = mail.mail_type === MAIL_TYPE_SYS
    this.titleLabel.text = mail.subject
    // A letter may come without a sender; then the heading stands without a name.
    this.senderLabel.text = words_ch.mail_sender + (isSystem ? words_ch.mail_send_sys : (mail.sender?.nickname ?? ''))
    this.targetLabel.text = StringUtils.Format(words_ch.mail_receiver, GameCore.myUserData.baseInfo?.nickname ?? '')
    // Only the text of a system mail is used as it is; letters of players and guilds go through
    // `playerText` first.
    const content = isSystem ? mail.content : playerText(mail.content)
    this.contentText.text = StringUtils.Format(words_ch.mail_content, content)
    this.receveTimeLabel.text = DateUtils.formatDateStringFull(mail.send_time)
    this.showGifts(mail)
    this.showLifetime(mail)
    // Only a player's letter without attachments reaches down to 61. A system or guild mail stops
    // at 240 even when nothing came with it.
    const isLow = mail.mail_type === MAIL_TYPE_USER && !mail.items.length
    standAt(this.mailContentScrollView.node, isLow ? textFoot.low : textFoot.high)
    // Comes last, when text and box have their new measures, so each letter begins at its top and
    // not where the one before was left.
    this.mailContentScrollView.scrollTo({ y: 1 })
  }

  protected showLifetime(mail: gamedef.Mail): void {
    this.mailUserRemainLab.text = lifetimeOf(mail)
  }

  private showGifts(mail: gamedef.Mail): void {
    // The container is used for one mail after another, so the former tiles have to go first.
    this.rewardContainer.removeAllItems()
    const hasItems = mail.items.length > 0
    this.rewardNode.active = hasItems
    this.getRewardBtn.node.active = hasItems
    standAt(this.btnRecive, hasItems ? replyFoot.high : replyFoot.low)
    for (const pair of mail.items) {
      const item = createItem()
      // A tile that could not be made is left out, and the others are still shown.
      if (!item) continue
      const view = item.need(ItemComp)
      view.item = ItemDataMgr.createItemData(pair)
      // Attachments are taken all together: one flag of the mail marks each of its tiles.
      view.isRewarded = mail.is_get_item
      view.enableTips = true
      item.scale = 0.8
      this.rewardContainer.addItem(item)
    }
    this.rewardContainer.resizeContent()
    this.showClaim(mail)
  }

  /** Whether there is something to take. */
  protected showClaim(mail: gamedef.Mail): void {
    const canGet = hasGift(mail)
    this.getRewardBtn.interactable = canGet
    if (!canGet) this.stopShine()
    else if (!this.rewardAniNode) {
      // The effect is handed over by callback and kept, so that later calls find it and start no
      // second one, and `stopShine` can end it.
      EfeMgr.playBtnGetAni(this.getRewardBtn.node, true, effect => {
        this.rewardAniNode = effect
      })
    }
  }

  /**
   * Emptying the field is what allows a later mail with a gift to shine again. Without an effect
   * this does nothing.
   */
  private stopShine(): void {
    this.rewardAniNode?.destroy()
    this.rewardAniNode = null
  }
}
