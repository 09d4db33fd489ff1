/*
 * Builds the collection window with two faces: three plates for gods, skins and build cards, and a
 * content part with filters and one list, hidden at first. The helpers return their parts beside
 * the root nodes, so that the default function can hand them to MainWin and to the list views.
 * Clicks are bound at the end, once MainWin exists on the root: a plate passes its category to
 * showContent, a check box passes itself to clickCheckbox.
 */
import { type Kid, type Node, node, richText, sprite } from '#engine'
import { collectionPlate } from '#features/collection/plate.pieces'
import { gameconf } from '#schema/messages'
import { comboBox } from '#ui/look/controls'
import { cover, framed, fullScreen, goldTabs, hang, hold, listView, middle, tabStrip } from '#ui/look/frames'
import { checkBox, namedButton, tileName } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { BuildCardListView } from './BuildCardListView'
import { OwnFilterType } from './CollectionList'
import { HeroListView } from './HeroListView'
import { HeroSkinListView } from './HeroSkinListView'
import { MainWin } from './MainWin'

const { RCTHero, RCTSkin, RCTBuildCard } = gameconf.RecruitCategoryType

/** A part of the collection, by a picture of what it holds. */
function entry(name: string, category: number, text: string, x: number, ...pictures: Node[]) {
  const progress = richText('progress', { size: 22, bold: true, outline: 2, y: -290 })
  const warning = sprite('mark', { picture: 'base/baseui/icon_warning', x: 208, y: 318, active: false })
  const title = tileName('title', { w: 380, size: 46, y: -236 })
  title.text = text
  const root = collectionPlate(name, x, ...pictures, title, progress, warning)
  return { root, progress, warning, category }
}

/**
 * The names of the returned parts matter: the object is spread into the fields of MainWin as it
 * is, so a renamed key here no longer reaches its field there.
 */
function filters() {
  const tabGroup = goldTabs(tabStrip('tabs', { w: 132, h: 50, across: true, x: -718, y: 336 }))
  const box = (name: string, text: string, value: OwnFilterType, x: number) => {
    const made = checkBox(name, { text, w: 120, x, y: 310 })
    made.value = value
    return made
  }
  const newBox = box('new', '新获得', OwnFilterType.New, 120)
  const ownBox = box('own', '已拥有', OwnFilterType.Own, 260)
  const notOwnBox = box('notOwn', '未拥有', OwnFilterType.notOwn, 400)
  const tagBox = comboBox('tagBox', { w: 200, x: 656, y: 310 })
  // Takes the very same place as tagBox, so only one of the two may be active at a time; at the
  // start that is tagBox.
  const qualityBox = comboBox('qualityBox', { w: 200, x: 656, y: 310, active: false })
  return { tabGroup, newBox, ownBox, notOwnBox, tagBox, qualityBox }
}

/**
 * Art and frame share this size, so the border fits around the picture.
 */
const size = { w: 378, h: 504 }
const framedPicture = (...kids: Kid[]) =>
  node('picture', { y: 52 }, ...kids, sprite('frame', { picture: 'kit/quality_4', ...size }))

const god = (skinId: number) => framedPicture(sprite('art', { picture: `hero_big/${skinId}`, ...size }))

function card(id: number): Node {
  const name = tileName('name', { w: 330, size: 46, y: -150 })
  // An id without a template leaves the name empty and does not break the whole window.
  name.text = cardOfTemplate(id)?.name ?? ''
  return framedPicture(sprite('art', { picture: `card_big/${id}`, ...size }), name)
}

export default () => {
  const gods = entry('gods', RCTHero, '神灵', -480, god(61))
  const skins = entry('skins', RCTSkin, '皮肤', 0, god(13))
  const cards = entry('cards', RCTBuildCard, '构筑卡', 480, card(38))
  const entries = [gods, skins, cards]
  const allBooks = namedButton('allBooks', '收藏册', 'rule-book', { w: rounded(50), x: 740, y: 330 })
  // The plates stand 480 apart around the middle one, from -480 to 480, and are scaled as one
  // group.
  const plates = middle(node('plates', {}, ...entries.map(({ root }) => root)), 1.12)
  const entryNode = node('entries', {}, plates, hold('right', allBooks))
  const shared = filters()
  const { tabGroup, newBox, ownBox, notOwnBox, tagBox, qualityBox } = shared
  const ctrl = listView('list', { w: 1516, h: 716, x: -6, y: -92 })
  // All three list views sit on the same list node and share these controls, so a change to one of
  // them touches heroes, skins and cards alike.
  const lists = { ctrl, tabGroup, tagBox, qualityBox }
  // A second button of the same look for the content part: the first one hangs in entryNode and
  // calls openAllBooks, this one calls clickSSC.
  const booksNode = namedButton('books', '收藏册', 'rule-book', { w: rounded(50), x: 14, y: 316 })
  const content = node(
    'content',
    { active: false },
    hold('right', booksNode),
    hold('both', ctrl),
    hold('left', tabGroup),
    hold('right', newBox),
    hold('right', ownBox),
    hold('right', notOwnBox),
    hold('right', tagBox),
    hold('right', qualityBox),
  )
  const frame = fullScreen('mainWin', '收藏图鉴', entryNode, content)
  cover(frame, entryNode, content)
  const root = framed(hang(frame, entryNode, content), MainWin, {
    heroProgressText: gods.progress,
    skinProgressText: skins.progress,
    buildProgressText: cards.progress,
    title: frame.title,
    entryNode,
    content,
    booksNode,
    ...shared,
    heroListView: ctrl.node.add(HeroListView, lists),
    buildCardListView: ctrl.node.add(BuildCardListView, lists),
    heroSkinListView: ctrl.node.add(HeroSkinListView, lists),
    heroWarningIcon: gods.warning,
    skinWarningIcon: skins.warning,
    buildWarningIcon: cards.warning,
    entries: entries.map(one => one.root),
  })
  // Must come after framed, which is given MainWin together with its fields; before that there is
  // no component to bind the clicks to.
  const window = root.need(MainWin)
  booksNode.on('click', window.clickSSC, window)
  allBooks.on('click', window.openAllBooks, window)
  for (const { root: plate, category } of entries) plate.on('click', () => window.showContent(category))
  for (const box of [newBox, ownBox, notOwnBox]) box.node.on('click', () => window.clickCheckbox(box))
  return root
}
