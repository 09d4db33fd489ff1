/*
 * Joins the shared look of spirit tips to the SpiritTips component.
 */
import { spiritTip } from '#ui/look/spiritTip'
import { SpiritTips } from './SpiritTips'

export default () => spiritTip('SpiritTips', SpiritTips)
