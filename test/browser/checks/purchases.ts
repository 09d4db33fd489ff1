// What the shop sells for the game's own money.
import { type Check, enterLobby } from './login'

export const purchases: Record<string, Check> = {
  async 'a good is paid for and comes; the present of the day comes once'(player, { server }) {
    await enterLobby(player)
    // The level is raised before the shop is opened, so that the shop is entered with it.
    server.console('level 7')
    await player.tap('trade/shop')
    await player.tap('shopWin/tab_13')
    await player.tap('good_47')
    await player.tap('countSelect/add')
    await player.tap('shopItemInfo/buyBtn')
    await player.tap('confirmWin/ok')
    // The window with the goods covers the shop and has to go before the sold mark can be looked
    // for.
    await player.tap('getItem/ok')
    await player.sees('good_47/buySold')
    await player.tap('shopWin/tab_999')
    await player.tap('dailies/btnBuy')
    // The present needs no confirmation, unlike the good above; afterwards its count has to stand
    // at 1/1.
    await player.tap('getItem/ok')
    await player.reads('今日限量 1/1')
  },
}
