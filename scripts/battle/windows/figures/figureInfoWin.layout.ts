/*
 * Builds the screen for those who wait while the kings choose: a king on either side, and between
 * them the count, the player's own identity, the row of identities and the book that explains the
 * picked one. king and identityBox make the parts that repeat, and the default export hands them
 * to FigureInfoWin, which fills them in show. The clicks are wired last because they need the
 * finished window.
 */
import { Button, label, layout, node, richText, sprite } from '#engine'
import { CheckBox } from '#ui/controls/choices/CheckBox'
import { backdrop, color, countdownDigits, layer, panel, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { FigureInfoWin } from './FigureInfoWin'
import { MyFigureComp } from './MyFigureComp'
import myFigureView from './myFigureView.layout'

const art = { w: 315, h: 420, y: 60 }
/**
 * One box is made for each, in this order. FigureInfoWin.selectFigure ignores an identity that is
 * missing here.
 */
const identities = [1, 2, 3, 4, 100]

/** A king's god takes the place of the hidden one when he is chosen. */
function king(name: string, figure: number, x: number) {
  // RuntimeImg sits on this node, so a loaded god replaces the hidden one in the same place. The
  // frame shares the measures of art and is drawn after it, so it keeps bordering whichever
  // picture is there.
  const picture = sprite('god', { picture: 'hero_big/0', ...art }).node
  const heroName = tileName('heroName', { w: 300, size: 28, y: -124 })
  const seat = label('seat', { size: 22, bold: true, color: color.gold, outline: 2, y: -182 })
  const root = node(
    name,
    { x, y: 20 },
    picture,
    sprite('frame', { picture: 'kit/quality_5', ...art }),
    sprite('figure', { picture: `battle/zszb/f_text_${figure}`, w: 180, h: 60, y: 300 }),
    heroName,
    seat,
  )
  return { root, image: picture.add(RuntimeImg), heroName, seat }
}

/**
 * The name of the node carries the figure, as in figureBox100, and selectFigure searches by that
 * name. The value of the box is the same figure, which is what a click passes on.
 */
function identityBox(figure: number): CheckBox {
  const light = sprite('selected', { picture: 'kit/tab_selected', w: 132, h: 132, active: false }).node
  const box = sprite(
    `figureBox${figure}`,
    { picture: 'kit/tab_off', w: 132, h: 132, scale: 0.8 },
    light,
    sprite('figure', { picture: `battle/zszb/f_${figure}`, w: 96, h: 96 }),
  ).node
  // With a zoom of 1 a press leaves the size alone, because here the scale tells whether a box is
  // picked.
  box.add(Button, { zoom: 1 })
  return box.add(CheckBox, { boxValue: figure, selectedNode: light })
}

export default () => {
  const ground = backdrop('ground')
  const countdownLabel = countdownDigits('countdown', { y: 372 })
  const title = label('title', { text: '神王与魔王正在选择神灵', size: 24, bold: true, outline: 2, y: 300 })
  const god = king('shenwang', 1, -600)
  const demon = king('mowang', 3, 600)
  // Moves the finished view to its place; its top is its anchor, so a longer text makes it grow
  // downwards from 256.
  const own = Object.assign(myFigureView(), { y: 256 })
  const boxes = identities.map(identityBox)
  const selectFigureSp = sprite('figure', { w: 180, h: 60, y: 56 })
  const selectFigureDesc = richText('desc', { size: 19, lineHeight: 30, color: color.ice, maxWidth: 700, y: -20 })
  const book = panel('book', { w: 780, h: 190, y: -318 }, selectFigureSp, selectFigureDesc)
  const root = layer(
    'figureInfoWin',
    ground,
    countdownLabel,
    title,
    god.root,
    demon.root,
    own,
    layout('identities', { gapX: 8, y: -138 }, ...boxes),
    book,
  )
  const window = root.add(FigureInfoWin, {
    bgImg: ground.add(RuntimeImg),
    countdownLabel,
    shenwangImg: god.image,
    shenwangHeroName: god.heroName,
    shenwangSeat: god.seat,
    mowangImg: demon.image,
    mowangHeroName: demon.heroName,
    mowangSeat: demon.seat,
    myFigure: own.need(MyFigureComp),
    boxes,
    selectFigureSp,
    selectFigureDesc,
  })
  for (const box of boxes) box.node.on('click', () => window.selectFigure(null, box.value))
  return root
}
