/** Skills and buffs that the code names. Beside each stands what players call it. */
export class SpellIds {
  // Rules of the battle
  static readonly JUEDOU = 10001 // 决斗
  static readonly SPELL_10004 = 10004 // 手牌上限
  static readonly SPELL_10007 = 10007 // 明置神灵
  static readonly JICHENG = 10008 // 身份继承
  static readonly ATTRIBUTECONVER = 10010 // 属性转化
  static readonly ZSZB_ALLOCATE_CARD = 10011 // 领袖阵亡奖励
  static readonly ATTACK = 900000 // 攻击
  static readonly JINGONG_SCENE = 900002 // 进攻
  static readonly FURY = 900003 // 激战
  static readonly DISCARD = 1000002 // 弃牌
  static readonly FACEUP = 1000003 // 明置
  static readonly PRECOMBAT = 1000004 // 战备

  // Cards

  /** The three cards of rock-paper-scissors */
  static readonly HAND_DUEL = [100000, 100001, 100002]
  static readonly LILIANG = 100003 // 力量
  static readonly ZHILI = 100004 // 智力
  static readonly SUDU = 100005 // 速度
  static readonly CUIHUI = 100006 // 摧毁
  static readonly LEIDIAN = 100009 // 雷电
  static readonly QIEQU = 100010 // 窃取
  static readonly ZENGYING = 100011 // 增盈
  static readonly ZHILIAO = 100012 // 治疗
  static readonly SHERIGONG = 100014 // 射日弓
  static readonly PILIQUANZHANG = 100015 // 霹雳权杖
  static readonly YONGHENGZHIQIANG = 100016 // 永恒之枪
  static readonly QIEQUZHIREN = 100017 // 窃取之刃
  static readonly HAOTIANJING = 100023 // 昊天镜
  static readonly BUTIANSHI = 100027 // 补天石
  static readonly PANDUOLAMOHE = 100028 // 潘多拉魔盒
  static readonly ZHUSHENHUANGHUN = 100029 // 末日画卷
  static readonly HADISIWENZHANG = 100034 // 哈迪斯纹章
  static readonly MOJINZHIHUANG = 100035 // 魔金指环
  static readonly HUANGJINPINGGUO = 100036 // 黄金苹果
  static readonly LILIANGZHUFU = 100041 // 力量祝福
  static readonly QIANYINGSHESHOU = 100044 // 潜影蛇手
  static readonly LINGHUNJIQU = 100048 // 灵魂汲取
  static readonly ZHANSHENZHUFU = 100049 // 战神祝福
  static readonly FUCHOUZHIREN = 100059 // 复仇之刃
  static readonly MINGYUNZHILUN = 100063 // 命运之轮
  static readonly MOLIYONGDONG = 100069 // 魔力涌动
  static readonly LEISHENZHICHUI = 100077 // 雷神之锤
  static readonly JINGONG = 100078 // 进攻
  static readonly FANGYU = 100079 // 防守
  static readonly HUNLUANJUEZE = 100092 // 混乱抉择
  static readonly FENGBAOTUTENG = 100108 // 风暴图腾
  static readonly POJIASHU = 100123 // 破甲术
  static readonly SHUXINGFUNENG = 100124 // 属性赋能
  static readonly SUOYINZHOU = 100125 // 索引咒
  static readonly XURUOSHU = 100126 // 虚弱术
  static readonly CARD_JUEDOU = 100133 // 决斗
  static readonly JGB = 100134 // 如意金箍棒
  static readonly XUANNIAO = 100159 // 玄鸟
  static readonly JINZHI = 100166 // 禁止
  static readonly GGFY = 100172 // 巩固防御
  static readonly SKYH = 100184 // 伤口愈合
  static readonly SHANGKOU = 100185 // 伤口
  static readonly HENGSAO = 100198 // 横扫
  static readonly TIANFA = 100199 // 天罚
  static readonly POFUCHENZHOU = 100200 // 破釜沉舟
  static readonly HENGSAO_CAIQUAN = 100203 // 横扫
  static readonly ENZE = 100210 // 恩泽
  static readonly HUANGJINPINGGUO_UNDEAD = 800014 // 黄金苹果

  // Heroes
  static readonly KUANGNU = 200024 // 狂怒
  static readonly TIANGANGZHANSHU = 200026 // 天罡战术
  static readonly YUANSHILILIANG = 200029 // 原始力量
  static readonly BQYZ = 200034 // 不屈意志
  static readonly ZHANZHENGKUANGLAN = 200047 // 战争狂澜
  static readonly WUSUOWEIJU = 200048 // 无所畏惧
  static readonly WANBINGZHIZHU = 200059 // 万兵之主
  static readonly ZHENDIDANGSHAN = 200066 // 震地荡山
  static readonly JUERIGUICHEN = 200068 // 绝日归尘
  static readonly CHUANGSHIZHIXI = 200073 // 创世之息
  static readonly FALAOSHENPANG = 200077 // 法老审判
  static readonly QISHIERBIAN = 200098 // 七十二变
  static readonly STRENGTH_JUEXING = 200100 // 力量觉醒
  static readonly INTELLECT_JUEXING = 200101 // 智力觉醒
  static readonly SPEED_JUEXING = 200102 // 速度觉醒
  static readonly STLB = 200115 // 三头六臂
  static readonly GUSHENDIYU = 300006 // 古神低语

  // Buffs
  static readonly BUFF_ZSZF = 2 // 战神祝福
  static readonly BUFF_MWWG = 4 // 迷雾王冠
  static readonly BUFF_ZSLR = 18 // 智者凛然
  static readonly BUFF_LSZC = 22 // 雷锤护持
  static readonly BUFF_YSLL = 25 // 原始力量
  static readonly BUFF_SHIELDALL = 26 // 护盾
  static readonly BUFF_PFZY = 29 // 断线
  static readonly BUFF_LHZS = 30 // 冰冷之触
  static readonly BUFF_SHIELPHYCS = 36 // 物理护盾
  static readonly BUFF_HUDUN = 36 // 物理护盾
  static readonly BUFF_SILIENCE = 40 // 沉默
  static readonly BUFF_FBTT = 44 // 风暴之力
  static readonly BUFF_MRXY = 51 // 愤怒
  static readonly BUFF_TU = 53 // 大地印记
  static readonly BUFF_SWLY = 64 // 渡鸦斗篷
  static readonly BUFF_REVENGE = 67 // 复仇
  static readonly BUFF_LLJX = 71 // 力量觉醒
  static readonly BUFF_ZUAI = 77 // 沙尘遮目
  static readonly BUFF_HUICHAO = 85 // 隐形之盔
  static readonly BUFF_DEFENCELESS = 92 // 破釜沉舟
  static readonly BUFF_JINZHI = 103 // 封禁
  static readonly BUFF_NSWG = 108 // 猫头鹰之眼
  static readonly BUFF_STLB = 137 // 三头六臂
  static readonly BUFF_LSQM = 138 // 石化
  static readonly BUFF_QSEB = 143 // 七十二变
  static readonly BUFF_FURY = 155 // 激战

  // Effects on a seat
  static readonly buff_effect_fengjin_res = 'battle/buff/fengjin'
  static readonly buff_effect_lhzs_res = 'battle/buff/lhzs'
  static readonly buff_effect_wfjg_res = 'battle/buff/wfjg'
}
