import { make } from '#engine/nodes/build'
import { Awaited } from './awaited'
import { type Overlaid, overlay } from './overlay'

/** By then most of a page can be read: its last letters may come much later. */
const readableSeconds = 0.6

/** A web page over the canvas while it has an address. Emits 'readable', 'loaded' and 'error' on its node. */
export class WebView extends Awaited implements Overlaid {
  private _url = ''

  get url(): string {
    return this._url
  }
  set url(url: string) {
    if (url === this._url) return
    this._url = url
    if (this.node.shown) this.show()
  }

  /** The address if it is one of the web: no other kind may run anything here. */
  get address(): string {
    return /^https?:\/\//i.test(this._url) && URL.canParse(this._url) ? this._url : ''
  }

  override onEnable(): void {
    this.show()
  }

  override onDisable(): void {
    overlay.close(this)
    this.isLate = false
  }

  loaded(): void {
    this.come()
    this.node.emit('loaded', this)
  }

  failed(): void {
    this.node.emit('error', this)
  }

  unseen(): void {
    this.loaded()
  }

  private come(): void {
    if (!this.isLate) return
    this.isLate = false
    this.node.emit('readable')
  }

  private show(): void {
    this.isLate = !!this.address
    if (this.address) {
      overlay.open(this)
      this.after(readableSeconds, () => this.come())
    } else {
      overlay.close(this)
      if (this._url) this.nextFrame(() => this.failed())
    }
  }
}

export const webView = make(WebView)
