/*
 * Builds the adventure hub page: one large campaign picture on the left and three smaller places
 * to its right, set over a ground picture. The campaign's names are read from the WSQZDataMgr
 * tables, while the other places are written out here with fixed texts. Nothing reads the player's
 * own data, so the page looks the same whoever is signed in.
 */
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { fullScreen } from '#ui/look/frames'
import { color, commonButton, gold, letters } from '#ui/look/look'
import { page } from '../../page'
import { onGround } from '../../parts'

const running = 2

/** The name of a place on its plate; below it what happens there now. */
function sign(text: string, state: string, props: NodeProps): Kid {
  // Props come after the defaults, so a caller can replace size and picture as well as place the
  // plate. An empty state yields false instead of a label, and the plate then carries the name
  // alone.
  return sprite(
    'sign',
    { picture: 'kit/title', w: 250, h: 58, ...props },
    label('name', { text, ...letters, size: 30 }),
    state !== '' && label('state', { text: state, size: 18, bold: true, color: color.good, outline: 2, y: -44 }),
  )
}

function campaign(): Node {
  // Two lookups in a row: map 2 gives its LandId, which in turn gives the land's name. Both
  // results are taken as present, so an id without a row throws here.
  const { Name, LandId } = WSQZDataMgr.getMapData(running)!
  return node(
    'wsqz',
    { w: 880, h: 860, x: -380, y: -30 },
    sprite('picture', { picture: 'adventure/hub/wsqz' }),
    label('name', { text: '外神驱逐', font: 'serif', bold: true, size: 84, gradient: gold, outline: 6, y: -232 }),
    layout(
      'state',
      { gapX: 12, y: -300 },
      label('map', { text: `${WSQZDataMgr.getLandData(LandId)!.Name} · ${Name}`, size: 22, bold: true, outline: 2 }),
      label('status', { text: words_ch.wsqz_zone_statu_1, size: 20, bold: true, color: color.good, outline: 2 }),
    ),
    commonButton('go', { text: '前往', w: 260, h: 68, size: 30, y: -358 }),
  )
}

function hub(): Node {
  return fullScreen(
    'adventure',
    '冒险',
    campaign(),
    node(
      'yld',
      { x: 232, y: 146 },
      sprite('picture', { picture: 'adventure/hub/yld', y: -30 }),
      sprite('spirit', { picture: 'herospirit_full/2', w: 330, h: 330, y: 70 }),
      sign('英灵', '', { y: -96 }),
    ),
    node(
      'baoku',
      { x: 616, y: 146 },
      sprite('picture', { picture: 'adventure/hub/baoku', y: -30 }),
      sign('宝库', StringUtils.Format(words_ch.treasuryGuardCountdown_label, '05:32:10'), { y: -96 }),
    ),
    node(
      'ylyz',
      { x: 424, y: -240 },
      sprite('picture', { picture: 'adventure/hub/ylyz' }),
      sign('英灵远征', '', { y: -146 }),
    ),
  ).root
}

export default [page('adventure_hub', () => onGround('popup/bg_adventure', hub()))]
