/*
 * Puts Odin on the norse ground, with title and description.
 */
import { packGround } from './ground.pieces'

export default () => packGround({ land: 'norse', god: '奥丁', title: '众神之父', desc: '奥丁与他的霹雳权杖。' })
