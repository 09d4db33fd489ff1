import { StringUtils } from '#common/texts/StringUtils'

/** The text of every confirm dialog. */
export function dialogText(text: string): string {
  return StringUtils.Format('<color=#E5CA8D>{0}</color>', text)
}

export function dialogRowWidth(buttons: 1 | 2): number {
  return buttons === 1 ? 202 : 440
}
