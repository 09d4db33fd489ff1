import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Component, type EditBox, editBox, input, type Kid, type Node, node, sprite } from '#engine'
import { rule } from './look'

export interface FieldLook {
  x?: number
  y?: number
  w?: number
  h?: number
  hint?: string
  glyph?: string
  mode?: EditBox['mode']
  max?: number
  size?: number
}

/** A framed line to write in; its edge lights up while the player writes. */
export function inputField(name: string, look: FieldLook = {}, ...kids: Kid[]): { field: Node; edit: EditBox } {
  const { x = 0, y = 0, w = 400, h = 64, glyph, size = 24, ...box } = look
  const left = glyph ? 54 : 8
  const frame = sprite('frame', { picture: 'kit/edit', w, h })
  const edit = editBox(name, { ...box, size, x: left / 2, w: w - left - 12, h })
  const icon = glyph ? [sprite('icon', { picture: `kit/hint_${glyph}`, w: 32, h: 32, x: -w / 2 + 36 })] : []
  edit.node.on('begun', () => {
    frame.picture = 'kit/edit_on'
  })
  edit.node.on('full', () => GameCore.addActionInfo(StringUtils.Format(words_ch.text_full, edit.max)))
  edit.node.on('ended', () => {
    frame.picture = 'kit/edit'
  })
  return { field: node(`${name}Field`, { x, y, w, h }, frame, ...icon, edit, ...kids), edit }
}

/** The Enter key in one of the fields taps the button below them. On a phone that key only puts the keyboard away. */
export function enterTaps({ node }: Component, ...edits: EditBox[]): void {
  if (GameCore.isNative) return
  for (const edit of edits) edit.node.on('entered', () => input.press(node))
}

/** Over the first field of a small dialog. Between it and the headline stands, for a moment, why something is refused. */
export function emblem(glyph: string, y: number): Node {
  const lines = [-1, 1].map(side => rule('line', { w: 130, x: side * 115 }))
  return node('emblem', { y }, ...lines, sprite('sign', { picture: `kit/glyph_${glyph}`, w: 58, h: 58 }))
}
