import { skillFlaws } from '#common/designedSkills/skillFlaw'

/** The codes of the error table that this server answers with. Behind each stands its text there. */
export const errors = {
  noRecord: 10054, // 没有找到这场对局的记录。
  badMove: 900000, // 对局操作无效。
  serverFault: 1000, // 服务器异常，请稍后再试。
  tooOften: 1008, // 操作过于频繁，请稍后再试。
  notOpen: 1009, // 该功能暂未开放，敬请期待。
  badRequest: 1010, // 请求有误，请稍后再试。
  closing: 1019, // 服务器即将维护，请在维护后再开始对局。
  battleOver: 1020, // 对局已经结束。

  nameKnown: 3003,
  wrongSmsCode: 3008,
  loginAgain: 3009,
  noAccount: 3013,
  wrongPassword: 3014,
  phoneTaken: 3020,
  wrongBindCode: 3022,
  unknownLoginType: 3024,
  needsBinding: 3025,
  nameTaken: 3026,
  nameTooShort: 3028,
  badName: 3030,
  badPhone: 3032,
  badIdNumber: 3103,
  notAuthenticated: 4004,
  noRealName: 4014,
  minorHasToRest: 4015,
  otherLogin: 4050,
  loggedOut: 4051,
  minorSentOut: 4052,

  notEnoughItems: 10000, // 物品数量不足。
  notEnoughGold: 10001, // 金币不足。
  notEnoughDiamonds: 10002, // 钻石不足。
  cannotUse: 10003, // 该物品无法使用。
  nameRefused: 10050, // 名称不符合要求。
  noPlayer: 10051, // 没有找到该玩家。
  nicknameTaken: 10057, // 这个名字已经有人用了，请换一个。
  nicknameTooLong: 10058, // 名字最多7个字符。
  notOwned: 10100, // 尚未拥有。
  alreadyOwned: 10101, // 已经拥有。
  badDeck: 10200, // 构筑卡组-操作错误
  deckNameTooLong: 10201, // 构筑卡组-卡组名称太长了
  badDeckName: 10202, // 构筑卡组-卡组名称不合法
  noMoreDecks: 10203, // 构筑卡组-卡组已达上限
  noDeck: 10204, // 构筑卡组-没有找指定卡组
  tooManyCards: 10205, // 构筑卡组-卡组卡牌已达上限
  cardTwice: 10206, // 构筑卡组-指定卡牌已达上限
  noHeroForDeck: 10207, // 构筑卡组-未拥有该神灵
  noCardForDeck: 10208, // 构筑卡组-没有开通构筑牌
  commonDeck: 10209, // 构筑卡组-不允许删除公共卡组
  noMoreDecksOfHero: 10210, // 构筑卡组-该神灵的卡组数量已达上限
  noDeckName: 10211, // 卡组名称为空
  commonDeckName: 10212, // 不允许修改卡组名称
  cardOfAnother: 10213, // 构筑卡组-其他神灵的专属卡不能放进这个卡组
  noDeckToShow: 10221, // 设置显示的卡组-卡组不存在
  cannotShowDeck: 10222, // 设置显示的卡组-不能设置这个卡组
  questOpen: 10350, // 任务尚未完成。
  rewardTaken: 10351, // 奖励已经领取。
  notReached: 10352, // 尚未达到领取条件。
  alreadySigned: 10400, // 今天已经签到。
  notInGuildToBuy: 10425, // 商城购买-不在公会中
  notForSale: 10450, // 该商品已下架。
  priceChanged: 10451, // 商品价格已变化，请重新购买。
  limitReached: 10452, // 已达到购买上限。
  levelTooLow: 10453, // 等级不足。
  tooYoungToPay: 10454, // 根据国家规定，未满12周岁的用户无法充值。
  paysTooMuch: 10455, // 已超出未成年人的充值限额，请理性消费。
  needsAdvancedPass: 10456, // 需要先购买进阶通行证。
  notYetForSale: 10457, // 该商品尚未上架。
  onItsWay: 10458, // 您已付款，商品稍后送达。
  badGiftCode: 10500, // 礼包码无效。
  giftCodeUsed: 10501, // 礼包码已经使用过。
  noFreeRecruit: 10650, // 免费次数已用完。
  noMail: 10700, // 邮件不存在。
  noAttachment: 10701, // 附件已经领取。
  friendsFull: 10800, // 您的好友已达上限。
  notFriend: 10801, // 对方不是您的好友。
  alreadyAsked: 10802, // 对方已经在您的列表中。
  chatTooLong: 10820, // 消息内容过长。
  chatTooOften: 10821, // 发言过快，请稍后再试。
  theirFriendsFull: 10822, // 对方的好友已达上限。
  theirRequestsFull: 10823, // 对方的好友申请已满，请稍后再试。
  blacklistFull: 10824, // 您的黑名单已满，请先移出一些玩家。
  badLadderDeck: 10924, // 天梯卡组-卡组设置错误
  noLadderHero: 10925, // 天梯卡组-错误的神灵
  noMoreLadderDecks: 10926, // 天梯卡组-卡组数量已满
  ladderHeroNotOwned: 10927, // 天梯卡组-神灵不可用
  ladderHeroTaken: 10928, // 天梯卡组-神灵已经存在
  noLadderDeck: 10929, // 天梯卡组-目标卡组不存在(编辑时)
  discountInUse: 11040, // 已有一件折扣道具在生效，用完后才能使用下一件。
  spiritBusy: 11201, // 英灵正忙，等它回来再试。
  spiritTooYoung: 11202, // 英灵等级不足。
  tooManyPoints: 12150, // 点数分配超出上限，请检查神灵属性。
  badSkill: 12151, // 技能尚未完整，请检查名称、事件、条件与动作。
  noDesigner: 12152, // 您暂未获得设计资格。
  designSubmitted: 12153, // 该设计已经提交。
  notEnoughScore: 12154, // 积分不足。
  activityOver: 12155, // 本期活动已经结束。
  ...skillFlaws,
  noGuild: 60002, // 公会不存在
  inGuild: 60003, // 已经在公会中
  notInGuild: 60004, // 没有加入公会
  guildNameRefused: 60007, // 公会名字不合法
  guildNameTaken: 60008, // 公会名字已经存在
  guildNameSame: 60009, // 公会名字和原来的一样
  noGuildRight: 60012, // 没有权限
  noFlag: 60013, // 无效的旗帜背景
  noEmblem: 60014, // 无效的徽章
  guildFull: 60016, // 公会人数已满
  applicationsFull: 60017, // 该公会的申请已满，请稍后再试。
  noApplication: 60020, // 申请不存在(不在申请列表中)
  noMember: 60024, // 目标用户不在公会中
  higherRole: 60026, // 目标比你职位高
  noMoreViceLeaders: 60027, // 职位已满
  noFreeMail: 60030, // 没有免费发送邮件次数了
  punished: 20001, // 您因拒绝比赛受到惩罚，请稍后再试。
  modeClosed: 20002, // 当前不在开启时间内。
  notEnoughDecks: 20003, // 请先配置足够的卡组。
  notEnoughHeroes: 20004, // 神灵数量不足，无法参加该模式。
  noBattleTicket: 20005, // 今日参赛次数已用完。
  teamNotReady: 20006, // 队友尚未准备。
  notTeamLeader: 20007, // 仅队长可以进行该操作。
  isPlaying: 20008, // 您正在对局或房间中。
  notInTeam: 30200, // 您不在队伍中。
  noTeam: 30201, // 队伍不存在或已满。
  guestNotReady: 30202, // 对方暂时无法参加该模式。
  noTable: 30000, // 房间不存在。
  atTable: 30002, // 您已经在房间中。
  notHost: 30003, // 只有房主可以进行该操作。
  wrongTablePassword: 30020, // 房间密码不对
  notReady: 30021, // 还有玩家没有准备。
  noSpectators: 30022, // 该房间不允许观战。
  tableStarted: 40056, // 操作失败，当前位置已开始或者解散中。
  tableFull: 40057, // 操作失败，当前没有空闲座位.
} as const
