/*
 * Reads and writes small texts, numbers and lists of numbers under string keys, with every access
 * going through one replaceable storage that swallows errors. The login token takes a path of its
 * own: SecretValue holds it in memory and stores it sealed. The account and login type that belong
 * to the token are also held in memory, so a login on another tab, which shares the storage, does
 * not change who this tab believes it is. The typed readers and writers all end in the two text
 * methods, so these rules hold for them as well. Call open before relying on a stored token,
 * because a sealed one reads as empty until then.
 */
import { session } from '#common/session'
import { deviceSealer, type Sealer } from './Sealer'
import { SecretValue } from './SecretValue'
import { deviceStorage, type KeyValueStorage, LenientStorage } from './storage'

/** The start does not wait longer for the token, which is there as soon as it can be read. */
const tokenTimeoutMs = 3000

/** The device's storage. Players of one device share it; only keys written "per player" tell them apart. */
export class LocalDataMgr {
  // Keys of the device.
  static readonly NEW_ITEM = 'new_item'
  static readonly NEW_SPIRIT = 'NEW_SPIRIT'
  static readonly NEW_AVATAR = 'NEW_AVATAR'
  static readonly NEW_LOGIN = 'NEW_LOGIN'
  static readonly GameToken = 'GameToken'
  static readonly Account = 'Account'
  static readonly LoginType = 'LoginType'
  static readonly GuidePrompt_2v2 = 'GuidePrompt_2v2'
  static readonly GuidePrompt_BATTLEBOSS = 'GuidePrompt_BATTLEBOSS'
  static readonly GuidePrompt_2v2_enemy = 'GuidePrompt_2v2_enemy'
  static readonly GuidePrompt_2v2_friend = 'GuidePrompt_2v2_friend'
  static readonly GuidePrompt_BATTLEBOSS_boss = 'GuidePrompt_BATTLEBOSS_boss'
  static readonly GuidePrompt_BATTLEBOSS_faceDown_self = 'GuidePrompt_BATTLEBOSS_faceDown_self'
  static readonly GuidePrompt_BATTLEBOSS_enemy = 'GuidePrompt_BATTLEBOSS_enemy'
  static readonly GuidePrompt_BATTLEBOSS_friend = 'GuidePrompt_BATTLEBOSS_friend'
  static readonly GuidePrompt_BATTLEBOSS_faceDown_other = 'GuidePrompt_BATTLEBOSS_faceDown_other'
  static readonly GuidePrompt_Buff = 'GuidePrompt_Buff'
  static readonly GuidePrompt_SelectHero_1v1 = 'GuidePrompt_SelectHero_1v1'
  static readonly ATTRISPELL_GUIDE = 'ATTRISPELL_GUIDE'
  /**
   * The text, not the name of the constant, is what devices hold. Changing it would leave the
   * values already stored out of reach.
   */
  static readonly VERSION = 'versioncode'
  static readonly WSQZ_Story = 'WSQZ_Story'
  static readonly WSQZ_NEWDESK_TIPS = 'WSQZ_NEWDESK_TIPS'
  static readonly announce = 'Announce_Item'
  static readonly disableHeroAnimate = 'disableHeroAnimate'
  static readonly disableAutoSkipJInzhi = 'disableAutoSkipJInzhi'
  static readonly TimingGuide = 'TimingGuide'
  static readonly openSpellView = 'openSpellView'
  static readonly openMainAttriView = 'openMainAttriView'
  static readonly isLockSeat = 'isLockSeat'
  static readonly isSpectate = 'isSpectate'
  static readonly argeePrivacy = 'argeePrivacy'
  static readonly guide_firstgame = 'guide_firstgame'
  static readonly guide_edit_deck = 'guide_edit_deck'

  // Keys of a player: read and write them "per player".
  static readonly NEW_HERO = 'NEW_HERO'
  static readonly NEW_SKIN = 'NEW_SKIN'
  static readonly NEW_BUILDCARD = 'NEW_BUILDCARD'
  static readonly Wegame = 'wegame'
  static readonly competitionPromptDay = 'competitionPromptDay'
  static readonly enableOperatePrompt = 'enableOperatePrompt'
  static readonly battleScene = 'battleScene'
  static readonly battleGoesOn = 'battleGoesOn'
  static readonly unseenPayment = 'unseenPayment'
  static readonly guide_xslc = 'guide_xslc'
  static readonly guide_gotoFirstGame = 'guide_gotoFirstGame'
  static readonly guide_2v2 = 'guide_2v2'
  static readonly guide_recruit = 'guide_recruit'
  static readonly guide_ladder_deck = 'guide_ladder_deck'
  static readonly guide_challenge = 'guide_challenge'
  static readonly mrfl_shown = 'mrfl_shown'
  static readonly dots_due = 'dots_due'
  static readonly dots_old = 'dots_old'

  // Keys to which the caller adds the player, and the mode.
  static readonly Tigger_Gift = 'Tigger_Gift'
  static readonly firstShowHelp = 'firstShowHelp'

  /**
   * Works even before open is called, which then puts another wrapper in its place.
   */
  private static storage: KeyValueStorage = new LenientStorage(deviceStorage())
  /**
   * Asks for the storage at each use, so the token follows when open replaces it. GameToken is
   * read right here and has to be declared above.
   */
  private static readonly token = new SecretValue(LocalDataMgr.GameToken, () => LocalDataMgr.storage)
  /** Whose token it is: on another tab somebody else may have logged in since. */
  private static readonly owner = new Map<string, string>()

  /** Once at start, before the first login. Other hosts and tests bring their own storage and sealer. */
  static async open(
    storage: KeyValueStorage = deviceStorage(),
    sealer: Promise<Sealer | null> = deviceSealer(),
  ): Promise<void> {
    // Has to come before the token is opened, which reads from this storage.
    LocalDataMgr.storage = new LenientStorage(storage)
    // Names left from an earlier opening would win over those in the new storage.
    LocalDataMgr.owner.clear()
    // Whichever ends first lets the start go on. The opening is not cancelled: with a sealer that
    // needs ten seconds, the start goes on after three and the token appears at ten.
    await Promise.race([LocalDataMgr.openToken(sealer), new Promise(late => setTimeout(late, tokenTimeoutMs))])
  }

  private static async openToken(sealer: Promise<Sealer | null>): Promise<void> {
    await LocalDataMgr.token.open(sealer)
    // Without a token there is no login to protect, so account and login type are still read from
    // the storage.
    if (!LocalDataMgr.token.get()) return
    // Notes who belongs to the token just read. A name set while the sealer was awaited is already
    // in the map, and the getter prefers it, so it stays.
    for (const key of ownerKeys) LocalDataMgr.owner.set(key, LocalDataMgr.getStrogeValueByKey(key))
  }

  /**
   * The id is asked for at each call and added without a separator: NEW_HERO of player 1234567
   * becomes NEW_HERO1234567. A value written before the login therefore lies under another key
   * than one written after it.
   */
  static getKey(key: string, perPlayer = false): string {
    return perPlayer ? key + session.userId() : key
  }

  static setStrogeValueByKey(key: string, value: string | number, perPlayer = false): void {
    // Returns early so that the plain token never reaches the storage by the line below;
    // `perPlayer` has no effect on it.
    if (key === LocalDataMgr.GameToken) {
      LocalDataMgr.token.set(String(value))
      return
    }
    if (ownerKeys.includes(key)) LocalDataMgr.owner.set(key, String(value))
    LocalDataMgr.storage.setItem(LocalDataMgr.getKey(key, perPlayer), String(value))
  }

  static getStrogeValueByKey(key: string, perPlayer = false): string {
    if (key === LocalDataMgr.GameToken) return LocalDataMgr.token.get()
    // An empty text in the map is an answer too. With || instead of ?? it would fall through to
    // what another tab has stored.
    return LocalDataMgr.owner.get(key) ?? LocalDataMgr.storage.getItem(LocalDataMgr.getKey(key, perPlayer)) ?? ''
  }

  /** 0 when absent; a text that is no number gives NaN, which counts as not set. */
  static getStorageValue(key: string, perPlayer = false): number {
    // An absent key and a stored '0' cannot be told apart here.
    return Number(LocalDataMgr.getStrogeValueByKey(key, perPlayer))
  }

  /** Always the plain key, never that of a player. */
  static removeStrogeValueByKey(key: string): void {
    if (key !== LocalDataMgr.GameToken) {
      // Without this the getter would go on answering from memory.
      LocalDataMgr.owner.delete(key)
      LocalDataMgr.storage.removeItem(key)
    } else if (LocalDataMgr.isOwnTokenStored) LocalDataMgr.token.set('')
    else LocalDataMgr.token.forget()
  }

  private static get isOwnTokenStored(): boolean {
    const { Account, owner, storage } = LocalDataMgr
    // With no account noted, the stored token counts as this tab's. Removing the account first
    // therefore makes a later removal of the token erase whatever is stored; remove the token
    // first. With 'sister' noted and 'brother' stored the answer is false.
    return !owner.has(Account) || owner.get(Account) === storage.getItem(Account)
  }

  static deleteByKey(key: string): void {
    LocalDataMgr.removeStrogeValueByKey(key)
  }

  static readArrayValue(key: string, perPlayer = false): number[] {
    const text = LocalDataMgr.getStrogeValueByKey(key, perPlayer)
    // Splitting an empty text gives one empty part, which would be read as [0]; hence the check.
    return text ? text.split(',').map(Number) : []
  }

  /**
   * Null and an empty list are both stored as an empty text, so the key stays and reads back as
   * [].
   */
  static writeArrayValue(key: string, list: readonly number[] | null | undefined, perPlayer = false): void {
    LocalDataMgr.setStrogeValueByKey(key, list?.join(',') ?? '', perPlayer)
  }

  /**
   * Shares its keys with readArrayValue; the two are interchangeable.
   */
  static readArrayValueSystem(key: string, perPlayer = false): number[] {
    return LocalDataMgr.readArrayValue(key, perPlayer)
  }

  static writeArrayValueSystem(key: string, list: readonly number[] | null | undefined, perPlayer = false): void {
    LocalDataMgr.writeArrayValue(key, list, perPlayer)
  }

  /**
   * Empties the storage for all players of the device. The token is set to '' first, so that a
   * sealing still under way finds its value gone and does not write it back afterwards.
   */
  static clear(): void {
    LocalDataMgr.token.set('')
    LocalDataMgr.owner.clear()
    LocalDataMgr.storage.clear()
  }
}

/** They go with the token. */
const ownerKeys: readonly string[] = [LocalDataMgr.Account, LocalDataMgr.LoginType]
