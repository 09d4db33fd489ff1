import { expect, test } from 'vitest'
import { Button, type Node, Sprite } from '#engine'
import { startWidgets } from '#test/widgets'

const layouts = import.meta.glob<() => Node>(
  ['../../scripts/**/*.layout.ts', '!**/*scene*', '!../../scripts/battle/**', '!**/pc/**'],
  { eager: true, import: 'default' },
)
/** 64 as a rule; some lie on parts that are shown a little smaller. */
const minHeight = 60
/** They lie within a row of words or on a picture, and what answers a thumb there is larger. */
const besideWords = /^(rename|help|rules|preview|btnNoticeNode|guide|all|searchBtn|play|lock)$/
/** A wrong tap on these takes something away. */
const harmful = /^(delete|block|report|kick|refuse|btnReject)$/

function small(node: Node, scale = 1): string[] {
  const own = scale * Math.abs(node.scaleY)
  // The name below a button belongs to it.
  const isRound = node.get(Sprite)?.picture.startsWith('kit/round_') && !node.child('name')
  const size = Math.min(node.width, node.height) * own
  const isJudged = (isRound && !besideWords.test(node.name)) || harmful.test(node.name)
  const isSmall = node.get(Button) && isJudged && size < minHeight
  return [...(isSmall ? [`${node.path}: ${size}`] : []), ...node.children.flatMap(each => small(each, own))]
}

test('on phones round buttons, and those that do harm, are drawn large enough for a thumb', async () => {
  await startWidgets({}, { touch: true })
  const found = Object.values(layouts).flatMap(build => {
    const root = build()
    const all = small(root)
    root.destroy()
    return all
  })
  expect(found).toEqual([])
})
