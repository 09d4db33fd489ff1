const entry = 'script[type=module][src]'
const entryOf = (page: Document) => page.querySelector(entry)?.getAttribute('src')

/** Whether the page is outdated: its server has another build by now, and files that have not come yet may never do. */
export const newBuild = { waits: false }

async function look(): Promise<void> {
  const response = await fetch(location.href, { cache: 'no-store' })
  if (!response.ok) return
  const there = entryOf(new DOMParser().parseFromString(await response.text(), 'text/html'))
  newBuild.waits = !!there && there !== entryOf(document)
}

/** Whoever misses a file looks why. Without a network there is no answer, and the next one asks again. */
export function watchBuild(): void {
  window.addEventListener('vite:preloadError', () => {
    if (!newBuild.waits) look().catch(() => {})
  })
}
