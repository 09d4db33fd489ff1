/*
 * Builds a 110 by 46 button in the "second" look.
 */
import { commonButton } from '#ui/look/look'

export default () => commonButton('commonBtn', { kind: 'second', w: 110, h: 46, size: 18 }).node
