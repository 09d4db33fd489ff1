import { type cmsg, type gameconf, gamedef } from '#schema/messages'

export interface Order {
  shop_item_id: number
  count: number
  /** Of all together, in hundredths. */
  price: number
  pay_channel: gamedef.PayChannelType
  isPaid: boolean
}

/** Everything that the server keeps about a player, in the records that the client knows, by id. */
export class PlayerState {
  user = new gamedef.UserInfoForClient()
  /** Last number given to something of the player's own: a deck, a mail, a spirit. */
  lastNumber = 0
  /** The midnight that began the player's last day here. */
  day = 0

  items: Record<number, gamedef.Item> = {}
  heroes: Record<number, gamedef.HeroCard> = {}
  skins: Record<number, gamedef.Skin> = {}
  buildCards: Record<number, gamedef.BuildCard> = {}
  titles: Record<number, gamedef.Title> = {}
  spirits: Record<number, gamedef.HeroSpirit> = {}
  decks: Record<number, gamedef.Deck> = {}
  maxDecks = 0

  quests: Record<number, gamedef.QuestData> = {}
  rewardedQuests: Record<number, gamedef.RewardedQuest> = {}
  /** The tasks that the guild has for the player on a day. */
  guildTasks = { day: 0, ids: [] as number[] }
  signIn = new gamedef.UserSignInData({ sign_data: {} })
  signInMonth = ''

  shopLimits: Record<number, gamedef.UserShopItemLimitData> = {}
  shopRecords: Record<number, number> = {}
  personalShops: Record<number, gamedef.PersonalShop> = {}
  /** Orders for real money, by their number, until what they bought is handed out. */
  orders: Record<string, Order> = {}
  usedGiftCodes: string[] = []
  freeRecruits: Record<number, cmsg.CNotifyRecruitFreeData.FreeData> = {}

  vip = new gamedef.VipInfo()
  battlePass = new gamedef.BattlePass()
  weekCard = new gamedef.WeekCard()
  monthCard = new gamedef.MonthCard()
  /** Until when battles bring more, by the type of the card that was used. */
  bonuses: Record<number, number> = {}
  /** Today's counters by their type. */
  counters: Record<number, number> = {}

  mails: Record<number, gamedef.Mail> = {}
  isWelcomed = false
  /** Free letters to the guild in the week that began at this midnight. */
  guildMails = { week: 0, sent: 0 }
  /** Friends, blocked players and requests, by the group. */
  friends: Record<number, gamedef.FriendGroupType> = {}
  guildId = 0

  /** Matches refused today, and the time until which none can be started. */
  refusals = { count: 0, until: 0 }
  ladders: gamedef.LadderData[] = []
  heroQuests: gamedef.UserLadderHeroDailyQuestData[] = []
  arena: cmsg.CNotifyUserData.ArenaData | null = null
  competition: gamedef.CompetitionData | null = null
  /** Maps of the adventure by id, each with the party that walks there. */
  maps: Record<number, gamedef.OGExpelMapInfo> = {}
  challenges: Record<number, gamedef.BeginnerChallengeStage> = {}
  heroJourney = new gamedef.HeroJourneyData()
  results = new gamedef.GameResultData()
  records: gamedef.UserGameRecord[] = []
  /** Who took part in the latest of them, by the battle's number. */
  recordDetails: Record<string, cmsg.CRespGameRecordDetailInfo.Record> = {}

  setting = new gamedef.Setting()
  workshop = new gamedef.UserWorkshopBaseInfo()
  designs: gamedef.UserWorkshopHeroDesignInfo[] = []
}

export interface Account {
  user_id: number
  /** Names by which a player logs in: the login type's number, a colon, and the phone, name or platform id. */
  logins: string[]
  /** Salt and hash. */
  password: string
  /** Hashes of the tokens that devices may log in with. */
  tokens: string[]
  isRealNameKnown: boolean
  lastSeen: number
  state: PlayerState
}

export interface Guild {
  info: gamedef.GuildInfo
  /** Roles by user id. */
  members: Record<number, gameconf.GuildRoleType>
  /** What members did for it, by user id and week. */
  weeks?: Record<number, Record<number, gamedef.GuildMemberWeekData>>
  /** Times of the applications by user id. */
  applications: Record<number, number>
  logs: gamedef.GuildLog[]
}
