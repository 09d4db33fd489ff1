/*
 * Builds the settings window from three pages, sounds, battle options and gift code, with the tab
 * strip, the player's identity and the exit buttons at the left. A helper for each page builds its
 * nodes, adds the component that runs it and connects its clicks; the default export sets the
 * pages into a dialog frame and adds GameSettingWin to it. The pages share one area, so all but
 * the sound page start inactive and the window switches them. Many positions hang on left, tabsX
 * and size, so a shift there moves what depends on it.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { gameSlider } from '#ui/look/controls'
import { framed, goldTabs, listView, section, tabStrip, titledDialog } from '#ui/look/frames'
import { enterTaps, inputField } from '#ui/look/inputField'
import { checkBox, color, commonButton, letters } from '#ui/look/look'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { type BattleOption, BattleSettings, optionStep } from './BattleSettings'
import { GameSettingWin } from './GameSettingWin'
import { GiftCode } from './GiftCode'
import { SoundRow } from './SoundRow'
import { SoundSettings } from './SoundSettings'

const size = { w: 1240, h: 700 }
/** Right of the tabs. */
const left = -376
const tabsX = -500

function soundRow(kind: string, text: string, glyph: string, y: number): SoundRow {
  const slider = gameSlider('slider', { w: 350, x: 3, y: -24 })
  const icon = sprite('icon', { picture: `kit/round_${glyph}`, w: 84, h: 84, x: -236 })
  const toggle = sprite('switch', { picture: 'kit/switch_on', x: 238, y: 26 })
  toggle.node.add(Button, { zoom: 1 })
  const percent = label('value', { size: 21, bold: true, color: color.gold, anchorX: 1, x: 276, y: -24 })
  const title = label('title', { text, size: 25, bold: true, anchorX: 0, x: -170, y: 26 })
  // A row is 600 wide and placed by its middle, so -376 + 300 = -76 sets its left edge on left.
  const place = { x: left + 300, y }
  const parts = [icon, title, toggle, slider, percent]
  const row = sprite(`sound_${kind}`, { picture: 'kit/row', w: 600, h: 144, ...place }, ...parts).node
  return row.add(SoundRow, { icon, slider, toggle, percent })
}

function soundSettings(): Node {
  const music = soundRow('music', '游戏音乐', 'lyre', 198)
  const effect = soundRow('effect', '游戏音效', 'drum', 40)
  const dub = soundRow('dub', '游戏配音', 'public-speaker', -118)
  // Anchored at its right edge: 1240 / 2 - 7 = 613, which is 7 inside the edge of the window.
  const apollo = sprite('apollo', { picture: 'settings/apollo', anchorX: 1, x: size.w / 2 - 7 })
  const view = node('lobbySetting', {}, apollo, music, effect, dub).add(SoundSettings, { music, effect, dub })
  // The third argument becomes this in the handler, which would otherwise be lost when the method
  // is passed on its own.
  music.toggle.node.on('click', view.onMusicSwitchClick, view)
  effect.toggle.node.on('click', view.onEffectSwitchClick, view)
  dub.toggle.node.on('click', view.onDubSwitchClick, view)
  music.slider.node.on('onSlide', view.onMusicSlide, view)
  effect.slider.node.on('onSlide', view.onEffectSlide, view)
  dub.slider.node.on('onSlide', view.ondubSlide, view)
  return view.node
}

/** In two columns. */
const options: Record<BattleOption, [text: string, x: number, row: number]> = {
  skipJinzhi: ['没有禁止牌时自动跳过操作', -388, 0],
  openSpellView: ['1v1展示双方技能提示板', -388, 1],
  allowSpectate: ['允许旁观我的手牌', -388, 2],
  heroAnimate: ['关闭牌局内神灵动画展示', 102, 0],
  openMainAttriView: ['1v1展示连击和主属性', 102, 1],
  operatePrompt: ['1v1出牌提示', 102, 2],
}

function battleSettings(): Node {
  const backgrounds = listView('backgrounds', { w: 994, h: 250, x: left + 483, y: 126 }, { raw: 1, spacingx: 14 })
  const option = (name: BattleOption) => {
    const [text, x, row] = options[name]
    const size = { w: 476, h: 52, anchorX: 0.09 }
    // Rows 0, 1 and 2 stand at 0, -1 and -2 steps. BattleSettings moves allowSpectate by the same
    // step, to -2 or -1, so its row here and the figure there must change together.
    const box = checkBox(name, { text, x, y: -row * optionStep(), ...size })
    Object.assign(box, { normalLabelColor: '#7C8BB8', selectedLabelColor: '#FFFFFF' })
    // Index 0 puts the row picture ahead of the box's other children, so that it lies behind them;
    // the same size and anchor make it match the box.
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
    node('options', { x: 58, y: GameCore.isNative ? -69 : -84 }, ...Object.values(boxes)),
  )
  const settings = view.add(BattleSettings, { backgrounds, boxes })
  boxes.skipJinzhi.node.on('click', settings.clickSKipJinzhiBox, settings)
  boxes.openSpellView.node.on('click', settings.clickOpenSpellView, settings)
  boxes.allowSpectate.node.on('click', settings.clickSpectate, settings)
  boxes.heroAnimate.node.on('click', settings.clickHeroAnimateBox, settings)
  boxes.openMainAttriView.node.on('click', settings.clickOpenMainAttriView, settings)
  boxes.operatePrompt.node.on('click', settings.clickOperatePromptBox, settings)
  return view
}

function giftCode(): GiftCode {
  const x = -122
  const hint = label('hint', { text: '输入礼包码领取奖励', ...letters, size: 34, x, y: 134 })
  // field goes into the tree, while edit is what GiftCode reads and clears.
  const { field, edit } = inputField('code', { w: 480, h: 72, x, y: 44, max: 30, hint: words_ch.gift_code })
  const take = commonButton('take', { text: '兑换', w: 260, h: 76, size: 30, x, y: -62 })
  enterTaps(take, edit)
  const mark = (name: string, glyph: string) =>
    sprite(name, { picture: `kit/hint_${glyph}`, w: 30, h: 30, x: -150 }).node
  // Both marks share one spot, as respCdKey shows one of them at a time.
  const received = mark('received', 'check-mark')
  const refused = mark('refused', 'cross-mark')
  const resultLabel = label('text', { size: 22, anchorX: 0, x: -124 })
  const result = node('result', { x, y: -144, active: false }, received, refused, resultLabel)
  const hermes = sprite('hermes', { picture: 'settings/hermes', anchorX: 1, x: size.w / 2 - 7 })
  const chest = sprite('chest', { picture: 'kit/chest_ready', w: 230, h: 230, x: 398, y: -178 })
  const page = node('cdKeyNode', { active: false }, hermes, chest, hint, field, take, result)
  // The page is returned as its component, because the window calls reset on it and reaches the
  // node through it.
  const made = page.add(GiftCode, { code: edit, result, received, refused, resultLabel })
  take.node.on('click', made.cdKeyGetReward, made)
  return made
}

function link(name: string, text: string): Node {
  const made = label(name, { text, size: 18, color: color.gold, under: true, most: 90 }).node
  made.add(Button)
  return made
}

/** Below the tabs: whose game it is. */
function identity() {
  const head = Object.assign(userHead(), { scale: 0.8, x: tabsX, y: -104 })
  const userName = label('name', { size: 21, bold: true, color: color.gold, x: tabsX, y: -187, w: 190, fit: 'shrink' })
  const userId = label('id', { size: 16, color: color.label, x: tabsX, y: -214 })
  // One parent for the three lets the window lift them together. The id at -214 would collide with
  // the surrender button at -212; lifted by 60 it stands at -154, above the button's top edge at
  // -212 + 29 = -183.
  return { player: node('player', {}, head, userName, userId), userHead: head.need(UserHeadComp), userName, userId }
}

/** At the foot: what the player has agreed to. */
function agreements() {
  const protocol = link('protocol', '用户协议')
  const privacy = link('privacy', '隐私政策')
  const number = label('privacy_label', { text: words_ch.privacy_number, size: 15, color: color.label })
  const links = layout('links', { gapX: 28, anchorX: 0, x: left + 4 }, protocol, privacy, number)
  return { privacy_node: node('privacy_node', { y: -288 }, links), protocol, privacy }
}

export default () => {
  // -500 - 94 = -594 lies half the width of 188 to the left of tabsX, where the buttons below have
  // their middle.
  const tabGroup = goldTabs(tabStrip('tabGroup', { w: 188, h: 66, x: tabsX - 94, y: 278 }))
  Object.assign(tabGroup, { spacingy: 10, signLook: { w: 32, h: 32, x: -64 } })
  const lobbySetting = soundSettings()
  const gameSetView = battleSettings()
  const cdKeyNode = giftCode()
  const who = identity()
  const exit = { w: 188, h: 58, x: tabsX }
  const surrenderNode = commonButton('surrenderNode', { text: '投降', kind: 'danger', ...exit, y: -212 })
  // No text is given here, since updateCommonButton writes quit_game in a battle and logout
  // elsewhere. At 66 below the surrender button and 58 high, it leaves a gap of 8.
  const quitNode = commonButton('quitNode', { kind: 'second', ...exit, y: -278 })
  const { privacy_node, protocol, privacy } = agreements()
  const frame = titledDialog(
    'gameSettingWin',
    { title: '设置', ...size },
    lobbySetting,
    gameSetView,
    cdKeyNode,
    tabGroup,
    who.player,
    surrenderNode,
    quitNode,
    privacy_node,
  )
  // who spreads player, userHead, userName and userId under the names of the window's fields, so
  // renaming one there means renaming it in identity too.
  const root = framed(frame, GameSettingWin, {
    tabGroup,
    lobbySetting,
    gameSetView,
    cdKeyNode,
    ...who,
    quitNode,
    surrenderNode,
    privacy_node,
  })
  const window = root.need(GameSettingWin)
  quitNode.node.on('click', window.onLogout, window)
  protocol.on('click', window.showUserProtocol, window)
  privacy.on('click', window.showPricacy, window)
  surrenderNode.node.on('click', window.clickSurrender, window)
  return root
}
