export interface FontFile {
  family: string
  weight: number
  /** Name in `generated/fonts/`, followed by the part, as `partsOf` names them. */
  file: string
  source: string
  /** What it writes on the first screens; without it, all that is written there. */
  first?: string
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
  { family: 'Noto Sans SC', weight: 500, file: 'sans-500', source: `${notoSans}-500-normal.woff2` },
  {
    family: 'Noto Sans SC',
    weight: 700,
    file: 'sans-700',
    source: `${notoSans}-700-normal.woff2`,
    first: `${ascii}加载中正在重连确定取消未登录本地资源，不耗网络流量当前最新版等待游戏更异常请联系客服检测到的数据包总大小获（成功开始认证提交我知道了绑进入公告适龄示试账号密码欢迎来四域。先阅读并解：同意继续`,
  },
  {
    family: 'Noto Serif SC',
    weight: 900,
    file: 'serif-900',
    source: `${notoSerif}-900-normal.woff2`,
    first: ' 0123456789%用户协议与隐私政策提示公告实名认证账号绑定说明确手机登录创建',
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
export function partsOf({ first, later }: FontFile, all: Characters): Record<string, string> {
  if (first && later) return { first, later }
  const waiting = first ? [...all.first].filter(letter => !first.includes(letter)).join('') : ''
  const rare = Object.entries(all.rare).map(([number, letters]) => [`rare${number}`, letters])
  return { tables: all.tables, game: all.game + waiting, first: first ?? all.first, ...Object.fromEntries(rare) }
}
