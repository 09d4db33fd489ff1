// What a player can touch in a window.
import { vi } from 'vitest'
import { Button, input, type Node, scenes } from '#engine'
import { steps } from '#test/players/liveGame'
import type { ConfirmWin } from '#ui/windows/ConfirmWin'
import { WinMgr } from '#ui/windows/WinMgr'

/** Leaves the lobby, pays for money, or closes the window. */
const leaves =
  /modes\/adventure|workshop|logout|exit|quit|(stageInfo|startRow|^\/body)\/start$|recharge_|\/pay$|close|back$/i
/**
 * Each tab is looked at by itself, the most of something is always another, and after a claim a new window begins with
 * what comes next.
 */
const moves = /\/tab_|\/track\/|\/max$|gods\/info\/get$|offer\/btn$|drawTen$/

/** Modes explain themselves at the first visit. */
const rules: readonly string[] = [WinMgr.HelpWin, WinMgr.competitionRuleWin]

/** Something that can be touched: found again in a new window by its place and its words. */
export interface Target {
  path: string
  words: string
}

const middle = (node: Node) => node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)

function answersFinger(node: Node): boolean {
  if (!node.get(Button)?.takesTaps && !node.has('touch-end')) return false
  const { x, y } = middle(node)
  let hit: Node | null = input.at(x, y)
  while (hit && hit !== node) hit = hit.parent
  return hit !== null
}

const wordsOf = (node: Node): string =>
  [...node.components.map(each => (each as { text?: unknown }).text ?? ''), ...node.children.map(wordsOf)].join('')

function all(window: Node): [Target, Node][] {
  const found: [Target, Node][] = []
  const read = (node: Node, path: string) => {
    if (!node.shown || leaves.test(path) || moves.test(path)) return
    if (path && answersFinger(node)) found.push([{ path, words: wordsOf(node) }, node])
    const named = new Map<string, number>()
    for (const child of node.children) {
      if (!child.shown) continue
      const place = named.get(child.name) ?? 0
      named.set(child.name, place + 1)
      read(child, `${path}/${child.name}${place || ''}`)
    }
  }
  read(window, '')
  return found
}

/** Of many alike, as the rows of a list, the second: the first is often chosen already. */
export function targetsIn(window: Node): Target[] {
  const kinds = new Map<string, Target[]>()
  for (const [target] of all(window)) {
    const kind = target.path.replace(/\d+/g, '')
    kinds.set(kind, [...(kinds.get(kind) ?? []), target])
  }
  return [...kinds.values()].map(([first, second]) => second ?? first!)
}

/** Answers whether it is still there. If something else lies in its place, that is the target from now on. */
export async function touch(window: Node, target: Target): Promise<boolean> {
  const there = all(window)
  const [found, node] =
    there.find(([{ path, words }]) => path === target.path && words === target.words) ??
    there.find(([{ words }]) => words && words === target.words) ??
    there.find(([{ path }]) => path === target.path) ??
    []
  if (!node) return false
  Object.assign(target, found)
  const { x, y } = middle(node)
  const at = scenes.camera.toView(x, y)
  input.down(at.x, at.y)
  await steps(1)
  const opened = vi.spyOn(WinMgr, 'showWin')
  input.up(at.x, at.y)
  const keys = opened.mock.calls.map(([key]) => key).filter(key => !rules.includes(key))
  opened.mockRestore()
  // What lies in a button answers alone.
  if (keys.length > 1) throw new Error(`a tap on ${target.path} opens ${keys.join(' and ')}`)
  await steps(12)
  return true
}

/** Whoever is asked says yes. */
export async function agree(): Promise<void> {
  if (WinMgr.lastPopupName !== 'confirmWin') return
  ;(WinMgr.lastPopupWindow as ConfirmWin).onConfirm()
  await steps(20)
}
