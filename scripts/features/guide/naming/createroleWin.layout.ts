/*
 * Builds the window in which a newcomer sees the film and then names himself, as a tree of nodes
 * with its components already wired. The form and the film each come from a helper that hands back
 * its pieces under the field names of CreateroleWin, so the default export can spread them
 * straight into that component. VideoPlayerCtrl is added to the same root first, because the
 * window needs it as its ctrl.
 */
import { Align, editBox, label, node, Opacity, opacity, sprite, video } from '#engine'
import { chapterInReserve } from '#features/guide/chapter/chapterInReserve'
import { sink } from '#ui/look/higher'
import { enterTaps } from '#ui/look/inputField'
import { backdrop, color, commonButton, gilded, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { CreateroleWin } from './CreateroleWin'
import { VideoPlayerCtrl } from './VideoPlayerCtrl'

const whole = { left: 0, right: 0, top: 0, bottom: 0 }

/** The greeting, the player's name and the button that takes it, before their lights. */
function naming() {
  const nicknameEdit = editBox('nicknameEdit', { hint: '请输入2-7个字符', size: 44, align: 'center', w: 540, h: 90 })
  const dice = roundButton('random', 'perspective-dice-six-faces-random', { x: 320, w: 72 }).node
  const createBtn = commonButton('create', { text: '召唤诸神', w: 380, h: 92, size: 40, y: -382 })
  enterTaps(createBtn, nicknameEdit)
  const titleBgSpine = node('greeting', { y: -172 }).add(RuntimeSpine)
  const createSpine = node('call', { y: createBtn.node.y }).add(RuntimeSpine)
  const greeting = { ...gilded, size: 36, outline: 3, outlineColor: 0x140a2c, y: -172 }
  const quill = sprite('quill', { picture: 'kit/glyph_quill-ink', x: -320 })
  const uiContainer = opacity(
    'controls',
    {},
    createSpine,
    titleBgSpine,
    label('prompt', { text: '伟大的御神者，诸神等待您的召唤！您的大名是：', ...greeting }),
    sprite('name', { picture: 'createRole/name', w: 760, h: 124, y: -268 }, quill, nicknameEdit, dice),
    createBtn,
  )
  // The dice stays out of parts because the window has no field for it; only its click is wired,
  // further down.
  return { dice, parts: { uiContainer, nicknameEdit, createBtn, titleBgSpine, createSpine } }
}

/** Runs before; two taps skip it. */
function film() {
  const videoPlayer = video('film', { w: 1600, h: 900 })
  const skipHint = label('skip', { text: '连点两下跳过', size: 24, outline: 2, color: color.text }).node
  skipHint.add(Align, { right: 100, bottom: 40 })
  // The first tap on the film shows this hint, and the window hides it again after a while.
  skipHint.active = false
  const vedioContent = sprite('film', { picture: 'kit/scrim', w: 2000, h: 900 }, videoPlayer, skipHint).node
  for (const part of [vedioContent, videoPlayer.node]) part.add(Align, whole)
  // When the film is skipped or over, the window looks up this Opacity and fades it to 0; without
  // it there would be nothing to fade.
  vedioContent.add(Opacity)
  return { videoPlayer, parts: { vedioContent, skipHint } }
}

export default () => {
  const bg = backdrop('bg')
  const gods = node('gods').add(RuntimeSpine)
  const { dice, parts: form } = naming()
  // In higher windows the gods are larger, and the name is asked for on their ground.
  gods.node.add(Cover, { w: Number.POSITIVE_INFINITY })
  // Inactive also means that the film is still running: the window's skip returns at once when
  // content is active.
  const content = node('content', { active: false }, sink(form.uiContainer, 0.6))
  const { videoPlayer, parts: opening } = film()
  const scenery = node('scenery', {}, bg, gods)
  const root = node('createroleWin', {}, scenery, content, opening.vedioContent, chapterInReserve(1))
  root.add(Align, whole)
  const ctrl = root.add(VideoPlayerCtrl, { videoPlayer })
  const window = root.add(CreateroleWin, {
    spineMaskImg: bg.add(RuntimeImg),
    spineComp: gods,
    scenery,
    content,
    ...form,
    ctrl,
    ...opening,
  })
  dice.on('click', window.randomNameClick, window)
  form.createBtn.node.on('click', window.createRole, window)
  return root
}
