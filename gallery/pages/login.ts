import authLoginWin from '#assets/prefabs/win/login/authLoginWin'
import bindDescWin from '#assets/prefabs/win/login/bindDescWin'
import bindInfoWin from '#assets/prefabs/win/login/bindInfoWin'
import homeWin from '#assets/prefabs/win/login/homeWin'
import loginPhoneWin from '#assets/prefabs/win/login/loginPhoneWin'
import steamBindWin from '#assets/prefabs/win/login/steamBindWin'
import { titleArt } from '#assets/scenes/_titleArt'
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
