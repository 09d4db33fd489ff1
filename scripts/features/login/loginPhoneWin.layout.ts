/*
 * Builds the phone login window as a tree of nodes: a scrim, a column panel with two login forms,
 * other ways in and a help line, and a web page above them. Small builders return their root node
 * together with what is needed later: parts are handed to PhoneLoginWin as its properties, while
 * nodes such as back, faq and close are only listened to. The default export runs the builders,
 * assembles the panel, adds PhoneLoginWin to the root and last connects the events, since each
 * step needs the result of the one before. What a tap does is decided in PhoneLoginWin, not here.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type Node, type NodeProps, node, Sprite, sprite } from '#engine'
import settings from '#settings'
import { enterTaps, inputField } from '#ui/look/inputField'
import {
  checkBox,
  closeButton,
  color,
  commonButton,
  roundButton,
  rule,
  scrim,
  titlePlate,
  windowRoot,
} from '#ui/look/look'
import { apart, minThumbSize, thumbed } from '#ui/look/phones'
import { agreementLink, policyLink, privacyText } from '#ui/look/privacyText'
import webPage from '#ui/windows/webView.layout'
import { PhoneLoginWin } from './PhoneLoginWin'

/**
 * Shared by the forms, the headings and the help line, so their edges line up inside the panel of
 * 640. Positions are counted from the centre, so the edges lie at -270 and 270.
 */
const width = 540

/** The larger letters of phones need two lines, which part where the sentence does. */
const inLines = (...parts: string[]) => parts.join(GameCore.isNative ? '\n' : '')

/** A way to log in without a phone number. */
function otherWay(name: string, glyph: string, text: string): { root: Node; button: Node } {
  // Returned beside the root, because clicks are listened to on the round button, while the root
  // with its caption is what the window gets.
  const button = roundButton('button', glyph, { w: 76, y: 12 }).node
  const root = node(name, { w: 136, h: 112 }, button, label('name', { text, size: 17, bold: true, y: -44 }))
  return { root, button }
}

/** A text that is a button, with room for the larger letters of phones. */
function textButton(name: string, text: string, props?: NodeProps): Node {
  // Props come after the default size, so a caller can override w and h as well as place the
  // button.
  const made = node(name, { w: 160, h: 44, ...props }, label('words', { text, size: 17, color: color.gold }))
  made.add(Button)
  return made
}

/** Above the second: thumbs need more between them. */
const firstFieldY = () => 33 + apart(80, minThumbSize)

function byPhone() {
  const phone = inputField('phone', {
    w: width,
    y: firstFieldY(),
    glyph: 'smartphone',
    hint: '请输入手机号',
    mode: 'phone',
    max: 15,
  })
  // This field and the button beside it share one row of 540: the field reaches from -270 to 100,
  // the button from 114 to 270, which leaves a gap of 14. Changing one width means moving both.
  // Its y of 33 is also the base from which firstFieldY counts.
  const code = inputField('code', {
    w: 370,
    x: -85,
    y: 33,
    glyph: 'key',
    hint: '请输入验证码',
    mode: 'number',
    max: 12,
  })
  const btnCode = commonButton('send', { text: '获取', kind: 'second', w: 156, h: 64, x: 192, y: 33 })
  const btnLogin = commonButton('login', { text: '进入游戏', w: width, h: 72, y: -53, size: 30 })
  // The larger letters of phones begin farther left.
  const [consentX, consentY] = [(GameCore.isNative ? 14 : 30) - width / 2, -123]
  // Positions in the hit test below are relative to the centre of this box. Its own 44 by 60 gives
  // the limits -22 and 30; the right limit is stretched over the words.
  const consent = checkBox('consent', { w: 44, h: 60, x: consentX, y: consentY })
  // The words are anchored at their left end, 14 to the right of the box's centre. The hit test
  // adds the same 14, so a text 300 wide can be tapped up to x = 314. Change both together.
  const { words, pages } = privacyText('links', {
    text: `${GameCore.isNative ? '' : '我'}已阅读并同意${agreementLink}与${policyLink}`,
    size: 18,
    anchorX: 0,
    x: consentX + 14,
    y: consentY,
  })
  // The words tick the box too, except for the links, which lie above it.
  consent.node.hits = (x, y) => x > -22 && x < 14 + words.textWidth && Math.abs(y) < 30
  words.linkReach = 12
  enterTaps(btnLogin, phone.edit, code.edit)
  // The words follow the consent box so that their links lie above its widened hit area and get
  // their taps first.
  const root = node('byPhone', { w: width, h: 300 }, phone.field, code.field, btnCode, btnLogin, consent, words)
  const edits = { editPhone: phone.edit, editSmsCode: code.edit }
  // The keys are the property names PhoneLoginWin is given, so renaming one here means renaming it
  // there. The root is among them as phoneNode, which lets the window reach the whole form at
  // once.
  return { root, parts: { phoneNode: root, ...edits, btnCode, btnLogin, isCheckToggle: consent, agreement: pages } }
}

/**
 * Has the same size and the same two field rows as the phone form. The back button is returned
 * outside parts, because the window gets no property for it, only its click.
 */
function byPassword() {
  const account = inputField('account', { w: width, y: firstFieldY(), glyph: 'person', hint: '请输入账号' })
  const password = inputField('password', { w: width, y: 33, glyph: 'key', hint: '请输入密码', mode: 'password' })
  const prompt = label('prompt', { text: '账号至少8位，密码至少6位', size: 16, color: color.bad, y: -14 })
  const login = commonButton('login', { text: '进入游戏', w: width, h: 72, y: -66, size: 30 })
  const back = thumbed(textButton('back', '返回手机登录', { y: -126 }))
  enterTaps(login, account.edit, password.edit)
  const root = node('byPassword', { w: width, h: 300 }, account.field, password.field, prompt, login, back)
  const edits = { editAcc: account.edit, editPwd: password.edit }
  return { root, back, parts: { pwdNode: root, ...edits, lb_pwdLoginPrompt: prompt, btnPwdlogin: login } }
}

/** The ways in that need no phone number; hidden where the host offers none. */
function otherWays() {
  const tap = otherWay('tap', 'click', 'TapTap')
  const password = otherWay('password', 'person', '账号密码')
  // The order matters: the rule runs across the full width, the plate covers its middle, and the
  // text stands on the plate.
  const heading = node(
    'heading',
    { w: width, h: 34 },
    rule('rule', { w: width }),
    sprite('plate', { picture: 'kit/chip', w: 144, h: 34 }),
    label('text', { text: '其他登录方式', size: 16, color: color.gold }),
  )
  const ways = layout('ways', { gapX: 40 }, tap.root, password.root)
  const root = layout('others', { dir: 'column', gapY: 8 }, heading, ways).node
  // The window gets the roots, so whatever it does to a way in applies to glyph and caption
  // together. Note that loginSteamNode holds the way by account and password.
  const parts = { loginTypeNode: root, loginTapNode: tap.root, loginSteamNode: password.root }
  return { root, tap: tap.button, password: password.button, parts }
}

/** The name of the window, and the way out. */
function head() {
  // At x = 310 the button lies beyond the heading's half width of 270, yet within the panel's 320.
  const close = closeButton({ x: 310, y: 7 }).node
  return { root: node('head', { w: width, h: 30 }, titlePlate('手机登录', { y: 15 }).plate, close), close }
}

/** Which codes a test server takes. */
function testerNote(): Node {
  // Chosen once, when the window is built. Only the first text has two parts; on native they stand
  // on two lines, elsewhere they are joined without a break.
  const text = settings.hasTestAccounts
    ? inLines('验证码填任意六位数字；', '137、139开头的号码已有进度')
    : '测试服务器：任意六位数字都可作为验证码'
  return label('testNote', { text, size: 17, lineHeight: 26, color: color.good, w: 600, align: 'center' }).node
}

/** For whoever waits for his code in vain. */
function help() {
  const text = inLines('收不到验证码？', '请检查短信是否被拦截')
  const note = label('text', { text, size: 16, lineHeight: 23, color: color.label, align: 'left', most: 340 })
  const faq = textButton('faq', words_ch.bind_faq)
  const line = layout('line', { gapX: 70 }, note, faq)
  return { root: layout('help', { picture: 'kit/well', dir: 'column', pad: 8, w: width }, line), faq }
}

export default () => {
  const { root: heading, close } = head()
  const binding = { text: '绑定手机号后，即可用手机号登录此账号', size: 17, color: color.label, h: 24 }
  const bindNode = label('binding', binding).node
  const phone = byPhone()
  const password = byPassword()
  const testNote = testerNote()
  // Kept as a node, unlike btnCode and btnLogin, so its click is listened to directly and
  // oldBtnLogin receives a node.
  const plain = commonButton('plain', { text: '测试账号登录', kind: 'second', w: 200, h: 48, size: 18 }).node
  const others = otherWays()
  const { root: helpLine, faq } = help()
  // The children are the rows of the column, from top to bottom. Both forms are rows of their own,
  // 300 high each, and the empty foot keeps 18 free below the last line.
  const box = layout(
    'panel',
    { dir: 'column', w: 640, gapY: 12 },
    heading,
    bindNode,
    phone.root,
    password.root,
    testNote,
    plain,
    others.root,
    helpLine,
    node('foot', { w: width, h: 18 }),
  )
  // The background sits on the column's own node; as a child it would count as another row.
  box.node.add(Sprite, { picture: 'kit/panel' })
  const webNode = webPage()
  // Later children lie above earlier ones: the scrim is at the back, the web page in front of the
  // panel.
  const root = windowRoot('loginPhoneWin', {}, scrim(), box, webNode)
  // With spreads, a later key silently replaces an equal earlier one, so the keys of the three
  // parts must stay distinct.
  const window = root.add(PhoneLoginWin, {
    ...phone.parts,
    ...password.parts,
    ...others.parts,
    oldBtnLogin: plain,
    bindNode,
    testNote,
    webNode,
  })
  // The methods are passed unbound; the last argument is the object they are called on. Without it
  // they would lose their this.
  window.editSmsCode.node.on('changed', window.textChange, window)
  window.btnCode.node.on('click', window.onClickPhoneCode, window)
  window.btnLogin.node.on('click', window.onClickEntryGame, window)
  window.isCheckToggle.node.on('click', window.onClickAgree, window)
  // Account and password share one handler, so a change in either field is treated alike.
  window.editAcc.node.on('changed', window.onAccPwdChanged, window)
  window.editPwd.node.on('changed', window.onAccPwdChanged, window)
  window.btnPwdlogin.node.on('click', window.clickPwdLogin, window)
  password.back.on('click', window.clickBack, window)
  plain.on('click', window.onClickOldLogin, window)
  others.tap.on('click', window.clickTapLogin, window)
  others.password.on('click', window.clickAccPwdLogin, window)
  faq.on('click', window.clickShowFaq, window)
  close.on('click', window.clickClose, window)
  return root
}
