/*
 * Builds the mouseView menu from the shared mouseMenu frame, with MouseViewPC as its component.
 */
import { MouseViewPC } from '#features/social/pc/MouseViewPC'
import { mouseMenu } from '#ui/look/mouseMenu'

export default () => mouseMenu('mouseView', MouseViewPC)
