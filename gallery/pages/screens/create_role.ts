/*
 * Builds the page where a new player is asked for a name. createRole lays the scenery from back to
 * front, then the prompt, the name field and the button. The nickname is its only input and goes
 * on to nicknameEdit, which decides what the field shows.
 */
import { type Kid, label, type Node, node, sprite } from '#engine'
import { color, commonButton, gold, roundButton } from '#ui/look/look'
import { page } from '../../page'

/**
 * A nickname is drawn large and gilded. An empty one is falsy and gives the small hint instead, so
 * exactly one of the two labels exists.
 */
function nicknameEdit(nickname: string): Kid {
  return sprite(
    'nicknameEdit',
    { picture: 'createRole/name', w: 760, h: 124, y: -268 },
    sprite('quill', { picture: 'kit/glyph_quill-ink', x: -320 }),
    nickname
      ? label('text', { text: nickname, font: 'serif', bold: true, size: 56, gradient: gold, outline: 3 })
      : label('placeholder', { text: '请输入2-7个字符', size: 30, color: color.label }),
    roundButton('random', 'perspective-dice-six-faces-random', { x: 320, w: 72 }),
  )
}

/**
 * The pictures carry no order of their own: sun and moon must come before the two figures, and the
 * clouds after them, to overlap as they do.
 */
function createRole(nickname: string): Node {
  return node(
    'page',
    { w: 1600, h: 900 },
    sprite('bg', { picture: 'popup/bg_createrole' }),
    sprite('moon', { picture: 'createRole/moon', x: 213, y: 116, scale: 1.14 }),
    sprite('sun', { picture: 'createRole/sun', x: -213, y: 116, scale: 1.14 }),
    sprite('her', { picture: 'createRole/her', x: 193, scale: 1.14 }),
    sprite('him', { picture: 'createRole/him', x: -193, scale: 1.14 }),
    sprite('sparks', { picture: 'createRole/sparks', y: 190 }),
    sprite('clouds', { picture: 'createRole/clouds', y: -232 }),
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
    nicknameEdit(nickname),
    commonButton('create', { text: '召唤诸神', w: 380, h: 92, size: 40, y: -382 }),
  )
}

export default [page('create_role', () => createRole('摘星的旅人')), page('create_role_empty', () => createRole(''))]
