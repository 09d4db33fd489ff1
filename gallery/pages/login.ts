import { titleArt } from '#assets/scenes/_titleArt'
import authLoginWin from '#core/login/authLoginWin.layout'
import bindDescWin from '#core/login/bindDescWin.layout'
import bindInfoWin from '#core/login/bindInfoWin.layout'
import homeWin from '#core/login/homeWin.layout'
import loginPhoneWin from '#core/login/loginPhoneWin.layout'
import steamBindWin from '#core/login/steamBindWin.layout'
import { type Node, node } from '#engine'
import { page } from '../page'

const windows: Record<string, () => Node> = {
  homeWin,
  loginPhoneWin,
  authLoginWin,
  bindInfoWin,
  bindDescWin,
  steamBindWin,
}

export default Object.entries(windows).map(([name, build]) =>
  page(`login/${name}`, () => node('page', {}, titleArt(), build())),
)
