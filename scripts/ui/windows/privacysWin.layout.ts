/*
 * Lays out a question whose root carries `PrivacyWin`, given its parts.
 */
import { question } from '#ui/look/question'
import { PrivacyWin } from './PrivacyWin'

export default () => question('privacysWin', '', (root, parts) => root.add(PrivacyWin, parts))
