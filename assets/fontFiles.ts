export interface FontFile {
  family: string
  weight: number
  /** Name in `generated/fonts/`, followed by the part: `first`, `more` or `whole`. */
  file: string
  source: string
  /** For a font that writes a few fixed words: those of the first screens, and the letters of all others. */
  only?: string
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

const notoSans = '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified'
const notoSerif = '@fontsource/noto-serif-sc/files/noto-serif-sc-chinese-simplified'
const brush = '@fontsource/ma-shan-zheng/files/ma-shan-zheng-chinese-simplified-400-normal.woff2'

export const fontFiles: FontFile[] = [
  { family: 'Noto Sans SC', weight: 500, file: 'sans-500', source: `${notoSans}-500-normal.woff2` },
  { family: 'Noto Sans SC', weight: 700, file: 'sans-700', source: `${notoSans}-700-normal.woff2` },
  { family: 'Noto Serif SC', weight: 900, file: 'serif-900', source: `${notoSerif}-900-normal.woff2` },
  {
    family: 'Ma Shan Zheng',
    weight: 400,
    file: 'brush-400',
    source: brush,
    only: '四域神牌胜利失败平局',
    later: '落众之父智慧女齐天大圣快攻流',
  },
]
