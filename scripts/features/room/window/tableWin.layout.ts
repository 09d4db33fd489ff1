/*
 * Builds the full screen of a table before play starts: seats, mode poster, common deck strip,
 * function bar, spectator entry and start button. Small helpers make the groups and return the
 * nodes which the window needs. TableWin is then added to the root with those nodes as parts, and
 * clicks are bound last, since each handler is a method of that window.
 */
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

/**
 * The x shared by the mode card, the start button, the spectator entry and the deck note, so that
 * the right column moves as one.
 */
const right = 620

/** At the mouse the chat needs more room below. */
function seats(): Node {
  const made = node('seats', { x: -158, y: GameCore.isNative ? 32 : 56 })
  // Reads back the y chosen above, 32 on native and 56 elsewhere, so that position and alignment
  // can't drift apart.
  made.add(Align, { centerY: made.y })
  return made
}

/** What is played here, and computers for the free seats. */
function modeCard() {
  const poster = sprite('poster', { w: 300, h: 380 }).node
  const robots = commonButton('robots', { text: '添加电脑', kind: 'second', w: 300, h: 64 })
  const card = layout('card', { dir: 'column', gapY: 16 }, poster, robots)
  // Poster and robots are returned beside the root because TableWin gets them as parts of its own.
  return { root: middle(hold('right', node('mode', { x: right, y: 6 }, card)), 1), poster, robots }
}

/** Above the start, which has to wait then. */
function noDeckNote(): Node {
  const look = { size: 18, bold: true, color: color.bad, outline: 2, x: right, y: -284, active: false }
  return hold('right', label('noDeck', { text: words_ch.common_deck_short, ...look }).node)
}

/** In the bar. */
function functions() {
  const button = (name: string, text: string, glyph: string) => namedButton(name, text, glyph, { w: 52 })
  const settings = button('settings', '设置', 'cog')
  const bossBook = button('bossBook', '首领', 'dragon-head')
  const cards = button('cards', '公共牌', 'poker-hand')
  const records = button('records', '战绩', 'video-camera')
  const help = button('help', '规则', 'rule-book')
  // With anchorX 1 the x is the right end, so a wider gap pushes the row to the left. Five buttons
  // of 52 take 260 + 4 * 18 = 332, and 260 + 4 * 38 = 412 on native.
  const place = { gapX: GameCore.isNative ? 38 : 18, anchorX: 1, x: 776, y: 413 }
  const root = hold('right', layout('functions', place, settings, bossBook, cards, records, help))
  return { root, settings, bossBook, cards, records, help }
}

export default () => {
  const bg = backdrop('background')
  const deck = deckStrip('commonDeck', '通用卡组', '构筑', { x: 56, y: -357, scale: 0.94 })
  // Object.assign gives back the same node, so the entry can still be asked for its
  // SpectatorEnterView and take clicks below.
  const entry = Object.assign(spectatorEnterView(), { x: right, y: 300 })
  const mode = modeCard()
  const viewContent = seats()
  const noDeck = noDeckNote()
  const start = commonButton('start', { w: 300, h: 116, size: 42, x: right, y: -358 })
  const ways = functions()
  const frame = fullScreen(
    'tableWin',
    '',
    floor(184),
    deck.root,
    hold('right', entry),
    mode.root,
    // Menus and words of the last seat reach over the poster.
    viewContent,
    noDeck,
    hold('right', start),
    ways.root,
  )
  const roomId = label('text', { size: 18, bold: true })
  // The chip becomes a sibling of the close button, which must therefore already have a parent:
  // fullScreen has to run first.
  frame.close.node.parent!.addChild(sprite('id', { picture: 'kit/chip', w: 140, h: 36, x: 330, y: -43 }, roomId).node)
  hang(frame)
  frame.root.addChild(bg, 0)
  const window = frame.root.add(TableWin, {
    bgImg: bg.add(RuntimeImg),
    title: frame.title,
    viewContent,
    btnBossBook: ways.bossBook,
    roomId,
    poster: mode.poster.add(RuntimeImg),
    deck: deck.strip,
    startGameBtn: start,
    btnRoomSetting: ways.settings,
    noCommontips: noDeck,
    btnRobot: mode.robots,
    spectatorView: entry.need(SpectatorEnterView),
  })
  // The methods stand here unbound, and the loop below passes window as their context. A new row
  // needs a method of window and a Node, so buttons that come as components are listed by their
  // node.
  const presses: [Node, () => void][] = [
    [frame.close.node, window.showConfirm],
    [start.node, window.onClickStartMatch],
    [ways.cards, window.showPubcardBook],
    [ways.bossBook, window.showBossBook],
    [ways.records, window.showGameRecord],
    [mode.robots.node, window.addRobots],
    [ways.help, window.onClickHelp],
    [deck.edit, window.showDecks],
    [ways.settings, window.showSetting],
    [entry, window.showSpectators],
  ]
  for (const [button, press] of presses) button.on('click', press, window)
  return frame.root
}
