/*
 * Builds a mode tab with the same builder as lowModeTab, but with the flag off.
 */
import { modeTab } from './_modeTab'

export default () => modeTab('modeTab', false)
