import { PrivacyWin } from '#ui/PrivacyWin'
import { question } from '../../common/_question'

export default () => question('privacysWin', '', (root, parts) => root.add(PrivacyWin, parts))
