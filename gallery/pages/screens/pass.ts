import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { UserConfMgr } from '#common/UserConfMgr'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, type NodeProps, node, richText, scrollView, sprite } from '#engine'
import { NumLabel } from '#ui/controls/NumLabel'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { fullScreen, page as place } from '#ui/look/frames'
import { color, commonButton, gold } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { signTab } from '../../parts'

const seasonId = 3
const player = { level: 19, exp: 60, claimed: 17 }
type Level = NonNullable<ReturnType<typeof UserConfMgr.getBpLevelData>>
type Reward = { Id: number; Count: number }
const levelOf = (level: number): Level => UserConfMgr.getBpLevelData(seasonId, level)!

const cell = { w: 122, h: 150 }
const gap = 6
const track = { y: -172, h: 364 }
/** Heights of the two rows in a column of the track; the level's number lies between them. */
const rows = { advanced: 98, common: -98 }

function reward(list: readonly Reward[] | undefined, scale: number, props: NodeProps): Node {
  const { Id, Count } = list![0]!
  const made = createItem()!
  made.need(ItemComp).item = { item_id: Id, count: Count > 1 ? Count : 0 }
  return Object.assign(made, { scale, ...props })
}

function column({ Level, Reward, AdvanceReward, ClientRewardType }: Level): Node {
  const reached = Level <= player.level
  const claimed = Level <= player.claimed
  const ready = reached && !claimed
  const kind = Level % 2 ? '02' : '01'
  const common = reward(Reward, 0.86, { y: rows.common })
  common.need(ItemComp).isRewarded = claimed
  return node(
    `level${Level}`,
    { w: cell.w, h: track.h },
    sprite('advancedGround', { picture: `popup/battlepass/bg_db_g_${kind}`, ...cell, y: rows.advanced }),
    !!ClientRewardType && sprite('great', { picture: 'pass/great', w: 134, h: 162, y: rows.advanced }),
    sprite('commonGround', { picture: `popup/battlepass/bg_db_d_${kind}`, ...cell, y: rows.common }),
    reward(AdvanceReward, 0.86, { y: rows.advanced }),
    sprite('lock', { picture: 'pass/lock', x: 42, y: rows.advanced + 54 }),
    common,
    ready && sprite('ready', { picture: 'pass/ready', w: cell.w + 28, h: cell.h + 28, y: rows.common }),
    ready && sprite('dot', { picture: 'kit/dot', x: 54, y: rows.common + 68 }),
    reached && sprite('way', { picture: 'kit/bar_gold', w: 56, h: 10, x: -(cell.w + gap) / 2 }),
    sprite('mark', {
      picture: reached ? 'popup/battlepass/bg_qh_a' : 'popup/battlepass/bg_qh_b',
      w: Level === player.level ? 108 : 84,
      h: Level === player.level ? 48 : 40,
    }),
    label('level', {
      text: StringUtils.Format(words_ch.bp_level_desc, Level),
      size: Level === player.level ? 28 : 22,
      bold: true,
      outline: reached ? 2 : 0,
      color: reached ? 0xffffff : 0xa4b3db,
      y: 1,
    }),
  )
}

function levelList(): Node {
  const scroll = scrollView(
    'levels',
    { w: 1152, h: track.h, x: -52, y: track.y, horizontal: true, vertical: false },
    node('content', { y: track.h / 2 }),
  )
  const list = scroll.node.add(ListViewCtrl, { scrollView: scroll, raw: 1 })
  list.initListCtrl(cell.w, track.h, gap, 0)
  for (let level = 17; level <= 25; level++) list.addItem(column(levelOf(level)))
  list.resizeContent()
  return list.node
}

function rowHead(name: string, glyph: string, y: number, tint: number): Node {
  return node(
    name,
    { x: -712, y },
    sprite('sign', { picture: `kit/glyph_${glyph}`, w: 62, h: 62, y: 20 }),
    label('text', { text: name, font: 'serif', size: 27, bold: true, outline: 2.5, color: tint, y: -34 }),
  )
}

function featured({ Level, Reward, AdvanceReward }: Level): Node {
  const [{ Id }] = AdvanceReward as [Reward]
  return sprite(
    'featured',
    { picture: 'pass/featured', x: 654, y: track.y },
    reward(AdvanceReward, 1.4, { y: 66 }),
    sprite('mark', { picture: 'popup/battlepass/bg_qh_a', w: 130, h: 48, y: 180 }),
    label('level', { text: `${Level}级`, size: 26, bold: true, outline: 2, y: 181 }),
    label('name', {
      text: ItemDataMgr.getItemDataById(Id)!.Name,
      font: 'serif',
      size: 24,
      bold: true,
      gradient: gold,
      outline: 3,
      w: 200,
      fit: 'shrink',
      align: 'center',
      y: -42,
    }),
    reward(Reward, 0.74, { y: -116 }),
  ).node
}

function showcase(): Node {
  const { bigestReward = 0 } = UserConfMgr.getBpSeasonData(seasonId)!
  const name = ItemDataMgr.getItemDataById(bigestReward)!.Name
  return node(
    'showcase',
    {},
    sprite('god', { picture: 'hero_fullscreen/10010001', w: 620, h: 620, x: -200, y: 92 }),
    label('caption', {
      text: '赛季典藏 · 50级',
      size: 22,
      bold: true,
      outline: 2.5,
      color: color.gold,
      anchorX: 0,
      x: 84,
      y: 262,
    }),
    ...name.split('·').map((text, i) =>
      label('name', {
        text,
        font: 'serif',
        size: i ? 64 : 44,
        bold: true,
        gradient: gold,
        outline: 4,
        outlineColor: 0x2a1030,
        anchorX: 0,
        x: 82,
        y: i ? 144 : 212,
      }),
    ),
    commonButton('preview', { text: '奖励预览', kind: 'second', w: 176, h: 58, x: 172, y: 66 }),
  )
}

function offer(): Node {
  const made = sprite(
    'buyAdvance',
    { picture: 'pass/offer', x: 592, y: 204 },
    label('name', {
      text: '进阶通行证',
      font: 'serif',
      size: 34,
      bold: true,
      gradient: gold,
      outline: 3,
      outlineColor: 0x1a0c44,
      anchorX: 0,
      x: -152,
      y: -8,
    }),
    sprite(
      'buy',
      { picture: 'kit/chip_ready', w: 128, h: 38, x: -86, y: -56 },
      label('text', { text: words_ch.bp_btnBuy, size: 20, bold: true, outline: 1.5 }),
    ),
  ).node
  made.add(Button)
  return made
}

function levelNumber(props: NodeProps): Node {
  const digits = node('level', props).add(NumLabel)
  digits.setOriginData('popup/match/{1}', 98)
  digits.init(49, -20)
  digits.num = player.level
  return digits.node
}

function foot(): Node {
  const w = 410
  return node(
    'levelInfo',
    { y: -403 },
    sprite('laurels', { picture: 'pass/laurels', x: -710, y: 4 }),
    levelNumber({ x: -710, y: 6 }),
    richText('exp', {
      text: StringUtils.Format(words_ch.bg_week_current_prompt, player.exp, 100),
      size: 20,
      anchorX: 0,
      x: -620,
      y: 16,
    }),
    sprite('bar', { picture: 'kit/bar', w, h: 20, anchorX: 0, x: -620, y: -14 }),
    sprite('fill', { picture: 'kit/bar_gold', w: ((w - 4) * player.exp) / 100, h: 16, anchorX: 0, x: -618, y: -14 }),
    commonButton('buyLevels', { text: '购买等级', kind: 'second', w: 184, h: 62, x: -102 }),
    commonButton('getAll', { text: '全部领取', w: 300, h: 76, size: 30, x: 622 }),
  )
}

function passWindow(): Node {
  return fullScreen(
    'pass',
    '通行证',
    showcase(),
    offer(),
    sprite('ground', { picture: 'pass/ground', y: -215 }),
    sprite('way', { picture: 'kit/bar', w: 1180, h: 14, x: -50, y: track.y }),
    levelList(),
    rowHead('进阶', 'ticket', -74, 0xffd88c),
    rowHead('普通', 'medal', -270, 0xbfd0ff),
    featured(levelOf(30)),
    foot(),
    signTab(words_ch.battlepass_tab_1, 'present', { x: -686, y: place.top - 36 }, { chosen: true, dot: true }),
    signTab(words_ch.battlepass_tab_3, 'shop', { x: -686, y: place.top - 108 }),
    signTab(words_ch.battlepass_tab_2, 'tied-scroll', { x: -686, y: place.top - 180 }, { dot: true }),
    layout(
      'time',
      { gapX: 12, anchorX: 1, x: 776, y: 406 },
      sprite('sign', { picture: 'kit/glyph_hourglass', w: 34, h: 34 }),
      richText('left', { text: StringUtils.Format(words_ch.bp_remainTime, '9天13小时'), size: 24 }),
    ),
  ).root
}

export default [
  page('pass', () =>
    node(
      'screen',
      { w: 1600, h: 900 },
      sprite('bg', { picture: 'popup/bg_battlepass', w: 2000, h: 900 }),
      passWindow(),
    ),
  ),
]
