import { GuideConf } from '#common/tables/GuideConf'
import { type Node, node, Skeleton } from '#engine'
import { reserve } from '#ui/look/look'

/** Who teaches a chapter, by the hero that is played in it. */
const teachers: Record<number, string> = { 52: 'sunwukong', 57: 'nezha' }

export const teacherOf = (guideId: number): string =>
  `UI/xsgq/${teachers[GuideConf.getBattleGuideData(guideId)?.selfHeroId ?? 0] ?? 'leishen'}`

/** What a chapter's window shows is painted while the player still looks at what comes before it. */
export function chapterInReserve(guideId: number): Node {
  const tabs = [1, 2, 3].map(id => `guidescene/battle_guide/guide_tab_${id}_${id === guideId ? 'selected' : 'normal'}`)
  const pictures = ['popup/bg_guideinfo', 'guide/bg_bgView', 'guide/start', `guide/guideinfo_${guideId}`]
  const kept = reserve(...pictures, ...tabs).node
  const teacher = node('teacher')
  teacher.add(Skeleton, { path: teacherOf(guideId) })
  kept.addChild(teacher)
  return kept
}
