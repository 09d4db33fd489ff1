/** Skills and buffs that the code names. */
export class SpellIds {
  // Rules of the battle
  static readonly JUEDOU = 10001
  static readonly SPELL_10004 = 10004
  static readonly SPELL_10007 = 10007
  static readonly JICHENG = 10008
  static readonly ATTRIBUTECONVER = 10010
  static readonly ZSZB_ALLOCATE_CARD = 10011
  static readonly ATTACK = 900000
  static readonly JINGONG_SCENE = 900002
  static readonly FURY = 900003
  static readonly DISCARD = 1000002
  static readonly FACEUP = 1000003
  static readonly PRECOMBAT = 1000004

  // Cards

  /** The three cards of rock-paper-scissors */
  static readonly HAND_DUEL = [100000, 100001, 100002]
  static readonly LILIANG = 100003
  static readonly ZHILI = 100004
  static readonly SUDU = 100005
  static readonly CUIHUI = 100006
  static readonly LEIDIAN = 100009
  static readonly QIEQU = 100010
  static readonly ZENGYING = 100011
  static readonly ZHILIAO = 100012
  static readonly SHERIGONG = 100014
  static readonly PILIQUANZHANG = 100015
  static readonly YONGHENGZHIQIANG = 100016
  static readonly QIEQUZHIREN = 100017
  static readonly HAOTIANJING = 100023
  static readonly BUTIANSHI = 100027
  static readonly PANDUOLAMOHE = 100028
  static readonly ZHUSHENHUANGHUN = 100029
  static readonly HADISIWENZHANG = 100034
  static readonly MOJINZHIHUANG = 100035
  static readonly HUANGJINPINGGUO = 100036
  static readonly LILIANGZHUFU = 100041
  static readonly QIANYINGSHESHOU = 100044
  static readonly LINGHUNJIQU = 100048
  static readonly ZHANSHENZHUFU = 100049
  static readonly FUCHOUZHIREN = 100059
  static readonly MINGYUNZHILUN = 100063
  static readonly MOLIYONGDONG = 100069
  static readonly LEISHENZHICHUI = 100077
  static readonly JINGONG = 100078
  static readonly FANGYU = 100079
  static readonly HUNLUANJUEZE = 100092
  static readonly FENGBAOTUTENG = 100108
  static readonly POJIASHU = 100123
  static readonly SHUXINGFUNENG = 100124
  static readonly SUOYINZHOU = 100125
  static readonly XURUOSHU = 100126
  static readonly CARD_JUEDOU = 100133
  static readonly JGB = 100134
  static readonly XUANNIAO = 100159
  static readonly JINZHI = 100166
  static readonly GGFY = 100172
  static readonly SKYH = 100184
  static readonly SHANGKOU = 100185
  static readonly HENGSAO = 100198
  static readonly TIANFA = 100199
  static readonly POFUCHENZHOU = 100200
  static readonly HENGSAO_CAIQUAN = 100203
  static readonly ENZE = 100210
  static readonly HUANGJINPINGGUO_UNDEAD = 800014

  // Heroes
  static readonly KUANGNU = 200024
  static readonly TIANGANGZHANSHU = 200026
  static readonly YUANSHILILIANG = 200029
  static readonly BQYZ = 200034
  static readonly ZHANZHENGKUANGLAN = 200047
  static readonly WUSUOWEIJU = 200048
  static readonly WANBINGZHIZHU = 200059
  static readonly ZHENDIDANGSHAN = 200066
  static readonly JUERIGUICHEN = 200068
  static readonly CHUANGSHIZHIXI = 200073
  static readonly FALAOSHENPANG = 200077
  static readonly QISHIERBIAN = 200098
  static readonly STRENGTH_JUEXING = 200100
  static readonly INTELLECT_JUEXING = 200101
  static readonly SPEED_JUEXING = 200102
  static readonly STLB = 200115
  static readonly GUSHENDIYU = 300006

  // Buffs
  static readonly BUFF_ZSZF = 2
  static readonly BUFF_MWWG = 4
  static readonly BUFF_ZSLR = 18
  static readonly BUFF_LSZC = 22
  static readonly BUFF_YSLL = 25
  static readonly BUFF_SHIELDALL = 26
  static readonly BUFF_PFZY = 29
  static readonly BUFF_LHZS = 30
  static readonly BUFF_SHIELPHYCS = 36
  static readonly BUFF_HUDUN = 36
  static readonly BUFF_SILIENCE = 40
  static readonly BUFF_FBTT = 44
  static readonly BUFF_MRXY = 51
  static readonly BUFF_TU = 53
  static readonly BUFF_SWLY = 64
  static readonly BUFF_REVENGE = 67
  static readonly BUFF_LLJX = 71
  static readonly BUFF_ZUAI = 77
  static readonly BUFF_HUICHAO = 85
  static readonly BUFF_DEFENCELESS = 92
  static readonly BUFF_JINZHI = 103
  static readonly BUFF_NSWG = 108
  static readonly BUFF_STLB = 137
  static readonly BUFF_LSQM = 138
  static readonly BUFF_QSEB = 143
  static readonly BUFF_FURY = 155

  // Effects on a seat
  static readonly buff_effect_fengjin_res = 'battle/buff/fengjin'
  static readonly buff_effect_lhzs_res = 'battle/buff/lhzs'
  static readonly buff_effect_wfjg_res = 'battle/buff/wfjg'
}
