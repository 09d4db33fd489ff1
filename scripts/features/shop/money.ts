import { words_ch } from '#common/texts/words_ch'

/** An amount in hundredths as it stands on a price tag: 680 is ￥6.8. */
export const moneyText = (hundredths = 0) => words_ch.recharge_rmb + hundredths / 100
