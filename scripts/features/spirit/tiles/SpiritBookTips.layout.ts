/*
 * Builds the book's spirit tip from the shared tip layout, with SpiritBookTips as its component.
 */
import { spiritTip } from '#ui/look/spiritTip'
import { SpiritBookTips } from '#ui/tips/SpiritBookTips'

export default () => spiritTip('SpiritBookTips', SpiritBookTips)
