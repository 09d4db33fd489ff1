import { packGround } from './ground.pieces'

export default () => packGround({ land: 'norse', god: '索尔', title: '雷霆之力', desc: '索尔与他的第一套装备。' })
