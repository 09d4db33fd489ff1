/*
 * Builds a hero's seat with the shared seat builder, passing no options of its own.
 */
import { seat } from './_seat'

export default () => seat('hero')
