/*
 * Builds the pages and their shared stylesheet as plain strings. Pages with fixed text are put
 * together once, when the module loads; the registration and payment pages are functions, since
 * their text depends on the visit. All of them pass through `page`, which inserts title and body
 * unchanged, so whatever comes from outside has to be escaped before it gets there.
 */
import type { Outcome } from '#server/features/shop/payment'

/**
 * Turns each special character into its numeric reference: `a<b` becomes `a&#60;b`. One pass
 * handles them all, so the `&` of a new reference is not escaped again.
 */
const escaped = (text: string) => text.replace(/[&<>"']/g, char => `&#${char.charCodeAt(0)};`)

/** Stands apart: a strict policy takes no style from within a page. */
export const look = `@font-face { font-family: "Noto Sans SC"; src: local("Noto Sans SC"), url(letters.woff2); font-display: swap }
body { margin: 0; background: #111b40; color: #ece7d7; font: 17px/1.8 "Noto Sans SC", "PingFang SC", sans-serif }
main { max-width: 42em; margin: 0 auto; padding: 2em 1.4em 4em }
h1 { color: #f0cf84; font-size: 1.5em; text-align: center; letter-spacing: .1em }
h2 { color: #f0cf84; font-size: 1.1em; margin: 1.8em 0 .3em }
p { margin: .4em 0 }
form { display: grid; gap: 1em; max-width: 20em; margin: 2em auto }
input, button { font: inherit; padding: .5em .8em; border-radius: .4em; border: 1px solid #7c6a43 }
input { background: #0f1220; color: inherit }
button { background: #d9a94a; color: #231a08; font-weight: bold; cursor: pointer }
.price { color: #f0cf84; font-size: 2em; text-align: center }
.told { text-align: center }
@media (max-height: 450px) {
  body { font-size: 15px; line-height: 1.6 }
  main { padding: .8em 1.4em 2em }
  h1, .price { font-size: 1.3em; margin: 0 }
  form { grid-template-columns: 1fr 1fr; max-width: 28em; margin: 1em auto }
}
`

/** A small page in the game's colours. The body is our own markup; what players wrote goes through `escaped`. */
function page(title: string, body: string): string {
  // The title lands in two places, both times as markup. The stylesheet has an absolute path
  // because the pages lie at different depths.
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="stylesheet" href="/page/look.css">
<main><h1>${title}</h1>
${body}
</main>
</html>
`
}

/**
 * Numbers come from the position, so a chapter put in between shifts those after it. Titles and
 * texts are inserted as markup.
 */
const chapters = (...parts: [title: string, text: string][]) =>
  parts.map(([title, text], i) => `<h2>${i + 1}. ${title}</h2>\n<p>${text}</p>`).join('\n')

export const servicePage = page(
  '用户服务协议',
  chapters(
    ['协议范围', '本协议说明您在使用本游戏及相关服务时的权利与义务。登录游戏即表示您已阅读并同意本协议。'],
    ['账号', '您可以使用手机号、账号密码或渠道账号登录。请妥善保管验证码与密码，不要将账号转借他人。'],
    ['游戏行为', '请友善对待其他玩家。使用外挂、恶意刷屏、辱骂他人或冒充官方人员的账号将被限制使用。'],
    ['虚拟物品', '金币、钻石、神灵与卡牌仅可在游戏内使用，不能兑换为现金。购买前请确认物品说明与价格。'],
    ['未成年人保护', '未成年人应在监护人同意下使用本游戏，并遵守防沉迷规定的游戏时间与充值限额。'],
    ['协议变更', '协议内容更新后会在登录界面公示，继续使用即视为接受更新后的协议。'],
  ),
)

/** What an installation shows there comes from elsewhere. */
const elsewhere = (title: string, text: string) => page(title, `<p class="told">${text}</p>`)

export const wikiPage = elsewhere('游戏百科', '这是开发服务器，正式环境在这里介绍全部神灵与卡牌。')
export const tournamentGamesPage = elsewhere('精彩录像', '这是开发服务器，正式环境在这里播放赛事录像。')
export const tournamentGroupPage = elsewhere('赛事群', '这是开发服务器，正式环境在这里公布赛事群与决赛对阵。')

export const privacyPage = page(
  '隐私政策',
  chapters(
    ['我们收集的信息', '登录所需的手机号或渠道账号、实名认证结果、游戏进度，以及用于排查问题的错误报告。'],
    ['信息的用途', '这些信息只用于登录验证、保存进度、履行防沉迷义务和改进游戏体验。'],
    ['信息的保存', '密码与登录凭证仅以不可还原的形式保存。实名认证所用的证件号码在验证后不会保留。'],
    ['信息的共享', '除法律要求外，我们不会向第三方提供您的个人信息。'],
    ['您的权利', '您可以要求我们注销账号。注销后，账号下的全部数据将被删除且无法恢复。'],
  ),
)

/**
 * An empty `told` counts as none, because of `||`: the visitor then reads the rules for name and
 * password.
 */
export function registerPage(told = ''): string {
  return page(
    '注册账号',
    `<p class="told">${escaped(told || '账号以字母开头，至少 8 位；密码至少 6 位。')}</p>
<form method="post">
  <input name="name" placeholder="账号" autocomplete="username" minlength="8" maxlength="32" required>
  <input name="password" type="password" placeholder="密码" autocomplete="new-password" minlength="6" required>
  <button>注册</button>
</form>`,
  )
}

/**
 * The `Record` makes the compiler ask for a text as soon as `Outcome` gains a member.
 */
const paymentResults: Record<Outcome, string> = {
  paid: '支付成功，请返回游戏查看。',
  cancelled: '支付已取消。',
  failed: '支付失败，没有扣款。',
  lost: '已扣款，但通知没有送到游戏。稍后会再次通知。',
}

/** Stands in for a payment service: its visitor decides how the payment ends. */
export function paymentPage(order?: { name: string; price: number }, result?: Outcome): string {
  // Without an order there is nothing left to pay: the page tells the result, or that the order is
  // closed if there is none. When an order is given, `result` is ignored.
  if (!order)
    return page(
      '测试收银台',
      `<p class="told">${result ? paymentResults[result] : '订单已关闭。'}</p>
<p class="told">点按页面旁边，返回游戏。</p>`,
    )
  // The price counts hundredths: 600 is shown as ￥6.00. The form names no action, so the browser
  // posts to the page's own address, query included, and the trade id in it comes along. The
  // pressed button supplies `outcome`.
  return page(
    '测试收银台',
    `<p class="told">这是测试页面，不会产生任何费用。</p>
<p class="told">${escaped(order.name)}</p>
<p class="price">￥${(order.price / 100).toFixed(2)}</p>
<form method="post">
  <button name="outcome" value="paid">支付</button>
  <button name="outcome" value="cancelled">取消</button>
  <button name="outcome" value="failed">支付失败</button>
  <button name="outcome" value="lost">支付，但通知丢失</button>
</form>`,
  )
}
