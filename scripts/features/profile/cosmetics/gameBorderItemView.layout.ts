/*
 * Builds a shelf place for borders and bubbles, run by BorderItemComp.
 */
import { BorderItemComp } from './BorderItemComp'
import { shelfPlace } from './shelfItem.pieces'

export default () => shelfPlace('gameBorderItemView', BorderItemComp)
