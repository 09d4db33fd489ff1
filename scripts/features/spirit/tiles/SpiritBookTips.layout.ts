import { spiritTip } from '#ui/look/spiritTip'
import { SpiritBookTips } from './SpiritBookTips'

export default () => spiritTip('SpiritBookTips', SpiritBookTips)
