/*
 * Puts Sun Wukong on the china ground, with title and description.
 */
import { packGround } from './ground.pieces'

export default () => packGround({ land: 'china', god: '孙悟空', title: '齐天大圣', desc: '孙悟空与他的如意金箍棒。' })
