import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Align, label, layout, type Node, node, sprite } from '#engine'
import { SpectatorEnterView } from '#features/room/spectators/SpectatorEnterView'
import spectatorEnterView from '#features/room/spectators/spectatorEnterView.layout'
import { floor, fullScreen, hang, hold, middle } from '#ui/look/frames'
import { backdrop, color, commonButton, namedButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { deckStrip } from '#ui/tiles/decks/deckStrip.pieces'
import { TableWin } from './TableWin'

const right = 620

export default () => {
  const bg = backdrop('background')
  // At the mouse the chat needs more room below.
  const viewContent = node('seats', { x: -158, y: GameCore.isNative ? 32 : 56 })
  viewContent.add(Align, { centerY: viewContent.y })
  const entry = Object.assign(spectatorEnterView(), { x: right, y: 300 })
  const poster = sprite('poster', { w: 300, h: 380 }).node
  const robots = commonButton('robots', { text: '添加电脑', kind: 'second', w: 300, h: 64 })
  const start = commonButton('start', { w: 300, h: 116, size: 42, x: right, y: -358 })
  const noDeck = label('noDeck', {
    text: words_ch.common_deck_short,
    size: 18,
    bold: true,
    color: color.bad,
    outline: 2,
    x: right,
    y: -284,
    active: false,
  }).node
  const button = (name: string, text: string, glyph: string) => namedButton(name, text, glyph, { w: 52 })
  const settings = button('settings', '设置', 'cog')
  const bossBook = button('bossBook', '首领', 'dragon-head')
  const cards = button('cards', '公共牌', 'poker-hand')
  const records = button('records', '战绩', 'video-camera')
  const help = button('help', '规则', 'rule-book')
  const deck = deckStrip('commonDeck', '通用卡组', '构筑', { x: 56, y: -357, scale: 0.94 })
  const roomId = label('text', { size: 18, bold: true })
  const id = sprite('id', { picture: 'kit/chip', w: 140, h: 36, x: 330, y: -43 }, roomId)
  const mode = layout('card', { dir: 'column', gapY: 16 }, poster, robots)
  const frame = fullScreen(
    'tableWin',
    '',
    floor(184),
    deck.root,
    hold('right', entry),
    middle(hold('right', node('mode', { x: right, y: 6 }, mode)), 1),
    // Menus and words of the last seat reach over the poster.
    viewContent,
    hold('right', noDeck),
    hold('right', start),
    hold(
      'right',
      layout(
        'functions',
        { gapX: GameCore.isNative ? 38 : 18, anchorX: 1, x: 776, y: 413 },
        settings,
        bossBook,
        cards,
        records,
        help,
      ),
    ),
  )
  frame.close.node.parent!.addChild(id.node)
  hang(frame)
  frame.root.addChild(bg, 0)
  const window = frame.root.add(TableWin, {
    bgImg: bg.add(RuntimeImg),
    title: frame.title,
    viewContent,
    btnBossBook: bossBook,
    roomId,
    poster: poster.add(RuntimeImg),
    deck: deck.strip,
    startGameBtn: start,
    btnRoomSetting: settings,
    noCommontips: noDeck,
    btnRobot: robots,
    spectatorView: entry.need(SpectatorEnterView),
  })
  const presses: [Node, () => void][] = [
    [frame.close.node, window.showConfirm],
    [start.node, window.onClickStartMatch],
    [cards, window.showPubcardBook],
    [bossBook, window.showBossBook],
    [records, window.showGameRecord],
    [robots.node, window.addRobots],
    [help, window.onClickHelp],
    [deck.edit, window.showDecks],
    [settings, window.showSetting],
    [entry, window.showSpectators],
  ]
  for (const [button, press] of presses) button.on('click', press, window)
  return frame.root
}
