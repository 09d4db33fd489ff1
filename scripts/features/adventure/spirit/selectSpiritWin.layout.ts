/*
 * Builds the window for choosing a spirit: figure, name and skills on the left, the list of cards
 * on the right, and the places of the party with the confirm button at the foot. The parts are
 * handed to SelectSpiritWin under the names of its fields, and the window fills them when it is
 * shown.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, sprite } from '#engine'
import { HeroSpiritHeadItem } from '#features/spirit/tiles/HeroSpiritHeadItem'
import heroSpiritHead from '#features/spirit/tiles/heroSpiritHead.layout'
import { comboBox } from '#ui/look/controls'
import { barPart, cover, floor, framed, fullScreen, hang, hangPage, hold, listView, reachDown } from '#ui/look/frames'
import { atFoot, standing } from '#ui/look/higher'
import { color, commonButton, letters } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SelectSpiritWin } from './SelectSpiritWin'

/** The middle of the spirit. */
const figureX = -396
/**
 * Four cards fit side by side into the list of 770, as 4 × 172 + 3 × 14 = 730. The window scales
 * its tiles to this itemWidth.
 */
const card = { itemWidth: 172, itemHeight: 269, spacingx: 14, spacingy: 14 }

export default () => {
  // On phones one of them has a second line.
  const threeSkills = GameCore.isNative ? 264 : 238
  const figure = sprite('spiritImg', { w: 660, h: 660, y: 36 }).node
  const rareSprite = sprite('rare', { w: 92, h: 50 })
  const nameLabel = label('nameLabel', { ...letters, size: 44 })
  const levelLabel = label('levelLabel', { size: 24, bold: true, color: color.gold, outline: 2 })
  const spellContainerNode = listView('spells', { w: 560, h: threeSkills }, { spacingy: 8 })
  // The panel grows upwards only: 238 gives a height of 266 at y -180, 264 gives 292 at -167, and
  // the lower edge is at -313 both times.
  const look = { picture: 'kit/tip', w: 624, h: threeSkills + 28, x: figureX, y: threeSkills / 2 - 299 }
  const skills = sprite('skills', look, spellContainerNode)
  const title = layout('title', { gapX: 14, anchorX: 0, x: -756, y: 306 }, rareSprite, nameLabel, levelLabel)
  // What tells of the spirit hangs on one node, so the window can hide it at once while nobody is
  // chosen.
  const leftInfoNode = node('leftInfo', {}, standing('figure', figureX, [figure]), title, atFoot(skills))
  const spiritCtrl = listView('spiritCtrl', { w: 770, h: 640, x: 390, y: 22 }, card)
  const head = heroSpiritHead()
  const word = (text: string) => label('word', { text, font: 'serif', bold: true, size: 24, color: color.gold })
  // The gods follow in the next step.
  const gods = layout(
    'gods',
    { gapX: -80 },
    ...[0, 1, 2].map(() => sprite('free', { picture: 'adventure/party/free', scale: 0.7 })),
  )
  const places = layout('places', { gapX: 16, anchorX: 0, x: -756, y: -384 }, word('英灵'), head, word('神灵'), gods)
  const confirmBtn = commonButton('confirm', { text: '确定', w: 312, h: 76, size: 32, x: 620, y: -384 })
  const rareBox = comboBox('rareBox', { w: 220 })
  const frame = fullScreen(
    'selectSpiritWin',
    '选择英灵',
    leftInfoNode,
    hold('right', reachDown(spiritCtrl)),
    floor(132),
    places,
    hold('right', confirmBtn),
    barPart(666, rareBox),
  )
  cover(frame, leftInfoNode)
  hangPage(leftInfoNode)
  const root = framed(hang(frame), SelectSpiritWin, {
    spiritImg: figure.add(RuntimeImg),
    confirmBtn,
    levelLabel,
    nameLabel,
    rareSprite,
    leftInfoNode,
    spellContainerNode,
    spiritHeadItem: head.need(HeroSpiritHeadItem),
    rareBox,
    spiritCtrl,
  })
  // The component exists only after framed has added it, so the click is bound here.
  const window = root.need(SelectSpiritWin)
  confirmBtn.node.on('click', window.clickConfirm, window)
  return root
}
