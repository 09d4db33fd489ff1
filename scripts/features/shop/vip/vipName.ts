/*
 * Looks up a VIP level's name, empty if there is none.
 */
import { word } from '#common/texts/words_ch'

export const vipName = (level: number) => word(`vip${level}`) ?? ''
