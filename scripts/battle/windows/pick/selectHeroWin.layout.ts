/*
 * Builds the window in which one player picks a hero and a deck: the shown god with his attributes
 * and skills at the left, the offered heroes and the chosen deck at the right. The builders return
 * roots for the tree and parts for the components; the default export joins the roots, hands the
 * parts to SelectHeroWin and PickModeView, and binds the events last, since their handlers are the
 * window's methods. Native builds get some other places and a narrower edge, so a change of sizes
 * has to be checked for both.
 */
import { DirectionType, WarningType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type Node, node, opacity, richText, sprite } from '#engine'
import { CheckBox } from '#ui/controls/choices/CheckBox'
import { badges } from '#ui/controls/marks/marks'
import { GuideDialogView } from '#ui/guide/GuideDialogView'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import guideDialogView from '#ui/guide/guideDialogView.layout'
import { forcesWidth, forceToggles } from '#ui/look/controls'
import { listView } from '#ui/look/frames'
import { sink, standing, tall } from '#ui/look/higher'
import { color, commonButton, digits, panel, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { selectBuildItem } from '#ui/tiles/cards/selectBuildItem.layout'
import { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { PickModeView } from './PickModeView'
import { attributeParts, pickedHero, pickScreen, waitingView } from './pick.pieces'
import { Rival } from './Rival'
import { SelectHeroInfo } from './SelectHeroInfo'
import { SelectHeroWin } from './SelectHeroWin'

/** The middle of the shown god. */
const godX = -230
/**
 * The skills and the deck column reach equally far out: 623 + 153 and 456 + 320 are both 776.
 * Other parts take their x and width from these two, so a change here moves them along.
 */
const skills = { x: -623, w: 306 }
/** What the player takes into battle. */
const choice = { x: 456, w: 640 }

/**
 * The selected look is a second sprite over the plain one, hidden at first; the words are added
 * after it and so stay in front. CheckBox gets both, and value tells the tabs apart.
 */
function tab(name: string, text: string, value: number, x: number): CheckBox {
  const on = sprite('on', { picture: 'kit/tab_selected', w: 138, h: 48, active: false }).node
  const words = label('text', { text, size: 19, bold: true })
  const made = sprite(name, { picture: 'kit/tab_off', w: 138, h: 48, x, y: 230 }, on, words).node
  made.add(Button, { zoom: 1 })
  return made.add(CheckBox, { boxValue: value, selectedNode: on, labelNode: words })
}

/** The offered heroes, by deck and force. */
function heroList() {
  const ctrl = listView(
    'heroes',
    { w: 612, h: 438, x: -6, y: -32 },
    { itemWidth: 142, itemHeight: 198, spacingx: 8, spacingy: 10, alginHorizonCenter: true },
  )
  const tabBuilded = tab('built', '已构筑', 1, -228)
  const tabCommon = tab('common', '通用卡组', 0, -86)
  // Sits near the upper right corner of the common tab, as its child, and starts hidden.
  const newGods = sprite('newGods', { picture: badges[WarningType.New], x: 63, y: 20, scale: 0.7, active: false }).node
  tabCommon.node.addChild(newGods)
  const toggles = forceToggles('forces', { x: 286 - forcesWidth(), y: 230 })
  const box = panel('list', { ...choice, h: 540, y: 48 }, tabBuilded, tabCommon, toggles, ctrl)
  return { box, ctrl, tabBuilded, tabCommon, newGods, toggles }
}

/** As high as two lines of a phone's letters. */
const chip = 56

function attribute(name: string, x: number) {
  const icon = sprite('icon', { w: 24, h: 24, x: -14 })
  const value = digits('value', 20, -3, { x: 13 })
  const root = sprite(name, { picture: 'kit/chip', w: 54, h: chip, x }, icon, value).node
  return { icon, value, root }
}

/** The shown god, with his name. */
function figure() {
  // Drawn from back to front. The clouds' x of 230 undoes the figure's -230, so they stand in the
  // middle of the screen while sun and god stand beside it.
  const sun = sprite('sun', { picture: 'bg/sun', w: 1100, h: 1100, y: 50 })
  const art = sprite('god', { w: 570, h: 760, y: -66 }).node
  // Screens that are less wide see more below him.
  const clouds = sprite('clouds', { picture: 'bg/clouds_3', x: -godX, y: -448, scale: 1.12 })
  const force = sprite('force', { w: 38, h: 38, x: -104 })
  const heroName = tileName('name', { size: 29 })
  const plate = sprite('plate', { picture: 'kit/title', w: 340, h: 60, y: -330 }, force, heroName)
  return {
    root: standing('figure', godX, [sun, art, clouds, plate]),
    parts: { heroImg: art.add(RuntimeImg), heroName, force },
  }
}

/** Phones show the numbers alone, beside each other. */
const lifePlaces = () =>
  GameCore.isNative
    ? { life: { x: 44, y: 0, w: 50 }, attack: { x: 117, y: 0, w: 34 } }
    : { life: { x: 58, y: 11 }, attack: { x: 58, y: -12 } }

/** His three attributes, and beside them life and attack. */
function attributes() {
  // The row is as wide as the skill plate: three chips of 54 with gaps of 3 reach from -153 to 15,
  // and the life chip of 135 follows from 18 to 153.
  const strength = attribute('attribute_0', -126)
  const intellect = attribute('attribute_1', -69)
  const speed = attribute('attribute_2', -12)
  const { life, attack } = lifePlaces()
  // The width of 94 holds only where lifePlaces gives none. On native builds its 50 and 34 are
  // spread later and win, so attack ends at 151, inside the chip.
  const line = { size: 17, bold: true, w: 94, align: 'left', anchorX: 0 } as const
  const hpLabel = label('hp', { ...line, ...life })
  const atkLabel = label('attack', { ...line, ...attack })
  const sign = (picture: string, { x, y }: typeof life) => sprite('sign', { picture, w: 20, h: 20, x: x - 11, y })
  const root = node(
    'attributes',
    { x: skills.x, y: 316 },
    strength.root,
    intellect.root,
    speed.root,
    sprite('life', { picture: 'kit/chip', w: 135, h: chip, x: 85.5 }),
    sign(signs.life, life),
    sign(signs.attack, attack),
    hpLabel,
    atkLabel,
  )
  return { root, parts: { ...attributeParts(strength, intellect, speed), hpLabel, atkLabel } }
}

/** His skills, on a plate that becomes as high as they are. */
function skillTexts() {
  // Taken off twice from the plate's 306, this leaves lines of 288 units on native builds and 274
  // elsewhere.
  const edge = GameCore.isNative ? 9 : 16
  const look = { maxWidth: skills.w - 2 * edge, size: 18, lineHeight: 27 }
  const spellDesc = richText('skills', { ...look, anchorX: 0, anchorY: 1, x: edge, y: -edge })
  // Plate and texts are siblings hung from this upper left corner, -776 and 280. Both grow
  // downwards, so the plate's height can be set without moving the text.
  const corner = { x: skills.x - skills.w / 2, y: 280 }
  const ground = { picture: 'kit/tip', w: skills.w, h: 300, anchorX: 0, anchorY: 1 }
  return {
    spellDesc,
    heroBg: sprite('skillPlate', { ...ground, ...corner }).node,
    texts: node('texts', corner, spellDesc),
  }
}

function heroPanel() {
  const god = figure()
  const shortNote = label('shortBattle', {
    text: '新手快战：双方血量减少',
    size: 17,
    color: color.gold,
    outline: 2,
    anchorX: 0,
    x: skills.x - skills.w / 2,
    y: 361,
  }).node
  const values = attributes()
  const { texts, spellDesc, heroBg } = skillTexts()
  // The parts are sunk one by one and then put into one node, so that heroFacts can be shown or
  // hidden as a whole.
  const heroFacts = node('facts', {}, ...[shortNote, values.root, heroBg, texts].map(part => sink(part, -1)))
  const root = node('panel', {}, god.root, heroFacts)
  return { root, hero: { ...god.parts, ...values.parts, spellDesc, heroBg, heroFacts, shortNote } }
}

function pickedDeck() {
  const selectedDeckName = label('deckName', {
    size: 21,
    bold: true,
    color: color.gold,
    w: 230,
    fit: 'shrink',
    align: 'center',
  })
  const deckNameNode = sprite('deck', { picture: 'kit/chip', w: 260, h: 44, x: -174, y: 54 }, selectedDeckName).node
  const countLabel = label('count', { size: 20, bold: true, color: color.good, anchorX: 0, x: -26, y: 54 })
  const change = commonButton('changeDeck', { text: '换卡组', kind: 'second', w: 130, h: 48, x: 239, y: 54 })
  const cards = layout('cards', { gapX: 10, y: -28 })
  const row = selectBuildItem({ scale: 0.8 })
  // Not a child of the decks' root: it is returned by itself, and the default export adds it last,
  // in front of the rest.
  const preview = opacity('preview', { x: -190, y: -210 }, row)
  // This plate's upper edge is at -234 and the list above it ends at -222, so 12 stay free; a new
  // height or y for one of them has to respect the other.
  const ground = { picture: 'kit/tip', ...choice, h: 180, y: -324 }
  const root = sprite('decks', ground, deckNameNode, countLabel, change, cards).node
  const deck = {
    strip: root.add(DeckStrip, { row: cards, countLabel, roomWidth: 604 }),
    deckNameNode,
    selectedDeckName,
    changeDeckNode: change.node,
    selectBuildItemComp: row,
    previewLight: preview,
  }
  return { root, preview, deck }
}

function opponent(): Rival {
  const head = Object.assign(userHead(), { x: -102, scale: 0.62 })
  const line = { anchorX: 0, x: -46 }
  const nickname = label('nickname', { ...line, size: 22, bold: true, w: 180, fit: 'shrink', align: 'left', y: 2 })
  const level = label('level', { ...line, size: 17, bold: true, color: color.gold, y: -28 })
  const caption = label('caption', { ...line, text: '对手', size: 16, color: 0xff9a8a, y: 30 })
  // The larger letters of a phone need all the room below the skills.
  const place = GameCore.isNative ? { x: choice.x + (choice.w - skills.w) / 2, y: 384 } : { x: skills.x, y: -216 }
  // On native builds the x comes to 623, which ends flush with the deck column, and the plate
  // spans 326 to 442, above the list. Elsewhere it spans -274 to -158, 12 above the confirm
  // button.
  const ground = { picture: 'pick2v2/foe', w: skills.w, h: 116, ...place }
  const root = sprite('rival', ground, head, caption, nickname, level).node
  return root.add(Rival, { head: head.need(UserHeadComp), nickname, level })
}

/**
 * The confirm button is only passed through to PickModeView; it stays a child of the pick node.
 */
function modeView(confirmNode: Node) {
  const bossContent = layout('bosses', { gapX: 14, x: godX, y: 330 }).node
  const bossInfoNode = label('bossTitle', { text: '本局首领', size: 18, color: color.label, x: godX, y: 408 }).node
  const bossPromptText = richText('prompt', { size: 26, align: 'center' })
  const bossPromptNode = opacity(
    'bossPrompt',
    { y: 230 },
    sprite('plate', { picture: 'kit/toast', w: 760, h: 56 }),
    bossPromptText,
  ).node
  const force = sprite('force', { w: 44, h: 44 })
  const seatLabel = label('seat', { size: 22, bold: true, outline: 2, y: 40 })
  const quality = node('quality', { scale: 0.8 })
  const heroInfoBoss = node('bossInfo', { x: godX + 220, y: -200 }, quality, force, seatLabel)
  const myFigurePlace = node('ownFigure', { x: godX, y: -292 })
  const figureNode = layout('figures', { gapX: 20, x: godX, y: 340 }).node
  const lesson = guideDialogView().need(GuideDialogView)
  Object.assign(lesson.node, { y: 330, active: false })
  const root = node(
    'mode',
    {},
    ...[bossContent, bossInfoNode, figureNode].map(part => sink(part, -1)),
    myFigurePlace,
    heroInfoBoss,
    sink(lesson.node, -1),
    bossPromptNode,
  )
  // heroInfoBoss leaves as the component added here, not as the node in the tree. The default
  // export completes these parts with the force toggles and the prompt.
  return {
    root,
    parts: {
      bossContent,
      bossInfoNode,
      bossPromptNode,
      bossPromptText,
      figureNode,
      myFigurePlace,
      lesson,
      confirmNode,
      heroInfoBoss: heroInfoBoss.add(SelectHeroInfo, { quality, force, seatLabel }),
    },
  }
}

export default () => {
  // A shifted middle also makes the ground 2600 wide, so with its x at -230 it still reaches from
  // -1530 to 1070.
  const { root, parts } = pickScreen('selectHeroWin', godX)
  const list = heroList()
  const panelView = heroPanel()
  const { preview, ...picked } = pickedDeck()
  const confirm = commonButton('confirm', { text: '确定出战', w: skills.w, h: 84, size: 32, x: skills.x, y: -328 })
  const note = label('note', {
    text: '倒计时结束将自动选择',
    size: 16,
    color: color.text,
    outline: 2,
    x: skills.x,
    y: -392,
  })
  const mode = modeView(confirm.node)
  const lineup = { pid: 20001, isFinished: true, focusType: 2, arrowDirection: DirectionType.right }
  const rival = opponent()
  // In higher windows the offered heroes get the room, between the heading and what stands at the foot.
  tall(list.box, [list.ctrl], [], { upper: -1 })
  // Goes with the heading on native builds, where it stands at the top, and with the deck and the
  // confirm button elsewhere, where it stands above that button.
  sink(rival, GameCore.isNative ? -1 : 1)
  const feet = [picked.root, confirm, note].map(part => sink(part, 1))
  sink(preview, 1)
  const selectNode = node('pick', {}, panelView.root, list.box, rival, ...feet)
  const waiting = waitingView()
  const ownHero = pickedHero()
  // Only what hangs in selectNode vanishes with it. Mode, waiting view, picked hero and preview
  // are children of the root, so they can be seen while it is inactive, and they lie in front of
  // it.
  for (const part of [selectNode, mode.root, waiting.node, ownHero.node, preview.node]) root.addChild(part)
  const window = root.add(SelectHeroWin, {
    ...parts,
    selectNode,
    ctrl: list.ctrl,
    tabBuilded: list.tabBuilded,
    tabCommon: list.tabCommon,
    newGods: list.newGods,
    toggles: list.toggles,
    ...panelView.hero,
    ...picked.deck,
    rival,
    modeView: mode.root.add(PickModeView, {
      ...mode.parts,
      forceGroup: list.toggles.node,
      lineupPrompt: list.box.node.add(GuidePromptComp, lineup),
    }),
    selectHeroWaitingView: waiting,
    selectHeroInfoComp: ownHero,
  })
  // The handler needs the tab itself as its argument, hence a closure; the toggles bind the method
  // directly, with the window as its this.
  for (const one of [list.tabBuilded, list.tabCommon]) one.node.on('click', () => window.onTabClick(one))
  for (const toggle of list.toggles.toggles) toggle.node.on('toggle', window.onToggle, window)
  confirm.node.on('click', window.selectClick, window)
  return root
}
