import { LoginScene } from '#features/login/LoginScene'
import { canvas } from '#ui/look/scene'
import { titleArt } from '#ui/look/titleArt'

export default () => {
  const root = canvas([titleArt()])
  root.add(LoginScene)
  return root
}
