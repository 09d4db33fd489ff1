import { Align, drawing, editBox, label, node, opacity, sprite, video } from '#engine'
import { CreateroleWin } from '#features/guide/naming/CreateroleWin'
import { VideoPlayerCtrl } from '#features/guide/naming/VideoPlayerCtrl'
import { backdrop, commonButton, gold, roundButton } from '#ui/look/look'

const whole = { left: 0, right: 0, top: 0, bottom: 0 }

export default () => {
  const nicknameEdit = editBox('nicknameEdit', {
    hint: '请输入2-7个字符',
    size: 44,
    align: 'center',
    w: 540,
    h: 90,
  })
  const dice = roundButton('random', 'perspective-dice-six-faces-random', { x: 320, w: 72 })
  const createBtn = commonButton('create', { text: '召唤诸神', w: 380, h: 92, size: 40, y: -382 })
  const uiContainer = opacity(
    'controls',
    {},
    label('prompt', {
      text: '伟大的御神者，诸神等待您的召唤！您的大名是：',
      font: 'serif',
      bold: true,
      size: 36,
      gradient: gold,
      outline: 3,
      outlineColor: 0x140a2c,
      y: -172,
    }),
    sprite(
      'name',
      { picture: 'createRole/name', w: 760, h: 124, y: -268 },
      sprite('quill', { picture: 'kit/glyph_quill-ink', x: -320 }),
      nicknameEdit,
      dice,
    ),
    createBtn,
  )
  const content = node('content', { active: false }, uiContainer)
  const film = video('film', { w: 1600, h: 900 })
  const vedioContent = sprite('film', { picture: 'kit/scrim', w: 2000, h: 900 }, film).node
  for (const part of [vedioContent, film.node]) part.add(Align, whole)
  const light = opacity('light', { value: 0 }, drawing('glow').rect(-1600, -900, 3200, 1800, 0xfff3cf))
  const root = node(
    'createroleWin',
    {},
    backdrop('bg', 'popup/bg_createrole'),
    sprite('moon', { picture: 'createRole/moon', x: 213, y: 116, scale: 1.14 }),
    sprite('sun', { picture: 'createRole/sun', x: -213, y: 116, scale: 1.14 }),
    sprite('her', { picture: 'createRole/her', x: 193, scale: 1.14 }),
    sprite('him', { picture: 'createRole/him', x: -193, scale: 1.14 }),
    sprite('sparks', { picture: 'createRole/sparks', y: 190 }),
    sprite('clouds', { picture: 'createRole/clouds', y: -232 }),
    content,
    light,
    vedioContent,
  )
  root.add(Align, whole)
  const ctrl = root.add(VideoPlayerCtrl, { videoPlayer: film })
  const window = root.add(CreateroleWin, { nicknameEdit, createBtn, content, uiContainer, light, ctrl, vedioContent })
  dice.node.on('click', window.randomNameClick, window)
  createBtn.node.on('click', window.createRole, window)
  return root
}
