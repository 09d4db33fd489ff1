export interface FontFile {
  family: string
  weight: number
  /** Name in `generated/fonts/`, followed by the part, as `partsOf` names them. */
  file: string
  source: string
  /** What it writes on the first screens; without it, all that is written there. */
  first?: string
  /** What else it writes in the lobby, and in the opening of a newcomer. */
  next?: string
  /** For a font that writes a few fixed words: the letters of all others. */
  later?: string
}

/** What the game's texts consist of, by the part of a font that has it. */
export interface Characters {
  first: string
  game: string
  tables: string
  /** By the number of the file that has them. */
  rare: Record<string, string>
}

const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))
const notoSans = '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified'
const notoSerif = '@fontsource/noto-serif-sc/files/noto-serif-sc-chinese-simplified'
const brush = '@fontsource/ma-shan-zheng/files/ma-shan-zheng-chinese-simplified-400-normal.woff2'

export const fontFiles: FontFile[] = [
  {
    family: 'Noto Sans SC',
    weight: 500,
    file: 'sans-500',
    source: `${notoSans}-500-normal.woff2`,
    next: '闲赛季争锋外驱逐倡导绿色环境严禁布何违广欺诈情暴力低俗良者封传播从你做起！综合频武区具宝物跳怕鬼锦鲤混沌裂缝激涌索尔锤走',
  },
  {
    family: 'Noto Sans SC',
    weight: 700,
    file: 'sans-700',
    source: `${notoSans}-700-normal.woff2`,
    first: `${ascii}加载中正在重连确定取消未登录本地资源，不耗网络流量当前最新版等待游戏更异常请联系客服检测到的数据包总大小获（成功开始认证提交我知道了绑进入公告适龄示试账号密码欢迎来四域。先阅读并解：同意继续…`,
    next: '神使活动首充七日任务手历程诸令次奖励签通行排赛事猜拳创殿灵构筑图鉴背会好友邮件设置多发送级锁牌堆弃·召唤学用共攻再接上击壹贰叁得【索尔】哪吒限时礼平台领宝典兑换预组商店百科聊天',
  },
  {
    family: 'Noto Serif SC',
    weight: 900,
    file: 'serif-900',
    source: `${notoSerif}-900-normal.woff2`,
    first: ' 0123456789%用户协议与隐私政策提示公告实名认证账号绑定说明确手机登录创建',
    next: 'IVX阿瑞斯匹配天梯冒险活动模式招募商城四片空，同一个太阳。诸神各守方谁也不服直到混沌醒来吞下了它第次并肩把最后的光封进牌里从那以在等双御者该你出伟大待您召唤！是：索尔共介绍开始挑战赫墨瓦基嫦娥雅典娜波塞冬诺恩钟馗法老拉布伦希德龙女努比奥丁玉帝盘古罗弗蕾上君伊西忒弥洛王荷鲁牛头怪芬母巴泰托潘娲特哈迪海姆达二郎菲玛麦贝克赛孙悟哪吒宙之主烛影残魂九尾妖姬霜原巨人末日狼百深渊永夜蛇山魈石灵魍魉青狐雪叉纸将军冰枯骨士黑暗精峡湾鹰身独眼像卫冥河渡三幼犬沙漠毒蝎木乃胡祭司圣甲虫群中鳄激流系统聊世界综合',
  },
  {
    family: 'Ma Shan Zheng',
    weight: 400,
    file: 'brush-400',
    source: brush,
    first: '四域神牌',
    later: `${ascii}胜利失败平局落众之父智慧女齐天大圣快攻流`,
  },
]

/**
 * The letters of a font by part. Those that it does not write on the first screens come with the game's. Rare ones are
 * named again by their own files, which win because they come last.
 */
export function partsOf({ first, next = '', later }: FontFile, all: Characters): Record<string, string> {
  if (first && later) return { first, later }
  const without = (known: string, letters: string) => [...letters].filter(letter => !known.includes(letter)).join('')
  const waiting = first ? without(first, all.first) : ''
  const rare = Object.entries(all.rare).map(([number, letters]) => [`rare${number}`, letters])
  return {
    tables: without(next, all.tables),
    game: without(next, all.game + waiting),
    next,
    first: first ?? all.first,
    ...Object.fromEntries(rare),
  }
}
