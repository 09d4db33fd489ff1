import { gameconf } from '#schema/messages'

const { BCQTRare, BCQTEpic, BCQTLegend, BCQTExclusive } = gameconf.BuildCardQualityType
const glows: Record<number, string> = {
  [BCQTRare]: 'UI/gouzhutujian/xiyoutujian/xytj',
  [BCQTEpic]: 'UI/gouzhutujian/shishitujian/sstj',
  [BCQTLegend]: 'UI/gouzhutujian/chuanshuotujian/cstj',
  [BCQTExclusive]: 'UI/gouzhutujian/chuanshuotujian/cstj',
}

/** The light round a build card; common ones have none. */
export const qualityGlow = (quality = 0): string | undefined => glows[quality]
