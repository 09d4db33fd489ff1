/*
 * Builds a wide row about one player, with the person at the left and buttons to add, agree and
 * reject at the right. All clicks end in one view component, which also gets the buttons' nodes or
 * components.
 */
import { words_ch } from '#common/texts/words_ch'
import { node, sprite } from '#engine'
import { AskButton } from '#features/social/friends/AskButton'
import { person } from '#features/social/friends/person.pieces'
import { commonButton } from '#ui/look/look'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

const size = { w: 780, h: 96 }

export default () => {
  const user = node('person', size, sprite('ground', { picture: 'kit/row', ...size }))
  const social = person(user, {
    head: [-336, 6, 0.56],
    name: [-190, 24],
    guild: [-190, -1],
    title: [-22, 0],
    rank: [92, 0],
    vip: [-190, -26],
  })
  social.greys = false
  const add = commonButton('add', { kind: 'second', w: 120, h: 48, x: 304 })
  const btnAdd = add.node.add(AskButton, { button: add, words: words_ch.SocialUserInfoItemPC1 })
  // Reject covers 141 to 251 and agree 261 to 371. The button to add covers 244 to 364, so it
  // takes the place of the pair and cannot be shown beside it.
  const reject = commonButton('reject', { text: words_ch.SocialPopItem1, kind: 'second', w: 110, h: 48, x: 196 })
  const agree = commonButton('agree', { text: words_ch.SocialUserInfoItemPC3, w: 110, h: 48, x: 316 })
  const root = node('socialUserInfoItemPC', size, user, add, reject, agree)
  const view = root.add(SocialUserInfoItemPC, { social, btnAdd, btnAgree: agree.node, btnJect: reject.node })
  // Both share one handler, so a change to onClickButton affects adding and agreeing.
  for (const button of [add, agree]) button.node.on('click', view.onClickButton, view)
  reject.node.on('click', view.onClickReject, view)
  return root
}
