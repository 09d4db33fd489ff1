/** Distribution channel of the running build, as the host reports it. */
export enum ChannelType {
  official = 1,
  steam = 2,
  taptap = 3,
  m4399 = 4,
  haoyou = 5,
  xiaomi = 6,
  yingyongbao = 7,
  oppo = 8,
  huawei = 9,
  huaweihongmeng = 10,
  vivo = 11,
  rongyao = 12,
  jiuyou = 13,
  bilibili = 14,
  ios = 15,
  wegame = 16,
  mumu = 17,
  leidian = 18,
  huya = 19,
}

/** Bit numbers inside the official-login mark of the host. */
export enum OfficialLoginMark {
  acc = 1,
  tap = 2,
}

/** Payment channels that the client handles itself. */
export enum ClientPayChannel {
  None = 0,
  Alipay = 1,
  Wechatpay = 2,
  M4399 = 3,
}
