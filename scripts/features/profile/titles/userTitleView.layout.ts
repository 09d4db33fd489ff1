// A hall of fame: every title is a statue, those that somebody has stand in the light.
import { label, node, sprite } from '#engine'
import { coverLater, hangPage, hold, listView, middle, page, reachDown } from '#ui/look/frames'
import { backdrop, color, commonButton } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { UserTitleView } from './UserTitleView'

/**
 * Shared by the details and the focus of the backdrop, so that the statue stays in line with the
 * picture behind it.
 */
const stageX = -564

export default () => {
  // Given by its centre, which puts the upper edge at page.top. Four items of 258 with three gaps
  // of 8 take 1056 of the 1074, so a fifth does not fit. Item width and height have to match
  // titleItemView.
  const list = listView(
    'list',
    { w: 1074, h: page.height, x: 228, y: page.top - page.height / 2 },
    { spacingx: 8, spacingy: 10, itemWidth: 258, itemHeight: 384, loose: true },
  )
  const line = (name: string, y: number, tint = 0xa2afc8) => label(name, { size: 18, color: tint, y })
  const statue = sprite('statue', { w: 286, h: 260, y: 136 })
  // Leaves 12 on each side within the plate of 420; longer texts shrink.
  const fitting = { w: 396, fit: 'shrink', align: 'center' } as const
  const titleName = label('name', { ...fitting, font: 'serif', bold: true, size: 26, color: color.gold, y: 42 })
  const desc = label('desc', { ...fitting, size: 20, color: color.text, y: 6 })
  const source = line('source', -24)
  const since = line('since', -52)
  const countdown = line('left', -80, color.gold)
  // These become children of the plate, so their y counts from its centre at -164.
  const lines = [titleName, desc, source, since, countdown]
  const words = sprite('words', { picture: 'kit/tip', w: 420, h: 216, y: -164 }, ...lines)
  const picture = sprite('title', { w: 352, h: 96, y: -56 })
  const use = commonButton('use', { text: '使用', w: 280, h: 72, y: -344 })
  const details = node('details', { x: stageX }, statue, words, picture, use)
  const root = node('userTitleView', {}, middle(details, 1.05), hold('right', reachDown(list).node))
  coverLater(root)
  hangPage(root)
  // Not added to root: the view carries it, and ProfilePageCtrl hangs it among the grounds and
  // shows it with the tab.
  const ground = backdrop('ground', 'profile/honours')
  ground.need(Cover).focusX = stageX
  const view = root.add(UserTitleView, {
    ground,
    list,
    statue,
    picture,
    titleName,
    desc,
    source,
    since,
    countdown,
    use,
  })
  use.node.on('click', view.useClick, view)
  return root
}
