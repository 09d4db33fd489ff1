/*
 * Builds the login scene: a canvas with the title art, run by LoginScene.
 */
import { LoginScene } from '#core/login/LoginScene'
import { canvas } from './_scene'
import { titleArt } from './_titleArt'

export default () => {
  const root = canvas([titleArt()])
  root.add(LoginScene)
  return root
}
