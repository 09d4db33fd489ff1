// Where the cards of the decks play: each kind of power has its own sky, so that cards differ before one sees the thing.
import { alpha, around, disc, down, fill, type Pen } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'

interface Scene {
  /** from the top to the horizon */
  sky: string[]
  /**
   * Colours the rays, the halo and the dust, each time with its own opacity.
   */
  light: string
  /** What stands or flies there, in a box of 100, and its colour. */
  land: string
  /**
   * Colour of the land, thin at the top of the scene and denser towards its foot.
   */
  ground: string
  /** A sun or moon behind the thing. */
  orb?: string
  /**
   * Names of the cards that play here, parted by single spaces. They must match the name given to
   * paintScene exactly. If two scenes list the same name, the later one wins.
   */
  cards: string
}

/**
 * With satisfies each scene is checked against Scene, while the keys stay known, so that
 * scenes.chaos can be named as the fallback.
 */
const scenes = {
  sun: {
    sky: ['#7A1E3A', '#C84A2E', '#F0903C'],
    light: '#FFE9A0',
    land: 'M0 100V86Q24 70 50 84T100 78V100ZM4 84L20 58L36 84ZM70 80L84 62L98 80Z',
    ground: '#6A2030',
    orb: '#FFE08A',
    cards: '射日弓 圣甲虫护符 恩泽 心脏天平 玄鸟',
  },
  storm: {
    sky: ['#0C1440', '#24409C', '#5C8CE0'],
    light: '#E0F4FF',
    land: 'M8 0H22L15 20H24L5 50L11 28H2ZM80 0H94L88 24H98L78 60L84 34H75ZM0 100V82Q10 70 22 80Q34 66 50 78Q66 66 80 80Q92 72 100 82V100Z',
    ground: '#B8E4FF',
    cards: '霹雳权杖 雷神之锤 闪电风暴 雷劫降临 风暴图腾 雷神腰带',
  },
  sea: {
    sky: ['#08284E', '#0E6A94', '#4CC4C8'],
    light: '#D8FFF4',
    land: 'M0 100V70Q10 58 20 68Q30 76 38 66Q50 54 62 66Q72 76 82 64Q92 56 100 66V100Z',
    ground: '#0A4A86',
    cards: '海王三叉戟 破釜沉舟 混天绫 甘露',
  },
  night: {
    sky: ['#0A0E34', '#262C78', '#6A5CB8'],
    light: '#D8E0FF',
    land: 'M0 100V82L16 66L30 80L46 70L64 84L82 62L100 80V100Z',
    ground: '#0E1238',
    orb: '#E4E8FF',
    cards: '窃取之刃 双月弯刀 月光石 银月箭 猫头鹰之眼 大贤者执念 诡计多端 命运之轮',
  },
  grove: {
    sky: ['#0A3024', '#1E7046', '#8CC85A'],
    light: '#F0FFB4',
    land: 'M0 100V20Q22 34 16 56Q30 62 22 80Q34 84 36 100ZM100 100V14Q78 30 86 52Q70 58 80 78Q66 82 64 100Z',
    ground: '#0C3C2A',
    cards: '猎户长弓 黄金苹果 潜影蛇手 石化凝视 毒蛇陷阱 野兽陷阱 月桂鹿角',
  },
  frost: {
    sky: ['#16386A', '#3E86BE', '#B8E8F4'],
    light: '#FFFFFF',
    land: 'M0 100V44L10 78L18 58L26 90L36 80L42 100ZM100 100V38L90 74L82 54L74 88L64 78L58 100Z',
    ground: '#E4F8FF',
    cards: '寒铁胸甲 玄鹿 迷雾王冠',
  },
  soul: {
    sky: ['#0C1430', '#1C4458', '#3C9088'],
    light: '#B8FFE4',
    land: 'M0 100V60H5V52H15V60H18V100ZM82 100V48H86V40H97V48H100V100ZM26 100C14 76 34 66 26 46C44 62 36 78 44 100ZM60 100C70 80 56 70 66 50C82 70 70 84 76 100Z',
    ground: '#0A2A3C',
    cards: '哈迪斯纹章 灵魂汲取 虚弱术 忘川之水',
  },
  war: {
    sky: ['#2A0A1E', '#8A1E2C', '#E0603C'],
    light: '#FFD0A0',
    land: 'M7 100V20L10 8L13 20V100ZM20 100V34L23 22L26 34V100ZM84 100V14H87V100ZM87 16H100V44L94 38L87 44ZM73 100V36L76 24L79 36V100Z',
    ground: '#3A0A1A',
    cards: '复仇之刃 阿瑞斯之怒 战神祝福 破甲术 青铜短剑',
  },
  fire: {
    sky: ['#3A0C1C', '#B4301E', '#FF9A2E'],
    light: '#FFF0A0',
    land: 'M0 100V60Q8 52 6 36Q20 50 18 66Q26 60 24 48Q36 60 34 78Q50 86 66 78Q64 62 74 50Q74 62 82 66Q80 48 94 34Q92 52 100 58V100Z',
    ground: '#FFC83C',
    cards: '龙鳞甲 末日画卷 诸神熔炉 护盾爆炸 凤凰之羽 诸神黄昏 风火轮',
  },
  sky: {
    sky: ['#2A5CC0', '#6AA4EC', '#E4D8F0'],
    light: '#FFFFFF',
    land: 'M0 100V74A13 13 0 0 1 22 66A15 15 0 0 1 46 74A12 12 0 0 1 66 72A15 15 0 0 1 90 66A12 12 0 0 1 100 70V100Z',
    ground: '#FFFFFF',
    cards: '昊天镜 补天石 如意金箍棒 紧箍咒 疾行令 属性赋能 重塑 金缕玉衣',
  },
  temple: {
    sky: ['#1A2A6E', '#4A66C0', '#D0B8D8'],
    light: '#FFF0C8',
    land: 'M0 100V26H3V18H19V26H16V100ZM84 100V26H81V18H97V26H100V100ZM0 100V90H100V100Z',
    ground: '#F4E4C0',
    cards: '女神之盾 力量祝福 索引咒 巩固防御 召唤天涯护卫',
  },
  north: {
    sky: ['#0A1438', '#1A6070', '#6AE0AC'],
    light: '#E0FFE8',
    land: 'M0 100V70L8 50L14 66L20 46L30 74L38 62L46 84L58 80L68 58L74 70L82 44L90 64L100 50V100Z',
    ground: '#0A1C3C',
    cards: '永恒之枪 渡鸦斗篷 魔金指环',
  },
  chaos: {
    sky: ['#180834', '#5A1E96', '#C850C8'],
    light: '#FFD0FF',
    land: 'M0 100C0 70 20 76 22 52C34 70 24 84 40 100ZM100 100C100 66 82 74 78 46C64 68 76 84 60 100ZM0 0C10 22 26 12 34 30C36 14 24 6 26 0ZM100 0C92 20 76 14 68 28C64 12 78 8 74 0Z',
    ground: '#240A48',
    cards: '',
  },
} satisfies Record<string, Scene>

/**
 * Turns the lists round, from scene to names into name to scene, once when the module loads, so
 * painting needs only one lookup.
 */
const homes = new Map<string, Scene>(
  Object.values(scenes).flatMap(scene => scene.cards.split(' ').map((name): [string, Scene] => [name, scene])),
)

/** Rays that come from a point, as one shape. */
export function rayShape(x: number, y: number, far: number, count: number, turn: number): Path2D {
  // Each ray is as wide as the gap beside it. With 16 rays they start 22.5 degrees apart and each
  // is 11.25 wide. A moveTo per ray makes separate triangles, which fill closes by itself.
  const path = new Path2D()
  for (let i = 0; i < count; i++) {
    const angle = turn + (i / count) * Math.PI * 2
    const half = (Math.PI / count) * 0.5
    path.moveTo(x, y)
    path.lineTo(x + Math.cos(angle - half) * far, y + Math.sin(angle - half) * far)
    path.lineTo(x + Math.cos(angle + half) * far, y + Math.sin(angle + half) * far)
  }
  return path
}

/** Dust that shines. */
export function sparkShape(w: number, h: number, count: number, next: () => number): Path2D {
  // Each spark takes three numbers from next, in the order x, y, radius. Another order or count
  // changes the picture for the same seed. Numbers from 0 to 1 give radii from 0.6 to 1.8.
  const path = new Path2D()
  for (let i = 0; i < count; i++) {
    const [x, y, r] = [next() * w, next() * h, 0.6 + next() * 1.2]
    // Moves to where the arc begins, or a line would join each spark to the one before.
    path.moveTo(x + r, y)
    path.arc(x, y, r, 0, Math.PI * 2)
  }
  return path
}

/** The sky under which a card plays; what belongs to no other power is chaos. */
export function paintScene(g: Pen, w: number, h: number, name: string, seed: number): void {
  // The cast lets orb be read although most scenes have none; it is then undefined and no disc is
  // painted.
  const { sky, light, land, ground, orb } = (homes.get(name) ?? scenes.chaos) as Scene
  // Rays, orb and halo share this point, a little above the middle.
  const [x, y] = [w / 2, h * 0.48]
  // One generator serves the rays first and the dust later. A further draw in between would move
  // all the dust.
  const next = random(seed)
  g.fillStyle = down(g, 0, h, sky)
  g.fillRect(0, 0, w, h)
  fill(g, rayShape(x, y, w, 14, next()), alpha(light, 0.13))
  if (orb) fill(g, disc(x, y, w * 0.37), orb)
  // Laid over the orb on purpose of order: the halo reaches 0.62 of the width and the orb 0.37, so
  // the light spills past its edge.
  g.fillStyle = around(g, x, y, 0, w * 0.62, [alpha(light, 0.75), alpha(light, 0.3), alpha(light, 0)])
  g.fillRect(0, 0, w, h)
  // The land is drawn in a box of 100 and stretched to the card: at 200 × 300 it grows twice in
  // width and three times in height. The gradient is measured in that box too. Restoring before
  // the dust keeps the sparks round.
  g.save()
  g.scale(w / 100, h / 100)
  fill(g, new Path2D(land), down(g, 0, 100, [alpha(ground, 0.25), alpha(ground, 0.85)]))
  g.restore()
  fill(g, sparkShape(w, h, 9, next), alpha(light, 0.8))
}
