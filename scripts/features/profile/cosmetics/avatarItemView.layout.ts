/*
 * Builds a shelf place for heads and rings, run by AvatarItemComp.
 */
import { AvatarItemComp } from './AvatarItemComp'
import { shelfPlace } from './shelfItem.pieces'

export default () => shelfPlace('avatarItemView', AvatarItemComp)
