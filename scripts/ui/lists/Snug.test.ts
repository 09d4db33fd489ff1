/*
 * Checks that a dialog shrinks around a short list and grows back to its full height once the rows
 * no longer fit.
 */
import { expect, test } from 'vitest'
import { node, scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { listView, snug, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'

test('a dialog is as high as what its list holds, and its parts stay at its edges', async () => {
  const world = await startWidgets()
  const list = listView('rows', { w: 400, h: 400 })
  const ok = commonButton('ok', { text: 'ok', y: -250 })
  const { root } = snug(titledDialog('rows', { title: 'rows', w: 500, h: 600 }, list, ok), list, 100, ok)
  scenes.root.addChild(root)
  const add = (rows: number) => {
    for (let i = 0; i < rows; i++) list.addItem(node('row', { w: 400, h: 50 }))
    list.resizeContent()
    world.steps(2)
  }
  const seen = () => [root.find('panel')!.height, list.scrollView.view.height, root.find('title')!.y, ok.node.y]
  add(4)
  // Four rows of 50 fill 200 of 400, so the panel loses 200 and each edge moves by 100: the title
  // from 296 to 196, the button from -250 to -150.
  expect(seen()).toEqual([400, 200, 196, -150])
  add(20)
  expect(seen()).toEqual([600, 400, 296, -250])
})
