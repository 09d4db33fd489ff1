// Tells why there is no game. Stands apart from the game's code, which may be what did not come.
const element = selector => document.querySelector(selector)

function tellTrouble(cause) {
  if (!element('#trouble').hidden) return // what follows from the first cause explains nothing
  const text = /WebGL/.test(cause)
    ? '此浏览器无法显示游戏，请更新后再来，或换一台设备'
    : '游戏没有加载成功，请检查网络后重试'
  element('#trouble span').textContent = text
  element('#trouble').hidden = false
}

// Lost graphics come back by themselves within a moment, or not at all.
let dark = 0
function tellDark() {
  tellTrouble('')
  element('#trouble').className += ' dark'
  element('#trouble span').textContent = '画面没有恢复，请重试'
}
addEventListener('webglcontextlost', () => (dark = setTimeout(tellDark, 5000)), true)
addEventListener('webglcontextrestored', () => clearTimeout(dark), true)

// What only comes early is asked for again when it is needed.
const comesEarly = ({ localName, rel }) => localName === 'link' && rel !== 'stylesheet'
const tellError = event => comesEarly(event.target) || tellTrouble(event.message)
addEventListener('error', tellError, true)
addEventListener('unhandledrejection', event => tellTrouble(event.reason))

// As long as files arrive the game is on its way; on a slow line the first ones come together, after a minute.
let standstill
const arrived = new Set()
function filesCame(names) {
  clearTimeout(standstill)
  standstill = setTimeout(tellTrouble, 90_000)
  for (const name of names) arrived.add(name)
  element('#progress')?.style.setProperty('--come', shareCome())
}
filesCame([])
const watchFiles = list => filesCame(list.getEntries().map(({ name }) => name))
new PerformanceObserver(watchFiles).observe({ type: 'resource', buffered: true })

// Of all bytes that the page names for its title.
function shareCome() {
  const files = [...document.querySelectorAll('link[data-size]')]
  const bytes = wanted => wanted.reduce((sum, { dataset }) => sum + Number(dataset.size), 0)
  return files.length > 0 ? bytes(files.filter(({ href }) => arrived.has(href))) / bytes(files) : 1
}

addEventListener('DOMContentLoaded', () => {
  element('#trouble button').onclick = () => location.reload()
  setTimeout(() => (element('#waiting span').textContent = '仍在加载，请稍候'), 12_000)
})
