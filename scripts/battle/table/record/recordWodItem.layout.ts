/*
 * Builds one row of the record. The text wraps at 400, and its line height has to agree with the
 * 32 by which RecordWordsComp reckons the height.
 */
import { node, richText } from '#engine'
import { color } from '#ui/look/look'
import { RecordWordsComp } from './RecordWordsComp'

const width = 400

export default () => {
  const text = richText('text', { size: 19, lineHeight: 32, maxWidth: width, color: color.text })
  const root = node('recordWodItem', { w: width, h: 32 }, text)
  root.add(RecordWordsComp, { text })
  return root
}
