import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { launchTables } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { assets } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import type { HotUpdateView } from './HotUpdateView'

/** Prefabs come with the scene that opens them first. */
const folders = ['card', 'base', 'battle', 'lobby', 'tips', 'popup']

interface Job {
  name: string
  load(done: (ok: boolean) => void): void
}

const jobs: Job[] = [
  ...folders.map(name => ({ name, load: (done: (ok: boolean) => void) => assets.loadDir(name, done) })),
  ...launchTables.map(name => ({
    name,
    load: (done: (ok: boolean) => void) => JsonUtil.load(name, rows => done(rows !== null)),
  })),
]

/** Loads what every scene needs, then opens the login. */
export class InitRes {
  private loaded = 0

  constructor(private readonly view: HotUpdateView) {}

  start(): void {
    this.view.loadResProgress(0)
    ProtoBufId.Init()
    this.loadCommon(jobs)
  }

  /** Without one of these the game cannot run, so what failed is loaded again when the player says so. */
  private loadCommon(wanted: readonly Job[]): void {
    const failed: Job[] = []
    let open = wanted.length
    for (const job of wanted) {
      job.load(ok => {
        if (ok) this.view.loadResProgress(++this.loaded / jobs.length)
        else failed.push(job)
        if (--open > 0) return
        if (failed.length === 0) this.openLogin()
        else this.view.askRetry(failed.map(({ name }) => name).join(', '), () => this.loadCommon(failed))
      })
    }
  }

  private openLogin(): void {
    parseConfData()
    GameCore.loadScene('loginscene')
  }
}

/** Each manager indexes its table once; the order matters, later ones read earlier ones. */
export function parseConfData(): void {
  const conf = JsonUtil.get('global_conf')!
  GameCore.globalData = conf.GlobalConf[0]!
  GameCore.initGlobalData(conf.ErrorConf, conf.AnnounceConfig)
  ModeDataMgr.init()
  HeroDataMgr.init()
  CardDataMgr.init()
  ItemDataMgr.init()
  UserConfMgr.init()
  GuideConf.init()
  SpellDataMgr.init()
  HeroDataMgr.setDrawCardData()
  CardDataMgr.setDrawCardData()
  ModeDataMgr.setModeBossCard()
  for (const { tables } of features) tables?.()
}
