import { SpiritTips } from '#battle/scenes/spirit/SpiritTips'
import { spiritTip } from '#ui/look/spiritTip'

export default () => spiritTip('SpiritTips', SpiritTips)
