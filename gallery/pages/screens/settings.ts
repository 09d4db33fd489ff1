// The settings window: sound and account on its first tab, prompts and backgrounds of battles on its second.
import { gameSlider } from '#assets/prefabs/common/_controls'
import { section, titledDialog } from '#assets/prefabs/common/_frames'
import { color, commonButton } from '#assets/prefabs/common/_look'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { page } from '../../page'
import { head, lobby, signTab } from '../../parts'

const size = { w: 1240, h: 700 }
/** Right of the tabs. */
const left = -376
const tabsX = -500

const sounds = [
  { name: '游戏音乐', icon: 'lyre', volume: 0.8, on: true },
  { name: '游戏音效', icon: 'drum', volume: 0.7, on: true },
  { name: '游戏配音', icon: 'public-speaker', volume: 0.45, on: false },
]

function soundRow({ name, icon, volume, on }: (typeof sounds)[number], i: number): Node {
  const slider = gameSlider('slider', { w: 372, x: 14, y: -24 })
  Object.assign(slider, { value: volume, interactable: on })
  const toggle = sprite('switch', { picture: on ? 'kit/switch_on' : 'kit/switch_off', x: 238, y: 26 }).node
  toggle.add(Button, { zoom: 1 })
  return sprite(
    name,
    { picture: 'kit/row', w: 600, h: 144, x: left + 300, y: 198 - i * 158 },
    sprite('icon', { picture: `kit/round_${icon}`, w: 84, h: 84, x: -236, grey: !on }),
    label('title', {
      text: name,
      size: 25,
      bold: true,
      anchorX: 0,
      x: -170,
      y: 26,
      color: on ? color.text : color.label,
    }),
    toggle,
    slider.node,
    label('value', {
      text: `${Math.round(volume * 100)}%`,
      size: 21,
      bold: true,
      color: on ? color.gold : color.label,
      anchorX: 1,
      x: 276,
      y: -24,
    }),
  ).node
}

function link(name: string, text: string): Node {
  const made = label(name, { text, size: 18, color: color.gold, under: true }).node
  made.add(Button)
  return made
}

/** Under the tabs, on every page. */
function account(): Node {
  return node(
    'account',
    { x: tabsX, y: -190 },
    head(900061, 100078, { scale: 0.8, y: 84 }),
    label('name', { text: '观星者', size: 23, bold: true, color: color.gold, y: 4 }),
    label('id', { text: 'ID:100386', size: 16, color: color.label, y: -24 }),
    commonButton('quitNode', { text: words_ch.logout, kind: 'second', w: 188, h: 62, y: -88 }),
  )
}

function privacy(): Node {
  return node(
    'privacy_node',
    { y: -288 },
    layout('links', { gapX: 28, anchorX: 0, x: left + 4 }, link('protocol', '用户协议'), link('privacy', '隐私政策')),
    label('privacy_label', { text: words_ch.privacy_number, size: 15, color: color.label, anchorX: 0, x: left + 230 }),
  )
}

function lobbySetting(): Kid[] {
  return [sprite('apollo', { picture: 'settings/apollo', anchorX: 1, x: size.w / 2 - 7 }), ...sounds.map(soundRow)]
}

const options: [name: string, text: string, on: boolean, x: number, y: number][] = [
  ['skipJinzhi', '没有禁止牌时自动跳过操作', true, -388, 0],
  ['openSpellView', '1v1展示双方技能提示板', true, -388, -60],
  ['allowSpectate', '允许旁观我的手牌', false, -388, -120],
  ['heroAnimate', '关闭牌局内神灵动画展示', false, 102, 0],
  ['openMainAttriView', '1v1展示连击和主属性', true, 102, -60],
  ['operatePrompt', '1v1出牌提示', true, 102, -120],
]

function option([name, text, on, x, y]: (typeof options)[number]): Node {
  return node(
    name,
    { x, y },
    sprite('row', { picture: 'kit/row', w: 476, h: 52, anchorX: 0, x: -32 }),
    sprite('box', { picture: on ? 'kit/check_mark' : 'kit/check', w: 30, h: 30 }),
    label('label', { text, size: 20, color: on ? color.text : 0xa3b2d8, anchorX: 0, x: 30 }),
  )
}

function background({ id, bgName }: { id: number; bgName: string }, i: number): Node {
  const chosen = i === 1
  const [w, h] = [476, 230]
  return node(
    'settingItem',
    { w, h },
    sprite('runtime', { picture: `popup/settingbg/battle_bg_${id}`, w, h }),
    chosen && sprite('selectNode', { picture: 'settings/chosen', w: w + 12, h: h + 12 }),
    sprite(
      'name',
      { picture: 'kit/chip', w: 110, h: 40, x: -w / 2 + 72, y: -h / 2 + 36 },
      label('modeName', { text: bgName, size: 19, bold: true }),
    ),
    chosen &&
      sprite(
        'useing',
        { picture: 'kit/chip_ready', w: 96, h: 36, x: w / 2 - 64, y: h / 2 - 34 },
        label('text', { text: '使用中', size: 17, bold: true, outline: 2 }),
      ),
  )
}

function gameSetting(): Kid[] {
  const grounds = ModeDataMgr.mode_battle_bg.filter(({ platform, loginType }) => !platform && !loginType)
  return [
    section('grounds', '背景', { x: left, y: 274, w: 966 }),
    layout('backgrounds', { gapX: 14, anchorX: 0, x: left, y: 136 }, ...grounds.map(background)),
    section('prompts', '提示', { x: left, y: -22, w: 966 }),
    node('gameSetView', { x: 44, y: -82 }, ...options.map(option)),
  ]
}

function settingsWindow(current: number, ...kids: Kid[]): Node {
  const tabs: [string, string][] = [
    [words_ch.setting_tab_1, 'cog'],
    [words_ch.setting_tab_2, 'poker-hand'],
    [words_ch.setting_tab_3, 'present'],
  ]
  return titledDialog(
    'gameSettingWin',
    { title: '设置', ...size },
    ...kids,
    ...tabs.map(([text, glyph], i) =>
      signTab(text, glyph, { w: 188, h: 66, x: tabsX, y: 237 - i * 76 }, { chosen: i === current }),
    ),
    account(),
    privacy(),
  ).root
}

const overLobby = (window: Node): Node => node('screen', { w: 1600, h: 900 }, lobby(), window)

export default [
  page('settings', () => overLobby(settingsWindow(0, ...lobbySetting()))),
  page('settings_game', () => overLobby(settingsWindow(1, ...gameSetting()))),
]
