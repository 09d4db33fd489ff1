/*
 * Builds the entry screen of the login. Helpers make the entry button, the account plate, the
 * corner buttons and the greeting, and return beside the root whatever has to be filled or wired
 * later. The default function sets them into one layer, hands the parts to LoginHomeWin and
 * connects the clicks last, because they need the window that root.add returns.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import {
  Align,
  Button,
  Clips,
  clip,
  type Kid,
  type Label,
  label,
  type Node,
  node,
  opacity,
  richText,
  sprite,
  track,
} from '#engine'
import { BaseButton } from '#ui/controls/buttons/BaseButton'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { color, layer, panel, roundButton } from '#ui/look/look'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { LoginHomeWin } from './LoginHomeWin'

/** A round button in the corner with its name below it. */
function corner(name: string, glyph: string, text: string, top: number): { root: Node; button: Node } {
  const button = roundButton('button', glyph).node
  const root = node(name, { w: 80, h: 80 }, button, label('name', { text, size: 15, bold: true, outline: 2, y: -42 }))
  // The callers choose top so that the buttons do not touch: 20 plus a height of 80 ends at 100,
  // and the next begins at 112.
  root.add(Align, { right: 20, top })
  return { root, button }
}

/** Breathes while it waits, and shines while the pointer is on it. */
function entryButton(): { entry: BaseButton; words: Label } {
  // At 560 by 240 the glow is larger than the plate of 282 by 74, so it shows all around it.
  const light = opacity('light', {}, sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 560, h: 240 }))
  const words = label('text', { text: words_ch.LoginHomeWin_entry, size: 30, bold: true, color: 0x4a2206 })
  const plate = sprite('plate', { picture: 'kit/button_primary', w: 282, h: 74 })
  const root = node('entry', { w: 282, h: 74 }, light, plate, words)
  root.add(Align, { bottom: 94 })
  // Both clips drive the same opacity: loop goes from 90 to 190 and back in 2.8 seconds, animation
  // from 210 to 255 and back in one. Each ends on its first value, so a repeat does not jump.
  root.add(Clips, {
    clips: {
      loop: clip(track(light, 'value', [0, 90], [1.4, 190, 'sineInOut'], [2.8, 90, 'sineInOut'])),
      animation: clip(track(light, 'value', [0, 210], [0.5, 255, 'sineInOut'], [1, 210, 'sineInOut'])),
    },
  })
  return { entry: root.add(BaseButton), words }
}

function account(): { root: Node; name: ReturnType<typeof label>; button: Node } {
  // Anchored at its left end, it starts at -110, just past the icon, which ends at -119. The width
  // is fixed, so a long name cannot run into the switch.
  const name = label('account', { size: 18, bold: true, anchorX: 0, x: -110, w: 150, fit: 'clamp', align: 'left' })
  const button = node(
    'switch',
    { w: 110, h: 44, x: 94 },
    label('text', { text: '切换账号', size: 17, color: color.gold }),
  )
  button.add(Button)
  const icon = sprite('icon', { picture: 'kit/glyph_person', w: 26, h: 26, x: -132 })
  const root = sprite('account', { picture: 'kit/chip', w: 312, h: 48 }, icon, name, button).node
  root.add(Align, { bottom: 30 })
  return { root, name, button }
}

/** Fades in for a moment where nothing else is: in the sky. */
function greeting(...kids: Kid[]) {
  // The ribbon and the words lie under one opacity, so a single value fades them together.
  const made = opacity('greeting', {}, sprite('ribbon', { picture: 'kit/toast', w: 480, h: 46 }), ...kids)
  made.node.add(Align, { top: 52 })
  return made
}

export default () => {
  const { entry, words: entryText } = entryButton()
  const { root: accountPlate, name: accountLabel, button: switchAccount } = account()
  const announce = corner('announce', 'megaphone', '公告', 20)
  const age = corner('age', 'oak-leaf', '适龄提示', 112)
  const lbVersionDesc = label('version', { size: 16, color: color.label, anchorX: 0, align: 'left' })
  lbVersionDesc.node.add(Align, { left: 24, bottom: 16 })
  const phoneNumber = label('words', { size: 18, color: color.good })
  const tipLoginPhoneOK = greeting(phoneNumber)
  const [w, h] = GameCore.isNative ? [820, 460] : [600, 420]
  const content = richText('content', { w: w - 80, h: h - 60, size: 18, lineHeight: 30, color: color.text })
  // The right edge stays at 680 for both sizes: a width of 820 is centred at 270, one of 600 at
  // 380.
  const viewAgeClause = panel('ageClause', { w, h, x: 680 - w / 2, y: 120, active: false }, content).node
  viewAgeClause.add(OpenMenu)
  const root = layer(
    'homeWin',
    lbVersionDesc,
    accountPlate,
    entry,
    tipLoginPhoneOK,
    announce.root,
    age.root,
    viewAgeClause,
  )
  root.add(NotchScreenAdapter, { notChangeNode: [root] })
  const window = root.add(LoginHomeWin, {
    lbVersionDesc,
    accountLabel,
    tipLoginPhoneOK,
    phoneNumber,
    viewAgeClause,
    content,
    btnEntryGame: entry,
    entryText,
    switchAccNode: accountPlate,
  })
  entry.node.on('click', window.onClickEntryGame, window)
  switchAccount.on('click', window.changeAccount, window)
  announce.button.on('click', window.onClickAnnounce, window)
  age.button.on('click', window.onClickAgeNode, window)
  // The way back takes the same path as a tap on the age button.
  viewAgeClause.on('back', window.onClickAgeNode, window)
  return root
}
