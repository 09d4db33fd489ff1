/*
 * Lays out the guild's settings: the banner and name on the left, and on the right a flag slider,
 * an emblem slider and a box for the way of joining, each with a heading. The controls are passed
 * to the window by field name, so the names here must match those in GuildSettingWin.
 */
import { words_ch } from '#common/texts/words_ch'
import { guildBanner, nameRibbon } from '#features/guild/hall.pieces'
import { comboBox, itemSlider } from '#ui/look/controls'
import { framed, section, titledDialog } from '#ui/look/frames'
import { commonButton } from '#ui/look/look'
import { GuildSettingWin } from './GuildSettingWin'

/**
 * Shared by the three headings, so that they stay in line.
 */
const left = -110

export default () => {
  // The banner is placed in the dialog as a whole; the remaining parts go to the window, which
  // repaints them when another flag or emblem is chosen.
  const { banner, ...arms } = guildBanner({ x: -300, y: 26, scale: 0.86 })
  const { ribbon, nameLabel } = nameRibbon({ x: -300, y: -158, scale: 0.64 })
  const flagSlider = itemSlider('flagSlider', { w: 500, x: 166, y: 142 })
  const emblemSlider = itemSlider('emblemSlider', { w: 500, x: 166, y: -14 })
  const joinBox = comboBox('joinBox', { w: 260, x: 166, y: -126, up: true })
  const comfirmBtn = commonButton('comfirmBtn', { text: words_ch.confirm, w: 260, h: 70, y: -226 })
  const frame = titledDialog(
    'guildSettingWin',
    { title: '公会设置', w: 960, h: 580 },
    banner,
    ribbon,
    section('flags', '旗帜', { x: left, y: 214, w: 540 }),
    flagSlider,
    section('emblems', '徽章', { x: left, y: 58, w: 540 }),
    emblemSlider,
    section('policy', '加入方式', { x: left, y: -126, w: 200 }),
    joinBox,
    comfirmBtn,
  )
  const root = framed(frame, GuildSettingWin, { ...arms, nameLabel, flagSlider, emblemSlider, joinBox, comfirmBtn })
  const window = root.need(GuildSettingWin)
  comfirmBtn.node.on('click', window.clickChange, window)
  return root
}
