/*
 * Builds the window in which the party is chosen: the god with his values on the left, the tiles,
 * spells and buttons on the right, the party places along the foot. chosenHero and party each make
 * a group of parts, and the default export adds the list and the filters and sets all of it into a
 * full-screen frame. What EditHeroWin has to reach is then handed over by field name, so a new
 * part belongs both in the frame and in that object. Clicks are wired last, once the component
 * exists.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { label, layout, type NodeProps, node, richText, Sprite, sprite } from '#engine'
import { bonusPanel } from '#features/adventure/lands/bonusPanel.pieces'
import { companion, traveller } from '#features/adventure/zone/party.pieces'
import { comboBox, forcesWidth, forceToggles } from '#ui/look/controls'
import { barPart, behind, cover, floor, framed, fullScreen, hang, hangPage, listView, reachDown } from '#ui/look/frames'
import { atFoot, standing } from '#ui/look/higher'
import { backdrop, color, commonButton, digits, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { EditHeroWin } from './EditHeroWin'

/** The middle of the god. */
const godX = -372
/**
 * Middle and width of the right-hand column. The list and the text well both take them, which
 * keeps their edges in line.
 */
const column = { x: 420, w: 706 }
const scale = 0.69
/**
 * At this scale a tile is about 131.8 by 183.5. Five fit across, 5 × 131.8 + 4 × 7 = 687 of 706,
 * and two rows fit down, 2 × 183.5 + 10 = 377 of the 396 given to the list below.
 */
const cell = { itemWidth: 191 * scale, itemHeight: 266 * scale, spacingx: 7, spacingy: 10 }
/**
 * `as const` makes this a tuple of exactly three, so `party` can take it apart without any of them
 * being possibly undefined.
 */
const places = [
  { x: -536, y: -372 },
  { x: -318, y: -372 },
  { x: -92, y: -372 },
] as const
/** Left of the god, one below the other. */
const chips = { x: -776, y: 258, apart: 44, h: 38 }

/** Life or attack, in words. */
function worth(name: string, row: number) {
  const text = label(name, { size: 20, bold: true, x: 66 })
  // Row 0 lies at y 258 and each further row 44 lower, so attack in row 1 comes to 214. The anchor
  // on the left lets chips of different widths start at the same edge.
  const place = { x: chips.x, y: chips.y - row * chips.apart, anchorX: 0 }
  return { text, root: sprite('value', { picture: 'kit/chip', w: 132, h: chips.h, ...place }, text) }
}

/**
 * Icon and number are returned apart from the root, because showStats in EditHeroWin is given
 * both.
 */
function attribute(name: string, row: number) {
  const icon = sprite('icon', { w: 30, h: 30, x: 24 })
  const value = digits(name, 22, -3, { x: 66 })
  const place = { x: chips.x, y: chips.y - row * chips.apart, anchorX: 0 }
  return { icon, value, root: sprite('value', { picture: 'kit/chip', w: 96, h: chips.h, ...place }, icon, value) }
}

/** Who is chosen, and what he brings along. */
function chosenHero() {
  const figure = sprite('hero', { w: 570, h: 760, y: -10 }).node
  const force = sprite('force', { w: 48, h: 48, x: -752, y: 314 })
  const heroName = tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: -718, y: 314 })
  // The row numbers from 0 to 4 stack the chips; two equal ones would lie on top of each other.
  const [hp, atk] = [worth('hpLabel', 0), worth('atkLabel', 1)]
  const strength = attribute('stengthLabel', 2)
  const intellect = attribute('intellectLabel', 3)
  const speed = attribute('speedLabel', 4)
  const values = [hp, atk, strength, intellect, speed].map(({ root }) => root)
  // Measured from the middle of the well: 20 - 353 = -333, which is 20 inside its left edge.
  // maxWidth takes off 40, so the same margin stays on the right.
  const left = 20 - column.w / 2
  const words = { size: 18, lineHeight: 27, maxWidth: column.w - 40, color: color.ice }
  const spellDesc = richText('spellDesc', { ...words, anchorX: 0, anchorY: 1, x: left, y: 96 })
  const info = well('heroInfoNode', { w: column.w, h: 212, x: column.x, y: -178 }, spellDesc)
  // Both buttons share one spot and size, since updateButtons shows just one of them at a time.
  const button = { w: 312, h: 84, size: 34, x: 620, y: -374 }
  const saveBtn = commonButton('saveBtn', { text: words_ch.edithero_confirm2, ...button })
  // Has no text yet; updateButtons sets it to putting together or recruiting.
  const getHeroBtn = commonButton('getHeroBtn', button)
  const price = Object.assign(priceview(), { x: 620, y: -316 })
  // These keys are spread onto EditHeroWin and must be names of its fields.
  const parts = {
    hero: figure.add(RuntimeImg),
    force,
    heroName,
    hpLabel: hp.text,
    atkLabel: atk.text,
    stengthSp: strength.icon,
    stengthLabel: strength.value,
    intellectSp: intellect.icon,
    intellectLabel: intellect.value,
    speedSp: speed.icon,
    speedLabel: speed.value,
    spellDesc,
    saveBtn,
    getHeroBtn,
    priceView: price.need(PriceViewComp),
  }
  return { god: node('chosen', {}, standing('figure', godX, [figure]), force, heroName, ...values), info, price, parts }
}

function party() {
  const [one, two, three] = places
  const member = (name: string, place: NodeProps) => traveller(name, { ...place, scale: 1.24 })
  const members = {
    wsqzHero1: member('wsqzHero1', one),
    wsqzHero2: member('wsqzHero2', two),
    wsqzHero3: member('wsqzHero3', three),
  }
  // On the same spots as the members and in the same order, because EditHeroWin matches sign and
  // member by index.
  const freePlaces = places.map(place => sprite('free', { picture: 'adventure/party/free', ...place }).node)
  const head = sprite('guest', { w: 100, h: 100, color: 0x9098b8 }).node
  // Starts out directly in the frame; showGuest later hangs it under the next free place.
  return { members, freePlaces, guest: head.add(RuntimeImg) }
}

export default () => {
  const land = backdrop('land')
  const { god, info, price, parts } = chosenHero()
  const ctrl = listView('ctrl', { w: column.w, h: 396, x: column.x, y: 142 }, cell)
  const { members, freePlaces, guest } = party()
  const spirit = companion()
  // On phones the letters are larger than this.
  const room = GameCore.isNative
    ? { w: 468, h: 174, x: 216, y: -274, head: 36 }
    : { w: 374, h: 142, x: 254, y: -304, head: 48 }
  const bonus = bonusPanel({ ...room, size: 14 })
  // EditHeroWin takes the force from a toggle's position, so the order in here is part of the
  // filter.
  const toggles = forceToggles('toggles', { x: -420 - forcesWidth() })
  const [tagBox, qualityBox] = [comboBox('tagBox', { w: 170 }), comboBox('qualityBox', { w: 170 })]
  const boxes = layout('boxes', { gapX: 14, anchorX: 1 }, tagBox, qualityBox)
  const frame = fullScreen(
    'editHeroWin',
    '选择神灵',
    god,
    reachDown(ctrl),
    atFoot(info),
    floor(148),
    spirit,
    ...freePlaces,
    ...Object.values(members),
    guest.node,
    bonus,
    parts.saveBtn.node,
    parts.getHeroBtn.node,
    price,
    barPart(776, node('filters', {}, toggles, boxes)),
  )
  cover(frame, god)
  hangPage(god)
  behind(frame, land)
  const root = framed(hang(frame), EditHeroWin, {
    land: land.need(Sprite),
    toggles,
    tagBox,
    qualityBox,
    ctrl,
    ...parts,
    spiritHeadItem: spirit,
    ...members,
    freePlaces,
    guest,
    bonus,
  })
  const window = root.need(EditHeroWin)
  // The methods are passed unbound, with the window as their target.
  parts.saveBtn.node.on('click', window.onSave, window)
  parts.getHeroBtn.node.on('click', window.getHero, window)
  return root
}
