/*
 * The high tab, for groups of up to three open modes.
 */
import { modeTab } from './modeTab.pieces'

export default () => modeTab('modeTab', false)
