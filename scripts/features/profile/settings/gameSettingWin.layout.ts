import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { BattleSettings } from '#features/profile/settings/BattleSettings'
import { type BattleOptionName, battleOptions } from '#features/profile/settings/battleOptions'
import { GameSettingWin } from '#features/profile/settings/GameSettingWin'
import { GiftCode } from '#features/profile/settings/GiftCode'
import { SoundRow } from '#features/profile/settings/SoundRow'
import { agreementPage, privacyPage } from '#hotUpdate/PrivacyRichText'
import { gameSlider } from '#ui/look/controls'
import { framed, goldTabs, listView, section, tabStrip, titledDialog } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { checkBox, color, commonButton } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import userHead from '#ui/tiles/userHead.layout'

const size = { w: 1240, h: 700 }
/** Right of the tabs. */
const left = -376
const tabsX = -500

const sounds = [
  { kind: 'music', text: '游戏音乐', glyph: 'lyre' },
  { kind: 'effect', text: '游戏音效', glyph: 'drum' },
  { kind: 'dub', text: '游戏配音', glyph: 'public-speaker' },
] as const

function soundRow({ kind, text, glyph }: (typeof sounds)[number], i: number): Node {
  const slider = gameSlider('slider', { w: 372, x: 14, y: -24 })
  const icon = sprite('icon', { picture: `kit/round_${glyph}`, w: 84, h: 84, x: -236 })
  const toggle = sprite('switch', { picture: 'kit/switch_on', x: 238, y: 26 })
  toggle.node.add(Button, { zoom: 1 })
  const percent = label('value', { size: 21, bold: true, color: color.gold, anchorX: 1, x: 276, y: -24 })
  const title = label('title', { text, size: 25, bold: true, anchorX: 0, x: -170, y: 26 })
  const place = { x: left + 300, y: 198 - i * 158 }
  const parts = [icon, title, toggle, slider, percent]
  const row = sprite(`sound_${kind}`, { picture: 'kit/row', w: 600, h: 144, ...place }, ...parts).node
  row.add(SoundRow, { kind, icon, slider, toggle, percent })
  return row
}

/** In two columns. */
const optionPlaces: Record<BattleOptionName, [x: number, y: number]> = {
  skipJinzhi: [-388, 0],
  openSpellView: [-388, -60],
  allowSpectate: [-388, -120],
  heroAnimate: [102, 0],
  openMainAttriView: [102, -60],
  operatePrompt: [102, -120],
}

function battleSettings(): Node {
  const backgrounds = listView('backgrounds', { w: 994, h: 250, x: left + 483, y: 126 }, { raw: 1, spacingx: 14 })
  const option = (name: BattleOptionName) => {
    const [x, y] = optionPlaces[name]
    const size = { w: 476, h: 52, anchorX: 0.09 }
    const box = checkBox(name, { text: battleOptions[name].text, x, y, ...size })
    Object.assign(box, { normalLabelColor: '#7C8BB8', selectedLabelColor: '#FFFFFF' })
    box.node.addChild(sprite('row', { picture: 'kit/row', ...size }).node, 0)
    return box
  }
  const boxes = {
    skipJinzhi: option('skipJinzhi'),
    openSpellView: option('openSpellView'),
    allowSpectate: option('allowSpectate'),
    heroAnimate: option('heroAnimate'),
    openMainAttriView: option('openMainAttriView'),
    operatePrompt: option('operatePrompt'),
  }
  const view = node(
    'gameSetView',
    { active: false },
    section('groundsTitle', '背景', { x: left, y: 274, w: 966 }),
    backgrounds,
    section('promptsTitle', '提示', { x: left, y: -22, w: 966 }),
    node('options', { x: 58, y: -82 }, ...Object.values(boxes)),
  )
  view.add(BattleSettings, { backgrounds, boxes })
  return view
}

function giftCode(): GiftCode {
  const { field, edit } = inputField('code', { w: 560, h: 68, x: 106, y: 40, max: 30, hint: words_ch.gift_code })
  const take = commonButton('take', { text: '兑换', w: 220, h: 66, x: 106, y: -64 })
  const mark = (name: string, glyph: string) =>
    sprite(name, { picture: `kit/hint_${glyph}`, w: 30, h: 30, x: -150 }).node
  const received = mark('received', 'check-mark')
  const refused = mark('refused', 'cross-mark')
  const resultLabel = label('text', { size: 22, anchorX: 0, x: -124 })
  const result = node('result', { x: 106, y: -142, active: false }, received, refused, resultLabel)
  const hint = label('hint', { text: '输入礼包码领取奖励', size: 24, color: color.label, x: 106, y: 126 })
  const page = node('cdKeyNode', { active: false }, hint, field, take, result)
  const made = page.add(GiftCode, { code: edit, result, received, refused, resultLabel })
  take.node.on('click', made.cdKeyGetReward, made)
  return made
}

function link(name: string, text: string, address: string): Node {
  const made = label(name, { text, size: 18, color: color.gold, under: true }).node
  made.add(Button)
  made.on('click', () => GameCore.currentScene?.openWeb(address))
  return made
}

export default () => {
  const tabGroup = goldTabs(tabStrip('tabGroup', { w: 188, h: 66, x: tabsX - 94, y: 278 }))
  Object.assign(tabGroup, { spacingy: 10, signLook: { w: 32, h: 32, x: -64 } })
  const lobbySetting = node(
    'lobbySetting',
    {},
    sprite('apollo', { picture: 'settings/apollo', anchorX: 1, x: size.w / 2 - 7 }),
    ...sounds.map(soundRow),
  )
  const head = Object.assign(userHead(), { scale: 0.8, x: tabsX, y: -104 })
  const userName = label('name', { size: 21, bold: true, color: color.gold, x: tabsX, y: -187, w: 190, fit: 'shrink' })
  const userId = label('id', { size: 16, color: color.label, x: tabsX, y: -214 })
  const player = node('player', {}, head, userName, userId)
  const surrenderNode = commonButton('surrenderNode', {
    text: '投降',
    kind: 'danger',
    w: 188,
    h: 58,
    x: tabsX,
    y: -212,
  })
  const quitNode = commonButton('quitNode', { kind: 'second', w: 188, h: 58, x: tabsX, y: -278 })
  const links = [link('protocol', '用户协议', agreementPage), link('privacy', '隐私政策', privacyPage)]
  const privacy_node = node(
    'privacy_node',
    { y: -288 },
    layout('links', { gapX: 28, anchorX: 0, x: left + 4 }, ...links),
    label('privacy_label', { text: words_ch.privacy_number, size: 15, color: color.label, anchorX: 0, x: left + 230 }),
  )
  const gameSetView = battleSettings()
  const cdKeyNode = giftCode()
  const frame = titledDialog(
    'gameSettingWin',
    { title: '设置', ...size },
    lobbySetting,
    gameSetView,
    cdKeyNode,
    tabGroup,
    player,
    surrenderNode,
    quitNode,
    privacy_node,
  )
  const root = framed(frame, GameSettingWin, {
    tabGroup,
    lobbySetting,
    gameSetView,
    cdKeyNode,
    player,
    userHead: head.need(UserHeadComp),
    userName,
    userId,
    quitNode,
    surrenderNode,
    privacy_node,
  })
  const window = root.need(GameSettingWin)
  quitNode.node.on('click', window.onLogout, window)
  surrenderNode.node.on('click', window.clickSurrender, window)
  return root
}
