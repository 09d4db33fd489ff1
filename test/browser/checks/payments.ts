// Money for diamonds, by the page that stands in for the payment service.
import { goOut } from '#test/browser/visits'
import { type Check, enterLobby } from './login'

export const payments: Record<string, Check> = {
  async 'what is paid while the game is closed comes with the next login, once'(player, { server }) {
    await enterLobby(player)
    await player.tap('currencyview/diamonds/add')
    await player.tap('rechargeWin/recharge_190')
    await player.tap('rechargeChannelWin/pay')
    const checkout = player.page.locator('iframe')
    await player.page.frameLocator('iframe').getByText('￥6.00').waitFor()
    // The address is kept because the frame is gone once the player leaves, and the payment is
    // made after that.
    const page = await checkout.getAttribute('src')
    const again = async () => {
      await player.open()
      await player.reaches('loginscene')
      await player.tap('homeWin/entry')
      await player.reaches('lobbyscene')
    }
    await player.page.goto('about:blank')
    // The payment must not arrive while the server still counts the player as online, or it would
    // not be one made while the game is closed. The loop has no limit of its own.
    while (server.game.online.length > 0) await player.page.waitForTimeout(100)
    // The checkout's own form is sent from outside the browser, with outcome=paid as its only
    // field.
    await fetch(page!, { method: 'POST', body: new URLSearchParams({ outcome: 'paid' }) })
    await again()
    await player.sees('getItem')
    await player.reads('120')
    await again()
    // That something does not come can only be seen by waiting: the second login gets six seconds
    // to show the window again.
    await player.page.waitForTimeout(6000)
    if (await player.shows('getItem')) throw new Error('the diamonds came twice')
  },
  async 'the way back closes the page of a payment, whatever was chosen there, and then leads out'(player) {
    await enterLobby(player)
    await player.tap('currencyview/diamonds/add')
    await player.tap('rechargeWin/recharge_190')
    await player.tap('rechargeChannelWin/pay')
    const checkout = player.page.frameLocator('iframe')
    await checkout.getByText('支付失败').click()
    await checkout.getByText('没有扣款').waitFor()
    await player.page.goBack()
    // The frame must be gone before the next step back, so that this one closes the payment page
    // and the following one leads out.
    await player.page.locator('iframe').waitFor({ state: 'detached' })
    await goOut(player)
  },
}
