import { enterTaps, inputField } from '#ui/look/inputField'
import { commonButton } from '#ui/look/look'

/** Whatever asks for a real name asks for it with the same fields. */
export function realNameFields() {
  const name = inputField('name', { w: 520, y: 64, glyph: 'person', hint: '请输入真实姓名', max: 20 })
  const id = inputField('id', { w: 520, y: -20, glyph: 'id-card', hint: '请输入身份证号', max: 18 })
  const submit = commonButton('submit', { text: '提交认证', w: 240, y: -142 })
  enterTaps(submit, name.edit, id.edit)
  return { edits: { editName: name.edit, editIDcode: id.edit }, submit, nodes: [name.field, id.field, submit.node] }
}
