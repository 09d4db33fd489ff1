import { Component, type Node, WebView } from '#engine'
import settings from '#settings'

export const agreementPage = `${settings.resourceHost}/page/service/index.html`
export const privacyPage = `${settings.resourceHost}/page/privacy/index.html`

/** The two links of the consent text. A second tap on the same link closes its page. */
export class PrivacyRichText extends Component {
  private webNode: Node | null = null
  private lastPage = ''

  /** A touch beside the page closes it, and so does the way back. */
  setWebNode(node: Node): void {
    this.webNode = node
    node.on('touch-end', this.close, this)
    node.on('back', this.close, this)
  }

  private close(): void {
    if (!this.webNode) return
    this.webNode.active = false
    this.webNode.getDeep(WebView)!.url = ''
  }

  clickAgreement(): void {
    this.open(agreementPage)
  }

  clickPrivacyPolicy(): void {
    this.open(privacyPage)
  }

  private open(page: string): void {
    if (!this.webNode) return
    this.webNode.active = page === this.lastPage ? !this.webNode.active : true
    this.webNode.getDeep(WebView)!.url = this.webNode.active ? page : ''
    this.lastPage = page
  }
}
