import { richText } from '#engine'

/** What a guarantee asks for. */
export default () => richText('recruitQuestItem', { size: 18, bold: true, most: 138, anchorX: 0 }).node
