/*
 * Builds the dialog that several lists of people share: a scrolling list, the sign for an empty
 * one, and the given window component, which receives both.
 */
import type { Type } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, listView, snug, titledDialog } from '#ui/look/frames'
import type { PeopleWin } from './PeopleWin'

export function peopleWindow(name: string, title: string, type: Type<PeopleWin>) {
  const ctrl = listView('people', { w: 780, h: 560, y: -10 }, { spacingy: 8 })
  const empty = noFlag()
  const frame = titledDialog(name, { title, w: 880, h: 660 }, ctrl, empty)
  return framed(snug(frame, ctrl, 240), type, { ctrl, noFlag: empty })
}
