import { word } from '#common/words_ch'

export const vipName = (level: number) => word(`vip${level}`) ?? ''
