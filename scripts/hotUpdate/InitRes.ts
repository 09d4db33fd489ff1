import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { gameTables, loginTable, type TableName } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { features } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { restOfGame } from '#core/restOfGame'
import { assets, loop } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import type { HotUpdateView } from './HotUpdateView'

const pauseSeconds = 1

interface Job {
  name: string
  load(done: (ok: boolean) => void): void
}

const folder = (name: string): Job => ({ name, load: done => assets.loadDir(name, done) })
const table = (name: TableName): Job => ({ name, load: done => JsonUtil.load(name, rows => done(rows !== null)) })

/** Prefabs come with the scene that opens them first. */
const loginJobs = [...['card', 'base', 'battle', 'lobby', 'tips', 'popup'].map(folder), table(loginTable)]
const otherJobs = [folder('features'), ...gameTables.map(table)]

/** Loads what the login needs, and opens it; then what every other scene needs. */
export class InitRes {
  private loaded = 0

  constructor(private readonly view: HotUpdateView) {}

  start(): void {
    this.view.loadResProgress(0)
    ProtoBufId.Init()
    this.loadCommon(loginJobs)
  }

  /** Without one of these the game cannot run, so what failed is loaded again when the player says so. */
  private loadCommon(wanted: readonly Job[]): void {
    const failed: Job[] = []
    let open = wanted.length
    for (const job of wanted) {
      job.load(ok => {
        if (ok) this.view.loadResProgress(++this.loaded / loginJobs.length)
        else failed.push(job)
        if (--open > 0) return
        if (failed.length === 0) openLogin()
        else this.view.askRetry(failed.map(({ name }) => name).join(', '), () => this.loadCommon(failed))
      })
    }
  }
}

function openLogin(): void {
  readGlobalConf()
  GameCore.loadScene('loginscene')
  loadOthers(otherJobs)
}

/**
 * One in each frame, or the login would stand still for a moment. What is late or has failed is asked for again without a
 * question: nobody may be waiting for it yet.
 */
function loadOthers(jobs: readonly Job[]): void {
  const [next, ...others] = jobs
  if (!next) {
    readTables()
    restOfGame.end()
    return
  }
  next.load(ok => {
    if (ok) loadOthers(others)
    else {
      GameCore.offerUpdate()
      loop.after(pauseSeconds, () => loadOthers(jobs))
    }
  })
}

export function parseConfData(): void {
  readGlobalConf()
  readTables()
}

function readGlobalConf(): void {
  const conf = JsonUtil.get(loginTable)!
  GameCore.globalData = conf.GlobalConf[0]!
  GameCore.initGlobalData(conf.ErrorConf, conf.AnnounceConfig)
}

/** Each manager indexes its table once; the order matters, later ones read earlier ones. */
function readTables(): void {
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
