/*
 * Builds a rich text whose links call the matching method of a PrivacyRichText on the same node.
 * The click names in the link markup have to equal those compared in `onLink`: any other name
 * opens neither page, though 'clicked' is still emitted.
 */
import { app, type NodeProps, type RichText, richText } from '#engine'
import { PrivacyRichText } from '#ui/controls/labels/PrivacyRichText'

const link = (click: string, text: string) => `<color=#FFD88C click="${click}"><u>${text}</u></color>`
export const agreementLink = link('clickAgreement', '《用户协议》')
export const policyLink = link('clickPrivacyPolicy', '《隐私政策》')

/** A text whose links open the agreement and the privacy policy. */
export function privacyText(name: string, props: NodeProps & Partial<Pick<RichText, 'text' | 'size' | 'lineHeight'>>) {
  const words = richText(name, props)
  const pages = words.node.add(PrivacyRichText)
  words.onLink = click => {
    if (click === 'clickAgreement') pages.clickAgreement()
    if (click === 'clickPrivacyPolicy') pages.clickPrivacyPolicy()
    // Heard as buttons are.
    app.emit('clicked')
  }
  return { words, pages }
}
