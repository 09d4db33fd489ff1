import { words_ch } from '#common/words_ch'
import { label, layout, type NodeProps, node, richText, Sprite, sprite } from '#engine'
import { comboBox, forceToggles } from '#ui/look/controls'
import { barPart, behind, cover, floor, framed, fullScreen, hang, hangPage, listView, reachDown } from '#ui/look/frames'
import { atFoot, standing } from '#ui/look/higher'
import { backdrop, color, commonButton, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/PriceViewComp'
import priceview from '#ui/tiles/priceview.layout'
import { bonusPanel } from '../lands/bonusPanel.pieces'
import { companion, traveller } from '../zone/party.pieces'
import { ChosenHero } from './ChosenHero'
import { EditHeroWin } from './EditHeroWin'

/** The middle of the god. */
const godX = -372
const column = { x: 420, w: 706 }
const scale = 0.69
const cell = { itemWidth: 191 * scale, itemHeight: 266 * scale, spacingx: 7, spacingy: 10 }
const places = [
  { x: -536, y: -372 },
  { x: -318, y: -372 },
  { x: -92, y: -372 },
] as const
const signs = ['suit_1', 'kit/round_broadsword', 'base/card/attri_0', 'base/card/attri_1', 'base/card/attri_2']

/** Who is chosen, and what he brings along. */
function chosenHero() {
  const figure = sprite('hero', { w: 570, h: 760, y: -10 }).node
  const force = sprite('force', { w: 48, h: 48, x: -752, y: 314 })
  const heroName = tileName('heroName', { w: 200, size: 40, align: 'left', anchorX: 0, x: -718, y: 314 })
  const [hpLabel, atkLabel, ...values] = signs.map(() => label('text', { size: 22, bold: true, x: 18 }))
  const chips = [hpLabel!, atkLabel!, ...values].map((value, i) =>
    sprite(
      'value',
      { picture: 'kit/chip', w: 96, h: 38, x: -728, y: 258 - i * 44 },
      sprite('icon', { picture: signs[i]!, w: 30, h: 30, x: -24 }),
      value,
    ),
  )
  const left = 20 - column.w / 2
  const words = { size: 18, lineHeight: 27, maxWidth: column.w - 40, color: color.ice }
  const spellDesc = richText('spellDesc', { ...words, anchorX: 0, anchorY: 1, x: left, y: 96 })
  const info = well('heroInfoNode', { w: column.w, h: 212, x: column.x, y: -178 }, spellDesc)
  const button = { w: 312, h: 84, size: 34, x: 620, y: -374 }
  const saveBtn = commonButton('saveBtn', { text: words_ch.edithero_confirm2, ...button })
  const getHeroBtn = commonButton('getHeroBtn', button)
  const price = Object.assign(priceview(), { x: 620, y: -316 })
  const root = node('chosen', {}, standing('figure', godX, [figure]), force, heroName, ...chips)
  const chosen = root.add(ChosenHero, {
    hero: figure.add(RuntimeImg),
    force,
    heroName,
    hpLabel: hpLabel!,
    atkLabel: atkLabel!,
    values,
    spellDesc,
    getHeroBtn,
    priceView: price.need(PriceViewComp),
  })
  return { chosen, info, saveBtn, others: [getHeroBtn.node, price] }
}

function party() {
  const [one, two, three] = places
  const member = (name: string, place: NodeProps) => traveller(name, { ...place, scale: 1.24 })
  const members = {
    wsqzHero1: member('wsqzHero1', one),
    wsqzHero2: member('wsqzHero2', two),
    wsqzHero3: member('wsqzHero3', three),
  }
  const freePlaces = places.map(place => sprite('free', { picture: 'adventure/party/free', ...place }).node)
  const head = sprite('guest', { w: 100, h: 100, color: 0x9098b8 }).node
  head.add(RuntimeImg)
  return { members, freePlaces, guest: head }
}

export default () => {
  const land = backdrop('land')
  const { chosen, info, saveBtn, others } = chosenHero()
  const ctrl = listView('ctrl', { w: column.w, h: 396, x: column.x, y: 142 }, cell)
  const { members, freePlaces, guest } = party()
  const spirit = companion()
  const bonus = bonusPanel({ w: 374, h: 142, size: 14, x: 254, y: -304 })
  const toggles = forceToggles('toggles', { x: -606 })
  const [tagBox, qualityBox] = [comboBox('tagBox', { w: 170 }), comboBox('qualityBox', { w: 170 })]
  const boxes = layout('boxes', { gapX: 14, anchorX: 1 }, tagBox, qualityBox)
  const frame = fullScreen(
    'editHeroWin',
    '选择神灵',
    chosen,
    reachDown(ctrl),
    atFoot(info),
    floor(148),
    spirit,
    ...freePlaces,
    ...Object.values(members),
    guest,
    bonus,
    saveBtn.node,
    ...others,
    barPart(776, node('filters', {}, toggles, boxes)),
  )
  cover(frame, chosen.node)
  hangPage(chosen.node)
  behind(frame, land)
  const root = framed(hang(frame), EditHeroWin, {
    land: land.need(Sprite),
    toggles,
    tagBox,
    qualityBox,
    ctrl,
    chosen,
    saveBtn,
    spirit,
    ...members,
    freePlaces,
    guest,
    bonus,
  })
  const window = root.need(EditHeroWin)
  saveBtn.node.on('click', window.onSave, window)
  chosen.getHeroBtn.node.on('click', chosen.getHero, chosen)
  return root
}
