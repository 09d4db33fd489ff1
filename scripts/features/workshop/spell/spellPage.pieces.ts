/*
 * Builds the page on which a skill is put together: name, type and intro at the top, four rows for
 * the rule, a preview, and the buttons at the foot. Each piece function returns its nodes along
 * with the parts that must be reached later. spellPage gathers these parts into one
 * HeroDesignSpellCtrl and only then connects the inputs and buttons, since the listeners need that
 * controller. The parts are passed by name, so a key renamed here must be renamed in the
 * controller too.
 */
import { EcaType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { comboBox } from '#ui/look/controls'
import { inputField } from '#ui/look/inputField'
import { color, commonButton, panel, titlePlate, well } from '#ui/look/look'
import { readable, thumbed } from '#ui/look/phones'
import { EcaItemComp } from './EcaItemComp'
import { EcaRichtextComp } from './EcaRichtextComp'
import { HeroDesignSpellCtrl } from './HeroDesignSpellCtrl'

/**
 * The side edges of the content, measured from the middle of the panel. The panel is 916 wide,
 * which leaves 38 between them and its border.
 */
const left = -420
const right = 420
/** The parts hang on a wire below the seal. */
const wireX = left + 60
const textX = wireX + 84

/**
 * The input sits at the origin of the field, so the place in props is the middle of the input and
 * not of the caption with it. A caption for a width of 190 ends at -105, which is 10 left of the
 * input's edge at -95.
 */
function field(name: string, text: Kid, props: NodeProps, input: Node): Node {
  input.x = 0
  return node(name, props, text, input)
}
const captionSize = 19
const caption = (text: string, inputWidth: number) =>
  label('title', { text, size: captionSize, color: 0xb9c6e6, anchorX: 1, x: -inputWidth / 2 - 10 })

function header() {
  // Captions of up to six letters begin right of the seal.
  const boxX = textX + 6 * readable(1, captionSize) + 10
  const name = inputField('nameBox', { w: 190, h: 50, size: 22, hint: '输入名称' })
  // The intro takes all the room from boxX to the right edge, so its field is centred between the
  // two. The name box starts at boxX as well: its middle is at boxX + 95, half of its 190. That
  // leaves 8 between its right edge and nameFlaw.
  const introWidth = right - boxX
  const intro = inputField('introBox', { w: introWidth, h: 50, size: 19, hint: '输入简介' })
  const spellTypeBox = comboBox('spellTypeBox', { w: 160, h: 48 })
  const seal = sprite('seal', { w: 120, h: 120, x: wireX, y: 268 })
  const spellTitle = caption('', 190)
  const nameFlaw = label('nameFlaw', {
    size: 16,
    lineHeight: 22,
    color: color.bad,
    maxWidth: 92,
    anchorX: 0,
    x: boxX + 198,
    y: 300,
    // On phones it has no room here: the foot of the page tells it too.
    active: !GameCore.isNative,
  })
  const root = node(
    'header',
    {},
    seal,
    nameFlaw,
    field('spellIntro', caption('技能简介：', introWidth), { x: (boxX + right) / 2, y: 238 }, intro.field),
    field('spellName', spellTitle, { x: boxX + 95, y: 300 }, name.field),
    field('spellType', caption('技能类型：', 160), { x: right - 80, y: 300 }, spellTypeBox.node),
  )
  return { root, parts: { seal, spellTitle, nameFlaw, nameBox: name.edit, introBox: intro.edit, spellTypeBox } }
}

/** One part of the sentence with its sign on the wire. */
function row(place: number, type: EcaType, title = '', hint: Kid = null) {
  const descText = richText('descText', { size: 23, lineHeight: 32, maxWidth: 600, anchorX: 0, x: 24 })
  descText.linkReach = 24
  const ecaTextComp = descText.node.add(EcaRichtextComp)
  // The link reports the parameter before the touch, while onClickEca takes the touch first.
  descText.onLink = (_click, param, touch) => ecaTextComp.onClickEca(touch, param)
  const deleteNode = node('deleteNode', { w: 48, h: 48 }, sprite('sign', { picture: 'kit/round_close', w: 28, h: 28 }))
  thumbed(deleteNode).add(Button)
  // The anchor is at the top left, so y is the upper edge of the slot. A row without a title has
  // no words above it and moves its slot up by 12.
  const look = { picture: 'workshop/cast', h: 48, anchorX: 0, anchorY: 1, x: textX, y: title ? 12 : 24 }
  const slotNode = sprite('slot', look, descText, deleteNode).node
  const slot = slotNode.add(EcaItemComp, { type, descText, ecaTextComp, deleteNode })
  slotNode.on('touch-end', slot.clicked, slot)
  deleteNode.on('click', slot.clickDelete, slot)
  const heading = node(
    'heading',
    {},
    sprite('stream', { picture: 'workshop/stream', w: 14, h: 60, x: wireX, y: 46 }),
    sprite('medal', { picture: `workshop/part_${place + 1}`, w: 68, h: 68, x: wireX }),
    title !== '' &&
      layout(
        'words',
        { gapX: 4, anchorX: 0, x: textX, y: 27 },
        label('title', { text: title, font: 'serif', bold: true, size: 21, color: color.gold }),
        hint,
      ),
  )
  // Rows lie 90 apart, at 146, 56, -34 and -124 for places 0 to 3. The heading stays apart from
  // the slot so that it can be switched without it.
  return { root: node(`row${place}`, { y: 146 - place * 90 }, heading, slotNode), heading, slot }
}

const hint = (text: string) => label('hint', { text, size: 15, color: color.label })

/** The four parts of the sentence. */
function sentence() {
  // The hint and the flaw share one place beside the title of the action, and the flaw starts
  // hidden. Both action rows have the same EcaType; only the names action1Item and action2Item
  // tell the controller which is which. The rows are returned from the bottom up, so the upper
  // ones come later among the panel's children. eventLabel and action2Label are whole headings
  // with medal and stream, not just texts.
  const actionHint = hint('（条件通过按步骤执行的操作）')
  const ruleFlaw = label('ruleFlaw', { size: 17, color: color.bad, active: false })
  const event = row(0, EcaType.Event, '事件', hint('（技能触发所需的事件）'))
  const condition = row(1, EcaType.Condition, '条件', hint('（技能触发所需的条件）'))
  const action = row(2, EcaType.Action, '动作', layout('hints', {}, actionHint, ruleFlaw))
  const child = row(3, EcaType.Action)
  return {
    rows: [child, action, condition, event].map(({ root }) => root),
    parts: {
      actionHint: actionHint.node,
      ruleFlaw,
      eventItem: event.slot,
      conditionItem: condition.slot,
      action1Item: action.slot,
      action2Item: child.slot,
      eventLabel: event.heading,
      action2Label: child.heading,
    },
  }
}

/** What the skill reads like by now. */
function preview() {
  // The text may run from -404 to 226, and the button begins at 252, so a full line does not reach
  // it.
  const look = { size: 19, lineHeight: 31, maxWidth: 630, color: color.ice }
  const descLabel = richText('descLabel', { ...look, anchorX: 0, x: -404 })
  const previewBtn = commonButton('previewBtn', { text: '预览技能', kind: 'second', w: 156, h: 56, x: 330 })
  return { root: well('preview', { w: 852, h: 92, y: -234 }, descLabel, previewBtn), descLabel, previewBtn }
}

/** The ways on, and what is still lacking. */
function foot() {
  // The four stand close together: prev ends at -266, remove covers -258 to -118, the text may
  // reach from -110 to 112, and finish begins at 126. Widening one means moving its neighbours.
  const prev = commonButton('prev', { text: '上一步', kind: 'second', w: 160, h: 64, x: left + 74, y: -328 }).node
  const remove = { text: '移除技能', kind: 'danger', w: 140, h: 56, x: left + 232, y: -328 } as const
  const removeNode = commonButton('remove', remove).node
  const look = { size: 16, lineHeight: 24, color: color.gold, maxWidth: 222, align: 'right' } as const
  const lackLabel = label('lack', { ...look, anchorX: 1, x: 112, y: -328 })
  const finishBtn = commonButton('finishBtn', { text: '完成设计', w: 300, h: 70, x: right - 144, y: -328 })
  return { prev, removeNode, lackLabel, finishBtn }
}

/**
 * The caller owns addSpellNode and has to connect prevNode itself, as no listener is set on it
 * here. removeNode goes both to the controller and back to the caller.
 */
export function spellPage(addSpellNode: Node) {
  const { rows, parts } = sentence()
  const head = header()
  const { root: text, descLabel, previewBtn } = preview()
  const { prev, removeNode, lackLabel, finishBtn } = foot()
  const spellCtrl = panel(
    'spellCtrl',
    { x: 318, y: -54, w: 916, h: 764 },
    sprite('watermark', { picture: 'workshop/watermark', x: 214, y: 4 }),
    titlePlate('技能设计', { w: 300, y: 378 }).plate,
    ...rows,
    head.root,
    text,
    prev,
    removeNode,
    lackLabel,
    finishBtn,
  ).node.add(HeroDesignSpellCtrl, {
    ...head.parts,
    ...parts,
    lackLabel,
    removeNode,
    descLabel,
    addSpellNode,
    finishBtn,
  })
  head.parts.nameBox.node.on('changed', spellCtrl.onNameInput, spellCtrl)
  head.parts.introBox.node.on('changed', spellCtrl.onIntroInput, spellCtrl)
  previewBtn.node.on('click', spellCtrl.clickPreview, spellCtrl)
  finishBtn.node.on('click', spellCtrl.askToFinish, spellCtrl)
  return { spellCtrl, prevNode: prev, removeNode }
}
