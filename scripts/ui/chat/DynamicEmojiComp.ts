/*
 * Plays one sticker and knows whether the player may send it. `initData` must come first: it
 * stores the row that `isCanSend` and `emojiId` read, starts the animation and darkens a locked
 * tile. `tweenAnimation` shows the prompt for a while and `stop` puts it away.
 */
import type { ChatStickerConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type Opacity, type RichText, Skeleton, stopTweens } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** One sticker. A locked one is dark and tells, when it is touched, who may send it. */
export class DynamicEmojiComp extends Component {
  emojiNode!: RuntimeSpine
  lockNode!: Node
  lockPrompt!: RichText
  nodePrompt!: Opacity
  private row: ChatStickerConfRow | null = null

  initData(
    path: string,
    scale: number,
    row: ChatStickerConfRow,
    checkLock = true,
    animation = 'idle',
    loop = true,
  ): void {
    this.row = row
    const { emojiNode } = this
    if (loop) emojiNode.loadAndPlay(path, animation, true)
    // Before it would leave, it stays and breathes.
    else emojiNode.loadAndCrossPlay(path, animation, false, false, () => emojiNode.playAnimtion(true, 'idle'))
    this.node.scale = scale
    // Without `checkLock` the tile looks unlocked, but `isCanSend` still answers by the row.
    const isLocked = checkLock && !this.isCanSend
    this.lockNode.active = isLocked
    emojiNode.node.need(Skeleton).color = isLocked ? 0x444444 : 0xffffff
    this.lockPrompt.text = StringUtils.Format(words_ch.emoji_vip_active_prompt, word(`vip${row.VipLevelReq}`) ?? '')
    this.stop()
  }

  get emojiId(): number {
    return this.row?.Id ?? 0
  }

  /** By rank, or because he has it as an item. */
  get isCanSend(): boolean {
    const { row } = this
    if (!row) return false
    // `ItemId` and `ItemReq` are alternatives: having one of these items is enough, whatever the
    // rank.
    const items = [row.ItemId ?? 0, ...(row.ItemReq ?? [])]
    return UserDataMgr.vipData.isVip(row.VipLevelReq ?? 0) || items.some(id => UserDataMgr.getItemCount(id) > 0)
  }

  tweenAnimation(): void {
    const { nodePrompt } = this
    // A prompt that is already up is left to run out; to start it anew, `stop` must come first.
    if (nodePrompt.node.active) return
    nodePrompt.node.active = true
    // The 1.5 seconds begin when the fade-in is finished.
    fadeIn(nodePrompt.node, 0, 0.5, 0, 1, () => this.after(1.5, () => this.stop()))
  }

  stop(): void {
    stopTweens(this.nodePrompt)
    // An old timer left running would hide a prompt that was opened again meanwhile.
    this.stopTimers()
    this.nodePrompt.node.active = false
  }
}
