import { CardDataMgr } from '#common/CardDataMgr'
import { GuideConf } from '#common/GuideConf'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { JsonUtil } from '#common/JsonUtil'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { launchTables, type TableName } from '#common/tables'
import { UserConfMgr } from '#common/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { assets } from '#engine'
import { HeroSpiritDataMgr } from '#features/adventure/HeroSpiritDataMgr'
import { WSQZDataMgr } from '#features/adventure/WSQZDataMgr'
import { GuildDataMgr } from '#features/guild/GuildDataMgr'
import { QuestDataMgr } from '#features/quest/QuestDataMgr'
import { ShopDataMgr } from '#features/shop/ShopDataMgr'
import { SocialDataMgr } from '#features/social/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { AsyncQueue } from './AsyncQueue'
import type { HotUpdateView } from './HotUpdateView'

const folders = ['prefabs', 'card', 'base', 'battle', 'lobby', 'tips', 'popup']
/** It follows the table before it at once and leaves that one's progress on screen. */
const silent: TableName = 'wsqz'

/** Loads what every scene needs, then opens the login. */
export class InitRes {
  private readonly queue = new AsyncQueue()

  constructor(private readonly view: HotUpdateView) {}

  start(): void {
    this.view.loadResProgress(0)
    this.view.lbHotDesc.text = ''
    for (const folder of folders) this.push(folder, done => assets.loadDir(folder, done))
    for (const table of launchTables) this.push(table, done => JsonUtil.load(table, rows => done(rows !== null)))
    this.total = this.queue.size
    this.queue.complete = () => {
      indexTables()
      GameCore.loadScene('loginscene')
    }
    this.queue.play()
    ProtoBufId.Init()
  }

  private total = 0

  /** Without one of these the game cannot run, so a failed load is repeated when the player says so. */
  private push(name: string, load: (done: (ok: boolean) => void) => void): void {
    this.queue.push(done => {
      if (name !== silent) this.view.loadResProgress((this.total - this.queue.size) / this.total)
      const attempt = () => load(ok => (ok ? done() : this.view.askRetry(name, attempt)))
      attempt()
    })
  }
}

/** Each manager indexes its table once; the order matters, later ones read earlier ones. */
export function indexTables(): void {
  const conf = JsonUtil.get('global_conf')!
  GameCore.globalData = conf.GlobalConf[0]!
  GameCore.initGlobalData(conf.ErrorConf, conf.AnnounceConfig)
  ModeDataMgr.init()
  HeroDataMgr.init()
  CardDataMgr.init()
  ItemDataMgr.init()
  ShopDataMgr.init()
  QuestDataMgr.init()
  UserConfMgr.init()
  GuideConf.init()
  SpellDataMgr.init()
  SocialDataMgr.Init()
  GuildDataMgr.init()
  HeroSpiritDataMgr.init()
  WSQZDataMgr.init()
  HeroDataMgr.setDrawCardData()
  CardDataMgr.setDrawCardData()
  HeroSpiritDataMgr.setDrawCardData()
  ModeDataMgr.setModeBossCard()
}
