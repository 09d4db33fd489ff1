import { type NodeProps, node } from '#engine'
import { comboBox } from '#ui/look/controls'
import { listView } from '#ui/look/frames'
import { SpiritPicker } from './SpiritPicker'

/** Heads to choose from; the drop-down lies at a place of its own. */
export function spiritPicker(name: string, place: NodeProps, filter: NodeProps & { up?: boolean }): SpiritPicker {
  const spiritCtrl = listView('heads', place, { spacingx: 8, spacingy: 8 })
  const rareBox = comboBox('rarity', filter)
  return node(name, {}, spiritCtrl, rareBox).add(SpiritPicker, { spiritCtrl, rareBox })
}
