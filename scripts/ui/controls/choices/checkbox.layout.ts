/*
 * Builds a check box of 500 by 55, placed by its left edge.
 */
import { checkBox } from '#ui/look/look'

export default () => checkBox('checkbox', { w: 500, h: 55, anchorX: 0 }).node
