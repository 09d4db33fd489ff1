// The first minutes of a new player, played by touching what the game points at.
import { type Check, enterByPhone } from './login'
import type { Player } from './Player'

/**
 * The first number is 13600000001 and the tenth 13600000010; filling up with zeros keeps them
 * apart.
 */
let newcomers = 0
/** A number that no prepared account has. */
export const newcomer = () => `136${String(++newcomers).padStart(8, '0')}`

/** Taps what the lesson waits for, if it waits. */
async function follow(player: Player): Promise<void> {
  // Runs inside the page, so it can use nothing from this file and hands back plain numbers or
  // null.
  const at = await player.page.evaluate(() => {
    const { scenes, view } = (window as unknown as { engine: typeof import('#engine') }).engine
    const overlay = scenes.root.find('guide')?.getNamed('GuideView') as { awaited?: import('#engine').Node } | null
    const node = overlay?.awaited
    if (!node?.shown) return null
    // The middle of the node, counted from its anchor: at width 100 an anchor of 0 gives 50, and
    // one of 0.5 gives 0.
    const { x, y } = node.toWorld((0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
    const seen = scenes.camera.toView(x, y)
    // The view counts from its middle with y upwards, the mouse from the top left corner with y
    // downwards. At height 800 and scale 2, a y of 100 becomes 400 - 200 = 200.
    return { x: view.frameWidth / 2 + seen.x * view.scale, y: view.frameHeight / 2 - seen.y * view.scale }
  })
  if (at) await player.page.mouse.click(at.x, at.y)
}

export async function nameOneself(player: Player, phone = newcomer()): Promise<void> {
  await player.open()
  await enterByPhone(player, phone)
  await player.reaches('guidescene', 60_000)
  await player.tap('createroleWin/create')
  await player.sees('guideInfoWin/start', 30_000)
}

/** From the chapter's window to what the battle brought; `until` ends it earlier. */
export async function learn(player: Player, until: () => Promise<boolean> = async () => false): Promise<void> {
  await player.tap('guideInfoWin/start')
  // At most 400 rounds with a pause of 200 ms in each, so at least 80 seconds pass before the
  // result is given a last wait below.
  for (let i = 0; i < 400 && !(await player.shows('gameResult')); i++) {
    if (await until()) return
    await follow(player)
    await player.page.waitForTimeout(200)
  }
  await player.sees('gameResult')
}

export const tutorials: Record<string, Check> = {
  async 'a new player names himself, learns in three battles, and is in the lobby'(player) {
    await nameOneself(player)
    for (let battle = 1; battle <= 3; battle++) {
      await learn(player)
      await player.page.waitForTimeout(1000)
      await player.tap('gameResult/back')
      if (battle < 3) await player.sees('guideInfoWin/start')
    }
    await player.reaches('lobbyscene')
  },
  async 'a tutorial that broke off goes on at its chapter'(player) {
    const phone = newcomer()
    await nameOneself(player, phone)
    await learn(player, async () => player.shows('buttonbar/confirm'))
    await player.open()
    await player.reaches('loginscene')
    // No phone number is entered this time: the page opened anew still knows the player.
    await player.tap('homeWin/entry')
    await player.reaches('guidescene', 60_000)
    await player.sees('guideInfoWin/start')
  },
}
