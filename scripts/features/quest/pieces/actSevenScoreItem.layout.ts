/*
 * Builds a single chest of the track and hands out its node.
 */
import { trackChest } from './chestTrack.pieces'

export default () => trackChest('actSevenScoreItem', 90, { w: 84 }).node
