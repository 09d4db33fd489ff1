/*
 * Builds the screen where gods are picked for a run, from a sample party and real table data. One
 * chosen god drives the large portrait, the mark in the list, the spells and the faint guest on
 * the free place. The list and the spells share one column on the right, while the party stands in
 * fixed places along the lower edge. Nothing here reacts to a choice; another god appears when the
 * constants change.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, opacity, richText, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { forceToggles } from '#ui/look/controls'
import { floor, fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, rule, tileName, well } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/HeroItemComp'
import { createHeroItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { filter } from '../../parts'
import { companion, traveller } from './adventure'

const landId = 1
/** Those of the land come first. */
const gods = [57, 52, 3, 37, 33, 16, 15, 23, 27, 7, 14, 4, 12, 18, 45]
/**
 * Holds the remaining health alone; the full value is read from the hero's card in member.
 */
const party = [
  { heroId: 52, hp: 22 },
  { heroId: 3, hp: 6 },
]
/**
 * Must not be one of the party, or the god would stand among the members and on the free place
 * too. With the present lists it is 57, beside 52 and 3.
 */
const chosen = gods[0]!
/** The middle of the god. */
const godX = -372
/**
 * Reaches from 67 to 773 and is used by both the list and the spells beneath it.
 */
const column = { x: 420, w: 706 }

function godList(): Kid {
  const scale = 0.69
  // The cell takes the scaled size, about 132 by 184, while the tile keeps its own size and is
  // scaled inside. Five cells and four gaps need about 687 of the 706, so a larger scale soon
  // costs a column.
  const cell = { itemWidth: 191 * scale, itemHeight: 266 * scale, spacingx: 7, spacingy: 10 }
  const list = listView('ctrl', { w: column.w, h: 396, x: column.x, y: 142 }, cell)
  for (const heroId of gods) {
    const tile = createHeroItem()!
    const hero = tile.need(HeroItemComp)
    hero.heroId = heroId
    hero.selected = heroId === chosen
    // Marks the gods who are already in the party, here 52 and 3.
    if (party.some(member => member.heroId === heroId)) hero.usedInLadder = true
    list.addItem(node('cell', { w: cell.itemWidth, h: cell.itemHeight }, Object.assign(tile, { scale })))
  }
  // Comes after the last tile, so that the scrolling content covers them all.
  list.resizeContent()
  return list
}

/** Who is chosen, and what he brings along. */
function god(): Kid {
  const { Id, Name, Force, Hp, Atk } = HeroDataMgr.getHeroCard(chosen)!
  // Health and attack stand on the card itself; the other three are asked for by id. The order of
  // this list is the order on screen, from y 258 downwards in steps of 44, which puts the fifth
  // chip at 82.
  const values: [picture: string, value: number][] = [
    ['suit_1', Hp],
    ['kit/round_broadsword', Atk],
    ['base/card/attri_0', HeroDataMgr.getHeroStengthDefault(Id)],
    ['base/card/attri_1', HeroDataMgr.getHeroIntelelctDefault(Id)],
    ['base/card/attri_2', HeroDataMgr.getHeroSpellDefault(Id)],
  ]
  return node(
    'god',
    {},
    sprite('hero', { picture: `hero_transparent/${Id}`, w: 570, h: 760, x: godX, y: -10 }),
    sprite('clouds', { picture: 'profile/clouds_china', x: godX + 350, y: -290 }),
    sprite('force', { picture: `base/baseui/force_${Force}`, w: 48, h: 48, x: -752, y: 314 }),
    Object.assign(tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: -718, y: 314 }), {
      text: Name,
    }),
    ...values.map(([picture, value], i) =>
      sprite(
        'value',
        { picture: 'kit/chip', w: 96, h: 38, x: -728, y: 258 - i * 44 },
        sprite('icon', { picture, w: 30, h: 30, x: -24 }),
        label('text', { text: String(value), size: 22, bold: true, x: 18 }),
      ),
    ),
  )
}

function spells(): Kid {
  // Left edge of the texts, measured from the middle of the well: 20 - 353 = -333. With a maxWidth
  // of 670 a description ends at 337, still inside the edge at 353.
  const left = 20 - column.w / 2
  return well(
    'heroInfoNode',
    { w: column.w, h: 212, x: column.x, y: -178 },
    ...(HeroDataMgr.getHeroCard(chosen)!.SpellIds ?? []).map((id, i) => {
      // Rows lie at 68, 0 and -68, which fills the height of 212 with three spells; a fourth at
      // -136 would fall below the edge at -106. The line belongs to the lower row of a pair, so
      // the first has none.
      const { Name, Desc = '' } = SpellDataMgr.getSpellPromptData(id)!
      return node(
        Name,
        { y: 68 - i * 68 },
        label('name', { text: Name, font: 'serif', bold: true, size: 21, color: 0xe0bf84, anchorX: 0, x: left, y: 14 }),
        richText('desc', { text: Desc, size: 18, maxWidth: 670, color: color.ice, anchorX: 0, x: left, y: -14 }),
        i > 0 && rule('line', { w: column.w - 20, y: 35 }),
      )
    }),
  )
}

/**
 * Places for three. Members take them by their index and the free place takes the next one, so the
 * party may hold two at the most while that place is drawn.
 */
const places = [-536, -318, -92].map(x => ({ x, y: -372 }))

/**
 * Wounds show below 35 percent of the card's full health: 6 of 20 is 0.3 and gets them, 7 of 20 is
 * exactly 0.35 and does not. The mark goes into the first child of what traveller returns, so it
 * depends on that structure.
 */
function member({ heroId, hp }: (typeof party)[number], i: number): Kid {
  const full = HeroDataMgr.getHeroCard(heroId)!.Hp
  const made = traveller({ heroId, hp, full }, { ...places[i]!, scale: 1.24 })
  if (hp / full < 0.35)
    made.children[0]!.addChild(sprite('wounds', { picture: 'adventure/party/wounded', w: 84, h: 84 }).node, 0)
  return made
}

/** The chosen god shows faintly where he would stand. */
function freePlace(): Kid {
  // With two members this is the third place, at x -92.
  return node(
    'free',
    places[party.length]!,
    sprite('ring', { picture: 'adventure/party/free' }),
    opacity('guest', { value: 130 }, sprite('head', { picture: `hero_head/${chosen}`, w: 100, h: 100 })),
    sprite('join', { picture: 'adventure/party/join', x: 40, y: -38 }),
  )
}

/** Stands on the lower edge; shut, only its name looks out. */
function bonus(): Kid {
  // The first line of the description is dropped below, as the label above it gives the heading.
  // 'A\nB\nC' leaves 'B\nC', and a text of one line or none leaves nothing.
  const { Name, SceneSpellsDesc = '' } = WSQZDataMgr.getLandData(landId)!
  return sprite(
    'pveAdditionFlag',
    { picture: 'kit/tip', w: 374, h: 122, x: 254, y: -376 },
    sprite('pveAdditionSpFroce', { picture: `base/baseui/land_spell_${landId}`, w: 44, h: 44, x: -156, y: 34 }),
    label('pveAdditionLbFroce', {
      text: Name + words_ch.add_editHero,
      font: 'serif',
      bold: true,
      size: 21,
      color: color.gold,
      anchorX: 0,
      x: -126,
      y: 34,
    }),
    richText('pveAdditionRich', {
      text: SceneSpellsDesc.split('\n').slice(1).join('\n'),
      size: 16,
      lineHeight: 27,
      maxWidth: 350,
      anchorX: 0,
      x: -172,
      y: -20,
    }),
  )
}

/**
 * The boxes are anchored on the right, so they end at 776 and grow leftwards. The toggles stand
 * 606 to the left of that, at 170 on the screen.
 */
function filters(): Kid {
  const boxes = [words_ch.build_attrName, words_ch.build_qualityName].map(text =>
    filter(`${text} ${words_ch.all}`, { w: 170 }),
  )
  return node(
    'filters',
    { x: 776, y: 407 },
    forceToggles('toggles', { x: -606 }),
    layout('boxes', { gapX: 14, anchorX: 1 }, ...boxes),
  )
}

/**
 * The floor comes after the portrait and the column but before the companion and the party, so
 * these stand on it and not behind it.
 */
function partyWindow(): Node {
  return fullScreen(
    'editHero',
    '选择神灵',
    god(),
    godList(),
    spells(),
    floor(148),
    companion(),
    ...party.map(member),
    freePlace(),
    bonus(),
    commonButton('saveBtn', { text: words_ch.edithero_confirm2, w: 312, h: 84, size: 34, x: 620, y: -374 }),
    filters(),
  ).root
}

/**
 * The land shares its x with the clouds in god(), godX + 350 = -22. Its width of 2000 still covers
 * the screen at that offset, from -1022 to 978.
 */
export default [
  page('party', () =>
    node(
      'screen',
      { w: 1600, h: 900 },
      sprite('land', { picture: 'profile/land_china', w: 2000, h: 900, x: godX + 350 }),
      partyWindow(),
    ),
  ),
]
