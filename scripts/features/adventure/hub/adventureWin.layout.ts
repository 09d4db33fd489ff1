/*
 * Builds the hub window of the adventure: four tappable places, each with its picture and name.
 * Small builders return a place together with the labels and nodes that change later, and the
 * exported function sets them all into one full-screen frame. The window component is created from
 * that frame, and only then can the clicks be tied, because their handlers are methods of that
 * component.
 */
import { WarningEvent } from '#common/GameEnum'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { framed, fullScreen } from '#ui/look/frames'
import { atFoot } from '#ui/look/higher'
import { color, commonButton, gilded, letters } from '#ui/look/look'
import { AdventureWin } from './AdventureWin'
import { HubPlace } from './HubPlace'

/** The name of a place on its plate; below it what happens there now. */
function sign(text: string, y: number, ...states: Kid[]): Kid {
  return sprite(
    'sign',
    { picture: 'kit/title', w: 250, h: 58, y },
    label('name', { text, ...letters, size: 30 }),
    ...states,
  )
}

/**
 * The plate is 58 high and so ends 29 below its centre; at -44 this text hangs just under it.
 */
const state = (name: string) => label(name, { size: 18, bold: true, color: color.good, outline: 2, y: -44 })

/**
 * The picture is both the first child, below the kids, and the node handed to HubPlace. Name and
 * state are its siblings, so they are not part of what HubPlace is given. No two places share a
 * delay: they use 0, 0.8, 1.6 and 2.2.
 */
function place(name: string, props: NodeProps, picture: Node, delay: number, ...kids: Kid[]): HubPlace {
  const made = node(name, props, picture, ...kids)
  made.add(Button, { zoom: 0.98 })
  return made.add(HubPlace, { picture, delay })
}

/** The largest: the war for the lands, with its map and how it stands. */
function lands() {
  const mapLabel = label('map', { size: 22, bold: true, outline: 2 })
  const statusLabel = label('status', { size: 20, bold: true, color: color.good, outline: 2 })
  const go = commonButton('go', { text: '前往', w: 260, h: 68, size: 30, y: -358 })
  go.isPlayClick = false // the lands do
  const wsqzSpine = place(
    'wsqz',
    { w: 800, h: 760, x: -380, y: -30 },
    sprite('picture', { picture: 'adventure/hub/wsqz', x: -120 }).node,
    0,
    label('name', { text: '外神驱逐', ...gilded, size: 84, outline: 6, y: -232 }),
    layout('state', { gapX: 12, y: -300 }, mapLabel, statusLabel),
    go,
  )
  // The button stays out of parts because only the click wiring needs it; everything in parts is
  // spread into what the window component receives.
  return { go, parts: { wsqzSpine, mapLabel, statusLabel } }
}

/** Beginners read here which level they need. */
function spirits() {
  const levelReqLabel = label('level', { size: 18, bold: true, outline: 2, x: 16 })
  const lock = sprite('lock', { picture: 'popup/table/lock', w: 30, h: 30 })
  const levelReqNode = layout('levelReq', { gapX: 6, y: -142 }, lock, levelReqLabel).node
  // A child of the picture, not of the place, so it goes wherever the picture node goes.
  const spirit = sprite('spirit', { picture: 'herospirit_full/2', w: 330, h: 330, y: 100 })
  const yldSpine = place(
    'yld',
    { w: 340, h: 380, x: 232, y: 146 },
    sprite('picture', { picture: 'adventure/hub/yld', y: -30 }, spirit).node,
    0.8,
    sign('英灵', -96),
    levelReqNode,
  )
  yldSpine.node.add(WarningComponent, { warningType: WarningEvent.spiritData, offsetx: 120, offsety: -72 })
  return { yldSpine, levelReqNode, levelReqLabel }
}

function treasury() {
  const bkStatuText = state('countdown')
  const bkSpine = place(
    'baoku',
    { w: 340, h: 380, x: 616, y: 146 },
    sprite('picture', { picture: 'adventure/hub/baoku', y: -30 }).node,
    1.6,
    sign('宝库', -96, bkStatuText),
  )
  return { bkSpine, bkStatuText }
}

const voyages = () =>
  place(
    'ylyz',
    { w: 560, h: 340, x: 424, y: -240 },
    sprite('picture', { picture: 'adventure/hub/ylyz' }).node,
    2.2,
    sign('英灵远征', -146),
  )

export default () => {
  const { go, parts } = lands()
  const { wsqzSpine } = parts
  const tower = spirits()
  const vault = treasury()
  const ylyzSpine = voyages()
  // Their clouds end at the screen's lower edge.
  for (const each of [wsqzSpine, ylyzSpine]) atFoot(each)
  const frame = fullScreen('adventureWin', '冒险', wsqzSpine, tower.yldSpine, vault.bkSpine, ylyzSpine)
  const root = framed(frame, AdventureWin, { ...parts, ...tower, ...vault, ylyzSpine })
  const window = root.need(AdventureWin)
  // The place and the button on it lead to the same handler.
  wsqzSpine.node.on('click', window.clickWsqz, window)
  go.node.on('click', window.clickWsqz, window)
  tower.yldSpine.node.on('click', window.clickHeroSpirit, window)
  vault.bkSpine.node.on('click', window.clickBaoku, window)
  ylyzSpine.node.on('click', window.clickYuanzheng, window)
  return root
}
