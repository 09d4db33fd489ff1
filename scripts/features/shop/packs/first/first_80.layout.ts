import { packGround } from './ground.pieces'

export default () => packGround({ land: 'norse', god: '托尔', title: '雷霆之力', desc: '托尔与他的第一套装备。' })
