/*
 * Builds a mode tab with the same builder as modeTab, but with the flag set.
 */
import { modeTab } from './_modeTab'

export default () => modeTab('lowModeTab', true)
