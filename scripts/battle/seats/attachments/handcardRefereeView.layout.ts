import { HandCardRefereeView } from '#battle/seats/attachments/HandCardRefereeView'
import { node } from '#engine'

export default () => {
  const root = node('handcardRefereeView', { w: 420, h: 210 })
  root.add(HandCardRefereeView)
  return root
}
