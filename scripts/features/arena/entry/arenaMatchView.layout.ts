/*
 * Builds the arena's page in the match window and wires it to ArenaMatchView. Small functions make
 * the parts: the player, the run, the deck, the cups and the search. Each returns its nodes under
 * the field names of the component, or under names that are mapped at the end. The player and the
 * run share the middle, and the start and cancel buttons share a place at the right; the component
 * switches them, so that one of each pair shows at a time.
 */
import { Button, type Kid, label, layout, node, richText, Skeleton, sprite } from '#engine'
import { heroTile } from '#features/arena/heroTile.pieces'
import { startButton } from '#features/match/entry/startButton.pieces'
import { coverLater, hangPage, hold, middle } from '#ui/look/frames'
import { closeButton, commonButton, panel, titlePlate } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { deckPlace } from '#ui/tiles/decks/deckStrip.pieces'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { ArenaDeckView } from './ArenaDeckView'
import { ArenaMatchView } from './ArenaMatchView'
import { CupLadder } from './CupLadder'

/** The middle between the modes and the cups. */
const centre = 21
/**
 * Shared by the cups, the hours, the start button and the search, which keeps them in one column.
 */
const right = 606

/** The player before his first battle of a run. */
function player() {
  const god = sprite('god', { w: 600, h: 800, scale: 0.86, y: 40 }).node
  const head = Object.assign(userHead(), { scale: 0.66, x: -150 })
  const nickname = label('name', { size: 28, bold: true, color: 0xffcb5b, outline: 2, anchorX: 0, x: -90 })
  const root = node(
    'player',
    { x: centre, y: 80 },
    god,
    sprite('plate', { picture: 'kit/title', w: 540, h: 112, y: -256 }, head, nickname),
  )
  const userHeadComp = head.need(UserHeadComp)
  return { userInfoContent: root, god: god.add(RuntimeImg), userHeadComp, nicknameLabel: nickname }
}

/** How far he has come: the cup before the sun, and below it what he may still lose. */
function run() {
  const cup = sprite('cup', { y: 18 }).node
  const { plate, words } = titlePlate('', { w: 216, y: -142 })
  const life = (place: number) => {
    // Sets the lives on an arc of radius 238 below the centre, 24 degrees apart: place 0 lies at
    // (0, -238), places -1 and 1 at about x -97 and 97, y -217.
    const angle = (place * 24 * Math.PI) / 180
    return sprite('life', { w: 84, h: 84, x: 238 * Math.sin(angle), y: -238 * Math.cos(angle) })
  }
  const lives = { hp1: life(-1), hp2: life(0), hp3: life(1) }
  const wins = richText('wins', { size: 22 })
  const strip = sprite('strip', { picture: 'kit/toast', w: 420, h: 38, y: -308 }, wins)
  const sun = sprite('sun', { picture: 'ladder/sun' })
  const root = node('run', { x: centre, y: 92 }, sun, cup, plate, ...Object.values(lives), strip)
  return { battleInfoContent: root, cupImg: cup.add(RuntimeImg), cupName: words, ...lives, winCountTxt: wins }
}

function deckView() {
  const { root: god, hero } = heroTile('god', { x: -336, scale: 0.58 })
  const cards = layout('cards', { gapX: 8, scale: 0.47, anchorX: 0, x: -272 }).node
  const close = closeButton({ x: 384, y: 80 })
  // One place serves twice: it positions the strip, and its x becomes restX, to which the slide
  // returns.
  const place = deckPlace()
  const view = sprite('deck', { picture: 'kit/tip', w: 800, h: 186, ...place, active: false }, god, cards, close)
  return { close, deck: view.node.add(ArenaDeckView, { heroItem: hero, cardNode: cards, restX: place.x }) }
}

function cupLadder() {
  const content = layout('cups', { dir: 'column', gapY: 9, y: -4 }).node
  const { plate } = titlePlate('奖励', { w: 250, y: 275 })
  const root = panel('rewards', { w: 360, h: 540, x: right, y: 52 }, content, plate).node
  // Makes the whole panel a button; a zoom of 1 keeps it from changing size when pressed.
  root.add(Button, { zoom: 1 })
  return root.add(CupLadder, { content })
}

/** Covers the start button during the search. */
function matching() {
  const cancel = commonButton('cancel', { text: '取消匹配', kind: 'second', w: 360, h: 104, size: 38 })
  // Lies exactly where the start node lies and begins inactive; ArenaMatchView shows it as
  // maskNode while a search runs.
  return { cancel, root: node('matching', { x: right, y: -333, active: false }, cancel) }
}

export default () => {
  const ring = node('ring', { x: centre, y: 100 })
  ring.add(Skeleton)
  const user = player()
  const battle = run()
  const view = deckView()
  const cups = cupLadder()
  // Gets no words here, since updateView sets them from the status of the run.
  const { startBtn, punish } = startButton('')
  const price = Object.assign(priceview(), { x: -78, scale: 1.2 })
  const search = matching()
  const hours = label('text', { size: 16, outline: 2 })
  const deckButton = commonButton('showDeck', { text: '竞技场卡组', kind: 'second', w: 240, h: 70, size: 26 })
  const giveUp = commonButton('giveUp', { text: '放弃', kind: 'danger', w: 180, h: 70, size: 26 })
  const start = node('start', { x: right, y: -333 }, startBtn, price, punish.punishTip)
  // Each is held to the right edge by itself, while the ring, the player and the run are kept in
  // the middle.
  const atRight: Kid[] = [
    hold('right', cups),
    hold('right', node('hours', { x: right, y: -246 }, hours)),
    hold('right', start),
    hold('right', search.root),
  ]
  const root = node(
    'arenaMatchView',
    {},
    ...[ring, user.userInfoContent, battle.battleInfoContent].map(part => middle(part)),
    layout('buttons', { gapX: 24, x: centre, y: -352 }, deckButton, giveUp),
    view.deck,
    ...atRight,
  )
  coverLater(root)
  hangPage(root)
  // Added once all parts exist, because the component takes them as its fields.
  const arena = root.add(ArenaMatchView, {
    yuanAni: ring.add(RuntimeSpine),
    ...user,
    ...battle,
    priveView: price.need(PriceViewComp),
    giveUpnode: giveUp.node,
    deckNode: deckButton.node,
    startBtn,
    ...punish,
    maskNode: search.root,
    currentDeck: view.deck,
    cups,
    activeDurationLabel: hours,
  })
  // The component is passed along as the target, so that the methods run with it as their this.
  startBtn.node.on('click', arena.onStartClick, arena)
  deckButton.node.on('click', arena.showDeck, arena)
  view.close.node.on('click', arena.hideDeck, arena)
  giveUp.node.on('click', arena.giveUp, arena)
  // A touch anywhere on the ladder opens the full list of rewards, also when no run is under way.
  cups.node.on('click', arena.showRewards, arena)
  search.cancel.node.on('click', arena.cancelMatch, arena)
  return root
}
