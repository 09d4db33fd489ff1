/*
 * Builds a number label with the shared `digits` helper and returns its node.
 */
import { digits } from '../common/_look'

export default () => digits('numLabel', 19).node
