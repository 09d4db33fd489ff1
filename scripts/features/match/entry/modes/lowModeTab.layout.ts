/*
 * The low tab, for groups of more than three open modes.
 */
import { modeTab } from './modeTab.pieces'

export default () => modeTab('lowModeTab', true)
