// The cards of a god on his way through a land: those that were found there, and those that he brought.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, layout, type Node, node, sprite } from '#engine'
import { altar } from '#features/collection/deck/deckStage.pieces'
import { floor, fullScreen, listView } from '#ui/look/frames'
import { commonButton, tileName } from '#ui/look/look'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { page } from '../../page'
import { buildCard, filter, wordTabs } from '../../parts'
import { companion, party, travellers } from './adventure'

/**
 * The state of one page. The tab picks the name over the altar as well as the lit tab, so it has
 * to be a valid index into tabs.
 */
interface Cards {
  /** Number of the tab. */
  tab: number
  /**
   * Cards on the altar, in the order of its places.
   */
  deck: number[]
  /**
   * Cards in the list at the right. Cards of the deck are listed here too and are marked as used
   * there; one that is missing would show on the altar alone.
   */
  offered: number[]
}
const found: Cards = { tab: 0, deck: [1000, 1023, 1050], offered: [1023, 1024, 1000, 1050, 1012, 1048] }
const brought: Cards = {
  tab: 1,
  deck: [1005, 1133, 1123, 1051, 1033, 1045, 1030, 1018],
  offered: [1133, 1005, 1051, 1123, 1018, 1013, 1032, 1130, 1033, 1045, 1030, 1022, 1016, 1008, 1053],
}
/**
 * One object for the whole screen: its heroId gives the large picture, the name and the force.
 */
const chosen = party[0]!
/**
 * The size of a complete deck as shown in the counter: 3/8 for the found cards, 8/8 for the
 * brought ones. It limits nothing by itself.
 */
const full = 8
const [godX, altarX, listX] = [-540, -22, 542]
const tabs = [words_ch.wsqz_buildcard_tab_0, words_ch.wsqz_buildcard_tab_1, words_ch.wsqz_buildcard_tab_2]

/**
 * altar() hands back its inner parts along with the root, and they are filled here after it is
 * built.
 */
function deckTable({ tab, deck }: Cards): Node {
  const { root, places, buildname, cardCount } = altar(
    { x: altarX, y: -56, scale: 0.96 },
    'popup/buildwin/no_card_bg',
    'deck/altar_war',
  )
  buildname.text = tabs[tab]!
  cardCount.text = `${deck.length}/${full}`
  // The card at position i goes to place i, so the deck must not be longer than the altar has
  // places; the ones left over stay empty.
  for (const [i, id] of deck.entries()) places[i]!.addChild(buildCard(id))
  return root
}

function cardList({ deck, offered }: Cards): Kid {
  const scale = 0.92
  // The cell shrinks with the card, so the gaps stay true. A cell is 141.68 wide, and three with
  // their gaps take about 441 of 460.
  const cell = { itemWidth: 154 * scale, itemHeight: 210 * scale, spacingx: 8, spacingy: 18 }
  const list = listView('ctrl', { w: 460, h: 690, x: listX, y: -6 }, cell)
  for (const id of offered) {
    const card = buildCard(id, { scale })
    // Marks the cards that already lie on the altar. It compares ids, so if a card were offered
    // twice, both would be marked.
    card.need(BuildCardComp).isUsed = deck.includes(id)
    // The card is scaled, so it is wrapped in a node that has the scaled size itself and fills the
    // list's cell exactly.
    list.addItem(node('cell', { w: cell.itemWidth, h: cell.itemHeight }, card))
  }
  list.resizeContent()
  return list
}

/** The party stands where it stands on the map; the chosen god is lit. */
function heroNode(): Kid {
  // The chosen mark comes before the travellers, so it is drawn under their feet and not over
  // them. Its position is fixed here and doesn't follow from chosen.
  return node(
    'heroNode',
    {},
    sprite('selectedNode', { picture: 'adventure/party/chosen', x: -548, y: -400, scale: 0.94 }),
    ...travellers(),
  )
}

function deckWindow(cards: Cards): Node {
  const god = HeroDataMgr.getHeroCard(chosen.heroId)!
  // Each filter reads as its caption followed by the word for all, that is, nothing is filtered
  // out.
  const boxes = [words_ch.build_tagName, words_ch.build_qualityName].map(text =>
    filter(`${text} ${words_ch.all}`, { w: 156 }),
  )
  const types = wordTabs(['全部', '武器', '防具', '宝物', '技能'], 0, {
    picture: 'kit/tab_selected',
    w: 91,
    h: 52,
    size: 20,
  })
  // Only the list, the altar and the lit tab depend on cards; the rest is the same on both pages.
  // The filters are anchored at their right end, so the row grows to the left.
  return fullScreen(
    'warDeck',
    '备战',
    sprite('force', { picture: `base/baseui/force_${god.Force}`, w: 48, h: 48, x: -752, y: 314 }),
    Object.assign(tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: -718, y: 314 }), {
      text: god.Name,
    }),
    cardList(cards),
    deckTable(cards),
    wordTabs(tabs, cards.tab, { picture: 'kit/tab_selected', w: 184, h: 56, size: 22, x: altarX, y: 292 }),
    floor(92),
    companion(),
    heroNode(),
    commonButton('addAllBtn', { text: '一键添加', kind: 'second', w: 196, h: 60, x: 440, y: -402 }),
    commonButton('saveBtn', { text: '保存', w: 216, h: 68, size: 28, x: 668, y: -402 }),
    layout('filters', { gapX: 8, anchorX: 1, x: 776, y: 407 }, types, ...boxes),
  ).root
}

/**
 * The scenery comes first and the window last, so that controls and cards lie over land, god and
 * vault. Land and clouds are placed from godX, which moves them along with the god: -540 + 350 =
 * -190.
 */
const screen = (cards: Cards) =>
  node(
    'screen',
    { w: 1600, h: 900 },
    sprite('land', { picture: 'profile/land_china', w: 2000, h: 900, x: godX + 350 }),
    sprite('god', { picture: `hero_transparent/${chosen.heroId}`, w: 510, h: 680, x: godX, y: 10 }),
    sprite('clouds', { picture: 'profile/clouds_china', x: godX + 350, y: -310 }),
    sprite('vault', { picture: 'deck/vault_war', x: 598 }),
    sprite('eyes', { picture: 'adventure/wsqz/eyes', x: 420, y: -196, scale: 0.8 }),
    sprite('eyes', { picture: 'adventure/wsqz/eyes', x: 650, y: -266, scale: 1.1 }),
    deckWindow(cards),
  )

export default [page('war_deck', () => screen(found)), page('war_deck_fixed', () => screen(brought))]
