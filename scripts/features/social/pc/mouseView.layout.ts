/*
 * Builds the tip named mouseView, with MouseViewPC as its menu component.
 */
import { MouseViewPC } from './MouseViewPC'
import { mouseMenu } from './mouseMenu.pieces'

export default () => mouseMenu('mouseView', MouseViewPC)
