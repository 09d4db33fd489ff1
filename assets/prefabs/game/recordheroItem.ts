/*
 * Builds a record tile: a framed head picture with the seat label across its lower part. The label
 * follows the head among the children, so it is drawn over it.
 */
import { RecordHeroComp } from '#battle/table/record/RecordHeroComp'
import { label, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

export default () => {
  const head = sprite('head', { w: 58, h: 58 }).node
  const tabLabel = label('seat', { size: 20, bold: true, outline: 2, y: -24 })
  const root = sprite('recordheroItem', { picture: 'battle/ui/bg_db_02', w: 72, h: 72 }, head, tabLabel).node
  root.add(RecordHeroComp, { tabLabel, headImg: head.add(RuntimeImg) })
  return root
}
