import { richText } from '#engine'

/** What a guarantee asks for. */
export default () => richText('recruitQuestItem', { size: 18, bold: true, most: 136, anchorX: 0 }).node
