import { label, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RecordHeroComp } from './RecordHeroComp'

export default () => {
  const head = sprite('head', { w: 52, h: 52, y: 8 }).node
  const tabLabel = label('seat', { size: 18, bold: true, outline: 2 })
  // A single stroke is a number only where it has a ground of its own.
  const plate = sprite('plate', { picture: 'kit/chip', w: 46, h: 22, y: -25 }, tabLabel).node
  const root = sprite('recordheroItem', { picture: 'battle/ui/bg_db_02', w: 72, h: 72 }, head, plate).node
  root.add(RecordHeroComp, { tabLabel, plate, headImg: head.add(RuntimeImg) })
  return root
}
