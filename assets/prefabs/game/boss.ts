/*
 * Builds the boss's seat with the shared seat builder, giving it a frame picture of its own.
 */
import { seat } from './_seat'

export default () => seat('boss', { frame: 'battle/seat/boss' })
