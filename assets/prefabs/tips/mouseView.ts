/*
 * Builds a menu with the shared mouse menu builder and lets MouseViewPC run it.
 */
import { MouseViewPC } from '#features/social/pc/MouseViewPC'
import { mouseMenu } from './_mouseMenu'

export default () => mouseMenu('mouseView', MouseViewPC)
