import { DateUtils } from '#common/DateUtils'
import { StringUtils } from '#common/StringUtils'

/** "{0}后下架" with the time that is left. */
export const countdownText = (text: string, seconds: number) =>
  StringUtils.Format(text, DateUtils.timeRemainDesc(seconds))
