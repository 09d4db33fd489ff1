/*
 * Exports a factory for the node of the `numLabel` digits.
 */
import { digits } from '#ui/look/look'

export default () => digits('numLabel', 19).node
