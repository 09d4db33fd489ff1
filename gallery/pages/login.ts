/*
 * Turns each login window into a page of its own, with the title art put in before the window. The
 * key in the record becomes the page name after login/, so a builder added there gets its page
 * without further code, in the order of the record.
 */
import { type Node, node } from '#engine'
import authLoginWin from '#features/login/authLoginWin.layout'
import bindDescWin from '#features/login/bindDescWin.layout'
import bindInfoWin from '#features/login/bindInfoWin.layout'
import homeWin from '#features/login/homeWin.layout'
import loginPhoneWin from '#features/login/loginPhoneWin.layout'
import logoWin from '#features/login/logoWin.layout'
import steamBindWin from '#features/login/steamBindWin.layout'
import { titleArt } from '#ui/look/titleArt'
import { page } from '../page'

const windows: Record<string, () => Node> = {
  homeWin,
  loginPhoneWin,
  authLoginWin,
  logoWin,
  bindInfoWin,
  bindDescWin,
  steamBindWin,
}

export default Object.entries(windows).map(([name, build]) =>
  page(`login/${name}`, () => node('page', {}, titleArt(), build())),
)
