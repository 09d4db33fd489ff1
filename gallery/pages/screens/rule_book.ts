/*
 * Turns a guide book of five tabs into one gallery page for each picture. The counts in
 * guideImgCount drive it all: they are spread into pairs of tab and leaf, and book() reads them
 * again to decide on arrows and page marks. A new picture therefore needs a higher count and a
 * file named after its tab and leaf.
 */
import { words_ch } from '#common/words_ch'
import { layout, type Node, sprite } from '#engine'
import { PageComp } from '#ui/lists/PageComp'
import { fullScreen, tabStrip } from '#ui/look/frames'
import { roundButton } from '#ui/look/look'
import { page } from '../../page'
import { onGround } from '../../parts'

/** Their signs stand above the words. */
const tabs = [
  { label: `\n${words_ch.guideBook_tab_1}`, value: 1, sign: 'kit/glyph_rule-book' },
  { label: `\n${words_ch.guideBook_tab_2}`, value: 2, sign: 'kit/glyph_crossed-swords' },
  { label: `\n${words_ch.guideBook_tab_3}`, value: 3, sign: 'kit/glyph_lightning-trio' },
  { label: `\n${words_ch.guideBook_tab_4}`, value: 4, sign: 'kit/glyph_magic-swirl' },
  { label: `\n${words_ch.guideBook_tab_5}`, value: 5, sign: 'kit/glyph_upgrade' },
]
/** By the tab's value. */
const guideImgCount = [0, 3, 1, 1, 1, 3]

/** The arrows and the marks of the pages lie on the leaf, which leaves its sides and its foot free for them. */
const leaf = { x: 92, y: -42 }

function book(tab: number, leafNumber: number): Node {
  // Tab values start at 1, so entry 0 is a filler with no leaves. The leaf number also starts at 1
  // and may go up to this count.
  const count = guideImgCount[tab]!
  const tabGroup = tabStrip('tabGroup', { w: 172, h: 148, x: -776, y: 354 })
  // The looks are set before init(), which receives the tabs and a selected index counted from 0,
  // hence `tab - 1`.
  Object.assign(tabGroup, { signLook: { w: 64, h: 64, x: 0, y: 28 }, fontSize: 30, lineHeight: 56 })
  tabGroup.init(tabs, tab - 1)
  // Hangs from the leaf's position: -42 - 354 puts the marks at -396, near the foot of the page.
  const pageComp = layout('pageComp', { gapX: 14, x: leaf.x, y: leaf.y - 354 }).node.add(PageComp)
  // `max` is set before currentIndex, so the index falls within a known number of pages.
  Object.assign(pageComp, { enableTouch: false, max: count })
  pageComp.currentIndex = leafNumber - 1
  // The arrows stand 634 to either side of the leaf's middle, at -542 and 726. The first leaf has
  // no way back and the last none forward, so a tab with a single leaf shows neither.
  const { root } = fullScreen(
    'GuideBookWin',
    '新手宝典',
    tabGroup,
    sprite('img', { picture: `guidebook/book_${tab}_${leafNumber}`, ...leaf }),
    leafNumber > 1 && roundButton('prev', 'plain-arrow', { w: 72, x: leaf.x - 634, y: leaf.y, angle: -90 }),
    leafNumber < count && roundButton('next', 'plain-arrow', { w: 72, x: leaf.x + 634, y: leaf.y, angle: 90 }),
    pageComp,
  )
  return onGround('bg/window', root)
}

/**
 * flatMap's index is the tab value. The counts 0, 3, 1, 1, 1, 3 give nine pairs, from [1, 1], [1,
 * 2], [1, 3], [2, 1] up to [5, 3].
 */
const leaves = guideImgCount.flatMap((count, tab) => Array.from({ length: count }, (_, i) => [tab, i + 1] as const))

/**
 * The first page has no number and the others count on from 2 across all tabs: [2, 1] is the
 * fourth pair and becomes rule_book_4. A leaf added to an early tab shifts the names of all later
 * pages.
 */
export default leaves.map(([tab, number], i) => page(i ? `rule_book_${i + 1}` : 'rule_book', () => book(tab, number)))
