// The buttons that only the lobby has.

import type { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { LobbyButton } from '#core/LobbyButton'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, Opacity, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { color, gilded } from '#ui/look/look'
import { apart } from '#ui/look/phones'
import { ActIconItem } from './ActIconItem'
import { BtnFunComp } from './BtnFunComp'

interface ButtonProps extends NodeProps {
  warning?: WarningEvent
}

/** At which level a button opens, and a padlock. */
function padlock(props: NodeProps = {}) {
  const lockText = label('lockText', { size: 14, bold: true, color: color.gold, outline: 2.5, ...props })
  return { lockText, sign: sprite('sign', { picture: 'lobby/ui/bg_suozi', w: 24, h: 24 }).node }
}

type ButtonLook = Pick<LobbyButton, 'text' | 'functionId' | 'picture' | 'warning' | 'isOn' | 'note' | 'endTime'>

/** Test and tour find a button by its function, or else by its name. */
const nameOf = (name: string, id: number) => (id ? `function${id}` : name)

/** A picture with its name below it. */
export function functionButton(name: string, look: ButtonLook, props: NodeProps = {}): BtnFunComp {
  const { text, functionId: id = 0, warning, picture = `lobby/ui/${id}`, isOn, note, endTime } = look
  const size = 54
  const mask = sprite('mask', { picture, color: 0x0a0f26, w: size, h: size, active: false }).node
  mask.add(Opacity, { value: 90 })
  const icon = sprite('picture', { picture, w: size, h: size, y: 12 }, mask)
  // Between the picture and its name, with the padlock on the picture's corner; a phone's larger letters need more room.
  const up = GameCore.isNative ? 5 : 0
  const { lockText, sign } = padlock({ y: up - 7 })
  Object.assign(sign, { x: 24, y: up + 14 })
  const lock = node('lock', { active: false }, sign, lockText)
  const words = label('name', { text, size: 16, bold: true, outline: 2, y: -30 })
  const made = node(nameOf(name, id), { w: 84, h: 90, ...props }, icon, words, lock)
  made.add(Button)
  if (warning) made.add(WarningComponent, { warningType: warning, offsetx: 24, offsety: 34 })
  const button = made.add(BtnFunComp, { btnId: id, sprite: icon, mask, lock, lockText, lifted: [icon.node] })
  if (isOn) button.isOn = isOn
  if (!note && !endTime) return button
  const below = label('note', { size: 13, color: color.good, outline: 2, y: -48 })
  made.addChild(below.node)
  if (note) Object.assign(button, { note, noteText: below })
  if (endTime) Object.assign(button, { endTime, countdown: made.add(ActIconItem, { label: below }) })
  return button
}

export interface EntryLook extends ButtonProps {
  text: string
  sub?: string
  size?: number
  /** In the middle of the free part beside the sign; else at the lower left. */
  textX?: number
}

/** A large picture that leads to a mode, to the recruits or to the shop. */
export function entry(name: string, look: EntryLook, ...kids: Kid[]): Node {
  const { text, sub = '', size = 34, textX, w = 0, h = 0, warning, ...props } = look
  const aside = textX === undefined
  const words = label('title', {
    text,
    ...gilded,
    size,
    outline: 3,
    outlineColor: 0x140a1c,
    anchorX: aside ? 0 : 0.5,
    x: textX ?? -w / 2 + 24,
    y: aside ? -h / 2 + (sub ? 38 + size / 2 : 32) : 0,
  })
  const line = label('sub', { text: sub, size: 16, outline: 2, anchorX: 0, x: -w / 2 + 25, y: -h / 2 + 23 })
  const made = sprite(name, { picture: `lobby/${name}`, w, h, ...props }, words, line, ...kids).node
  made.add(Button, { zoom: 0.97 })
  if (warning) made.add(WarningComponent, { warningType: warning, offsetx: w / 2 - 14, offsety: h / 2 - 8 })
  return made
}

/** Locked and opened like a function, whatever the button looks like; what is `lifted` makes room for the lock. */
export function opensAtLevel(id: number, button: Node, lifted: Node[], place: NodeProps): BtnFunComp {
  const { lockText, sign } = padlock()
  const lock = layout('lock', { ...place, active: false }, sign, lockText).node
  button.addChild(lock)
  return button.add(BtnFunComp, { btnId: id, lock, lockText, lifted })
}

/** A small plate under the mode entries. */
export function plateButton(name: string, { text, functionId, picture = '' }: ButtonLook): BtnFunComp {
  const id = functionId ?? 0
  const icon = sprite('icon', { picture, w: 36, h: 36, x: -44 }).node
  const words = label('text', { text, size: text.length > 3 ? 19 : 22, bold: true, outline: 1.5, x: 20 }).node
  const made = sprite(nameOf(name, id), { picture: 'lobby/plate', w: 160, h: apart(60, 74) }, icon, words).node
  made.add(Button, { zoom: 0.97 })
  return opensAtLevel(id, made, [icon, words], { y: -15 })
}
