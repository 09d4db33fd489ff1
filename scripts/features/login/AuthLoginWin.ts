import { isIdentityNumber } from '#common/texts/identityNumber'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node, Touch } from '#engine'
import { RealNameForm } from './RealNameForm'

/** The real-name form with its explanation, or the notice for minors. */
export class AuthLoginWin extends RealNameForm {
  viewDesc!: Node
  viewReal!: Node
  viewNoAdult!: Node
  private isForm = false

  override show(isMinor = false): void {
    super.show()
    this.isForm = !isMinor
    this.showView(isMinor ? this.viewNoAdult : this.viewDesc)
  }

  /** The form comes back after the notice. */
  override showAgain(isMinor = false): void {
    if (isMinor) this.showView(this.viewNoAdult)
  }

  private showView(view: Node): void {
    for (const one of [this.viewDesc, this.viewReal, this.viewNoAdult]) one.active = one === view
  }

  onClickChangeView(): void {
    this.showView(this.viewReal)
  }

  onClickEntryGame(): void {
    if (isIdentityNumber(this.editIDcode.text)) this.send()
    else GameCore.addActionInfo(words_ch.AuthLoginWin1)
  }

  /** This channel wants nobody to stay without a registered name. */
  onclickClose(touch?: Touch): void {
    if (GameCore.isWegame) GameCore.nativeAPI.exit()
    else if (this.isForm && this.viewNoAdult.active) this.showView(this.viewReal)
    else this.onClose(touch)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/authLoginWin': Parameters<AuthLoginWin['show']>
  }
}
