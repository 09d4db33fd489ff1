import { canvas } from '#ui/look/scene'
import { titleArt } from '#ui/look/titleArt'
import { LoginScene } from './LoginScene'

export default () => {
  const root = canvas([titleArt()])
  root.add(LoginScene)
  return root
}
