import type { CommonBtn } from './CommonBtn'

/** Letters that can be read on each of the shared buttons. */
const ink = { 1: '#F3F1E6', 2: '#4A2206', 3: '#F3F1E6', 4: '#FFEFE6', 5: '#4A2206' }

/** A button that does another thing looks different, too. */
export function setButtonSkin(button: CommonBtn, skin: keyof typeof ink, label: string): void {
  button.normalSpriteFrame = `base/baseui/btn_0${skin}`
  button.labelColor = ink[skin]
  button.labelstring = label
}
