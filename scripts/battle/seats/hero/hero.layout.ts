/*
 * Builds the standard hero seat, with the defaults of seat throughout.
 */
import { seat } from '#battle/seats/seat.pieces'

export default () => seat('hero')
