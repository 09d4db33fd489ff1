/*
 * Builds a question dialog and puts PrivacyWin on its root, handing it the dialog's own parts.
 */
import { PrivacyWin } from '#ui/windows/PrivacyWin'
import { question } from '../../common/_question'

export default () => question('privacysWin', '', (root, parts) => root.add(PrivacyWin, parts))
