// What a new player sees besides his first battles.
import { Align, type Node, type Type, video } from '#engine'
import { GuideBookWin } from '#features/guide/book/GuideBookWin'
import guideBookWin from '#features/guide/book/guideBookWin.layout'
import { ChallengeWin } from '#features/guide/challenge/ChallengeWin'
import challengeWin from '#features/guide/challenge/challengeWin.layout'
import { GuideInfoWin } from '#features/guide/chapter/GuideInfoWin'
import guideInfoWin from '#features/guide/chapter/guideInfoWin.layout'
import { CommonDeckWin } from '#features/guide/dialogue/CommonDeckWin'
import commonDeckWin from '#features/guide/dialogue/commonDeckWin.layout'
import { GuideDialogWin } from '#features/guide/dialogue/GuideDialogWin'
import guideDialogWin from '#features/guide/dialogue/guideDialogWin.layout'
import { HeroGuideInfoWin } from '#features/guide/dialogue/HeroGuideInfoWin'
import heroGuideInfoWin from '#features/guide/dialogue/heroGuideInfoWin.layout'
import { CreateroleWin } from '#features/guide/naming/CreateroleWin'
import createroleWin from '#features/guide/naming/createroleWin.layout'
import type { BaseWindow } from '#ui/windows/BaseWindow'
import { page } from '../../page'
import { opened } from '../../parts'

/**
 * Hero ids for the two dialogue pages: the first goes to dialogue_hero, the other two together to
 * dialogue.
 */
const [nezha, ares, zeus] = [57, 61, 62]
/**
 * Returns a function that builds the page, not the page itself, so no window is opened while the
 * list below is put together. W ties the callback to the window class, which lets each page call
 * that window's own show() with its own arguments. Pages that leave the callback out rely on
 * opened() alone.
 */
const shown =
  <W extends BaseWindow>(build: () => Node, type: Type<W>, show?: (window: W) => void) =>
  () =>
    opened(build, type, show)

/** The film by itself. */
function opening(): Node {
  const film = video('film', { path: 'guide/createrole_story' })
  // Distances of 0 on all four sides stretch the film over its parent, whatever size that has.
  film.node.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  // Play is put off through the film's own timer instead of being called here, because the node is
  // not yet in a scene while this function runs.
  film.after(0, () => film.play())
  return film.node
}

export default [
  page('opening', opening),
  page(
    'create_role',
    shown(createroleWin, CreateroleWin, window => {
      window.show()
      // Sends by hand the event that would mark the end, so the page goes straight to what follows
      // it. It has to come after show().
      window.ctrl.node.emit('complete')
    }),
  ),
  ...[1, 2, 3].map(id =>
    page(
      id === 2 ? 'chapter' : `chapter_${id}`,
      shown(guideInfoWin, GuideInfoWin, window => window.show(id)),
    ),
  ),
  page(
    'dialogue',
    shown(guideDialogWin, GuideDialogWin, window => window.show(ares, zeus)),
  ),
  page(
    'dialogue_hero',
    shown(heroGuideInfoWin, HeroGuideInfoWin, window => window.show(nezha, 4, 8)),
  ),
  page('dialogue_deck', shown(commonDeckWin, CommonDeckWin)),
  page('rule_book', shown(guideBookWin, GuideBookWin)),
  page('challenge', shown(challengeWin, ChallengeWin)),
]
