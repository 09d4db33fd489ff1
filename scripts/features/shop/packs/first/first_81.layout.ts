/*
 * Puts Athena on the greek ground, with title and description.
 */
import { packGround } from './ground.pieces'

export default () => packGround({ land: 'greek', god: '雅典娜', title: '智慧女神', desc: '雅典娜与她的女神之盾。' })
