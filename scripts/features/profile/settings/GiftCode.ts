/*
 * Sends a typed gift code to the server and shows the answer. reset clears the field and hides the
 * last result, cdKeyGetReward checks the length and sends, and respCdKey paints the result once
 * the reply arrives.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type EditBox, type Label, type Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'

const minLength = 4
const colors = { received: 0x31f797, refused: 0xff294c }

/** Takes a code for a gift; the rewards come like all others. */
export class GiftCode extends Component {
  code!: EditBox
  result!: Node
  received!: Node
  refused!: Node
  resultLabel!: Label

  override onLoad(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGETGIFT, this.respCdKey, this)
  }

  reset(): void {
    this.code.text = ''
    this.code.hint = words_ch.gift_code
    this.result.active = false
  }

  cdKeyGetReward(): void {
    // Spaces around the code do not count: " ab1 " comes to three characters, below the four
    // needed, so nothing is sent and a message appears.
    const code = this.code.text.trim()
    if (code.length >= minLength) WebSocketMgr.instance.ReqGetGift(code)
    else GameCore.addActionInfo(words_ch.gift_faild_code)
  }

  private respCdKey({ error_code }: cmsg.CRespGetGift): void {
    // Zero means that the code was accepted.
    const isRefused = error_code > 0
    this.result.active = true
    this.refused.active = isRefused
    this.received.active = !isRefused
    this.resultLabel.text = isRefused ? GameCore.getErrorMsg(error_code) : words_ch.gift_success_code
    this.resultLabel.color = isRefused ? colors.refused : colors.received
  }
}
