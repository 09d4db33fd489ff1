import { StringUtils } from '#common/texts/StringUtils'
import { DateUtils } from '#common/time/DateUtils'

/** "{0}后下架" with the time that is left. */
export const countdownText = (text: string, seconds: number) =>
  StringUtils.Format(text, DateUtils.timeRemainDesc(seconds))
