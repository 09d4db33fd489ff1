/*
 * Builds the node tree of the launch scene and wires its buttons. The helpers each make one part:
 * a dialog, the progress display and the consent. The default export makes those parts first, puts
 * them under one canvas and then adds `Main`, which receives them as its fields. The click
 * handlers come last, as they need the finished components.
 */
import { Align, label, layout, type Node, node, progress, richText, sprite } from '#engine'
import type { PrivacyRichText } from '#ui/controls/labels/PrivacyRichText'
import { closeButton, color, commonButton, gilded, panel, rule, scrim, titlePlate, well } from '#ui/look/look'
import { agreementLink, policyLink, privacyText } from '#ui/look/privacyText'
import { background } from '#ui/look/scene'
import { titleArt } from '#ui/look/titleArt'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { AdapterMode, ResolutionAdapter } from '#ui/screen/ResolutionAdapter'
import webPage from '#ui/windows/webView.layout'
import { ConfirmHotWin } from './ConfirmHotWin'
import { HotUpdateView } from './HotUpdateView'
import { Main } from './Main'

/** The launch has no window manager yet, so its dialogs stand in the scene. */
function question(name: string): ConfirmHotWin {
  const { words, plate } = titlePlate('提示', { y: 150 })
  const titleLine = rule('titleLine', { w: 460, y: 100 }).node
  const content = richText('content', { maxWidth: 520, size: 22, align: 'center', color: color.dialog, y: 24 })
  const cancel = commonButton('cancel', { kind: 'second', w: 200 })
  // The node names matter: launch.test.ts taps paths such as `tips/ok` and `exit/cancel`.
  const confirm = commonButton('ok', { w: 200 })
  // Two buttons of 200 with a gap of 40 take 440, which fits the panel's width of 600.
  const btnLayout = layout('buttons', { gapX: 40, fit: false, y: -92, h: 60 }, cancel, confirm)
  const close = closeButton({ x: 300, y: 150 })
  const root = node(
    name,
    { active: false },
    scrim(),
    panel('panel', { w: 600, h: 300 }),
    plate,
    titleLine,
    content,
    btnLayout,
    close,
  )
  // `add` returns the component, which the click handlers below need as their receiver.
  const win = root.add(ConfirmHotWin, {
    title: words,
    titleLine,
    closeBtn: close.node,
    btnLayout,
    cancel: cancel.node,
    confirm: confirm.node,
    cancelLabel: cancel.label!,
    confirmLabel: confirm.label!,
    content,
  })
  confirm.node.on('click', win.onConfirm, win)
  cancel.node.on('click', win.onCancel, win)
  close.node.on('click', win.onClose, win)
  return win
}

/** The bar with its step, its share and the versions. */
function launchProgress(): HotUpdateView {
  // Anchored at its left edge, so that edge stays at -468 whatever the width. At full width it
  // ends at 468, which leaves 2 on each side of the 940 wide bar.
  const bar = sprite('fill', { picture: 'kit/bar_gold', w: 936, h: 12, x: -468, anchorX: 0 }).node
  const updateProgress = progress('bar', { picture: 'kit/bar', w: 940, h: 16, bar, value: 0 })
  // `progress` got the fill only as a reference; this puts it into the tree.
  updateProgress.node.addChild(bar)
  // Anchored left at -470, as the share is anchored right at 470: both texts line up with the ends
  // of the bar and grow inwards.
  const lbHotDesc = label('step', { size: 20, bold: true, outline: 2, align: 'left', anchorX: 0, x: -470, y: 30 })
  const lbProgress = label('percent', { size: 28, ...gilded, outline: 2.5, anchorX: 1, x: 470, y: 34 })
  const versionLabel = label('versions', { size: 16, color: 0xb9c6e6, outline: 2, y: -38 })
  // Handed to the view but not added to `root` here; the default export places it directly on the
  // canvas.
  const tipsDialog = question('tips')
  const frame = sprite('frame', { picture: 'kit/chip', w: 968, h: 32 })
  const root = node('progress', {}, frame, updateProgress, lbHotDesc, lbProgress, versionLabel)
  root.add(Align, { bottom: 100 })
  const view = root.add(HotUpdateView, { versionLabel, updateProgress, lbHotDesc, lbProgress, tipsDialog })
  return view
}

/** What the player has to agree to, on the channels that ask for it. */
function consent(): { root: Node; text: PrivacyRichText; agree: Node; refuse: Node } {
  // `words` is what goes into the tree, while `pages` is the component that `Main` gives the web
  // page to, so that the links can open it.
  const { words, pages: text } = privacyText('text', {
    w: 640,
    size: 18,
    lineHeight: 31,
    y: 44,
    text: [
      '<size=20><b><color=#FFD88C>欢迎来到四域。进入游戏前，请先阅读并了解：</color></b></size>',
      `我们依照${agreementLink}与${policyLink}提供服务，并只收集登录、对局与安全所必需的信息。`,
      '· 设备信息只用于保障账号安全',
      '· 昵称与聊天内容会向其他玩家展示',
      '· 未成年人须在监护人陪同下阅读',
    ].join('\n'),
  })
  // Centres at -160 and 160 with a width of 256 leave a gap of 64: this button ends at -32 and the
  // other begins at 32.
  const refuse = commonButton('refuse', { text: '不同意', kind: 'second', w: 256, h: 64, x: -160, y: -182 })
  const agree = commonButton('agree', { text: '同意并继续', w: 256, h: 64, x: 160, y: -182 })
  const root = node(
    'consent',
    { active: false, y: 100 },
    scrim(),
    panel('panel', { w: 760, h: 472 }),
    titlePlate('用户协议与隐私政策', { w: 460, y: 232 }).plate,
    well('well', { w: 700, h: 290, y: 40 }),
    words,
    label('note', { text: '点击“同意并继续”即表示您已阅读并同意全部条款', size: 16, color: color.label, y: -126 }),
    refuse,
    agree,
  )
  return { root, text, agree: agree.node, refuse: refuse.node }
}

export default () => {
  const bg = background()
  const hotUpdateView = launchProgress()
  const { root: privacvyNode, text: privacyText, agree, refuse } = consent()
  // A second instance beside `tips`, so the exit question and the launch question each keep their
  // own text and callbacks.
  const confirmWin = question('exit')
  const webView = webPage()
  // The dialogs and the web page are direct children of the canvas, so hiding the consent does not
  // hide them.
  const root = node(
    'Canvas',
    {},
    node('camera'),
    bg,
    titleArt(),
    hotUpdateView.node,
    privacvyNode,
    hotUpdateView.tipsDialog.node,
    confirmWin.node,
    webView,
  )
  root.add(ResolutionAdapter, { adapterMode: AdapterMode.无 })
  // Fills the fields that `Main` declares with `!`; a new field there needs its node here too.
  const main = root.add(Main, {
    hotUpdateView,
    privacvyNode,
    privacyText,
    confirmWin,
    bg: bg.need(RuntimeImg),
    webView,
  })
  // The third argument is the receiver, without which the methods would lose their `this`.
  agree.on('click', main.clickArgee, main)
  refuse.on('click', main.clickExit, main)
  return root
}
