import { canvas } from '#ui/look/scene'
import { titleArt } from '#ui/look/titleArt'
import { LoginScene } from './LoginScene'

/** Above the forms, in which players still read what they have typed. */
const overForms = { y: 190 }

export default () => {
  const root = canvas([titleArt()])
  Object.assign(root.child('actionInfo')!, overForms)
  root.add(LoginScene)
  return root
}
