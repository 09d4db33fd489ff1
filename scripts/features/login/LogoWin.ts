/*
 * Sends the typed name and number once isIdentityNumber accepts the number; otherwise the length
 * decides whether the player is told or the reason only goes to the console.
 */
import { isIdentityNumber } from '#common/texts/identityNumber'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { RealNameForm } from './RealNameForm'

/** The real-name form without an explanation, for hosts that give their own. */
export class LogoWin extends RealNameForm {
  onClickEntryGame(): void {
    console.log('进入游戏')
    const number = this.editIDcode.text
    if (isIdentityNumber(number)) this.send()
    else if (number.length !== 15 && number.length !== 18) GameCore.addActionInfo(words_ch.LogoWin4)
    else if (number.length === 18) this.logRefusal(number)
  }

  /**
   * Gets 18 characters that were refused already. The checks narrow down, so the last branch means
   * 17 leading digits and a birthday that passed.
   */
  private logRefusal(number: string): void {
    if (!/^\d{17}/.test(number)) console.log('前17位不是数字')
    else if (!DateUtils.validateIDCardBirthday(number)) console.log('身份证生日错误')
    else console.log('最后一位不通过')
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/logoWin': []
  }
}
