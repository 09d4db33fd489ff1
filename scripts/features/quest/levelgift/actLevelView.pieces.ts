import { node } from '#engine'
import { hold, listView, middle } from '#ui/look/frames'
import { backdrop, commonButton } from '#ui/look/look'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { ActLevelView } from './ActLevelView'
import { stall } from './actLevelItem.layout'

/** The page, and the ground that its window shows behind it. */
export function levelGifts(): ActLevelView {
  const ctrl = listView('stalls', { w: 1584, h: stall.h, x: 8, y: -62 }, { raw: 1 })
  ctrl.initListCtrl(stall.w, stall.h, stall.gap, 0)
  const ground = Object.assign(backdrop('street', 'levelGift/street'), { active: false })
  const street = middle(node('street', {}, hold('both', ctrl)))
  const getAllBtn = commonButton('getAll', { text: '全部领取', w: 220, h: 64, x: 664, y: 314 })
  const page = node('levels', { active: false }, street, hold('right', getAllBtn, { top: 104 }))
  // The street goes on behind the edge of long phones, or its stalls would end in mid-air.
  page.add(NotchScreenAdapter, { notChangeNode: [page, street], listLeft: 45, listRight: 0, isDeep: false })
  const view = page.add(ActLevelView, { ctrl, ground, getAllBtn })
  getAllBtn.node.on('click', view.clickGetAll, view)
  return view
}
