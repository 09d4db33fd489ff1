/** Look of a shared button. */
export interface ButtonStyle {
  normal: string
  /**
   * Optional; the styles built below leave it out and set grayScale instead.
   */
  disabled?: string
  grayScale: boolean
  enableLabel: boolean
  labelColor: number
  fontSize: number
  isBold?: boolean
  isUnderline?: boolean
  labelOffsetX?: number
  labelOffsetY: number
}

/**
 * Fills in what the shared buttons have in common, so a style names only its picture and, if it is
 * not white, its label colour. The optional fields stay unset.
 */
const button = (normal: string, labelColor = 0xffffff): ButtonStyle => ({
  normal,
  grayScale: true,
  enableLabel: true,
  labelColor,
  fontSize: 24,
  labelOffsetY: 0,
})

/**
 * Prefixes whose members hold numbers. They are joined with a number to form a member's name, so
 * the spelling here must match the members exactly, including "sheild".
 */
type Colour = 'color_gender_' | 'color_itemquality_' | 'color_sheild_'
type ColourText =
  | 'hex_text_gender_'
  | 'hex_user_statu_'
  | 'hex_channel_'
  | 'colorstr_itemquality_'
  | 'colorstr_heroquality_'
  | 'color_buildcard'
  | 'color_hero'
  | 'color_spirit_'
  | 'color_pve_land'

/**
 * Named colours and button styles. Texts with "#" stand alone in a colour tag; those without follow a "#" that the
 * template brings.
 */
export class GameStyles {
  // By the player's gender.
  static readonly color_gender_0 = 0xffffff
  /**
   * The same colours follow as texts, so a change here needs its twin below.
   */
  static readonly color_gender_1 = 0x49a7ff
  static readonly color_gender_2 = 0xff53ac
  static readonly hex_text_gender_0 = '#FFFFFF'
  static readonly hex_text_gender_1 = '#49a7ff'
  static readonly hex_text_gender_2 = '#ff53ac'

  // By the player's game status.
  static readonly hex_user_statu_0 = '#c9c9c9'
  static readonly hex_user_statu_1 = '#52e68d'
  static readonly hex_user_statu_2 = '#ffd06c'
  /**
   * Statuses 3, 4 and 5 share one colour but keep separate entries, because the lookup needs a
   * member for each number.
   */
  static readonly hex_user_statu_3 = '#ff5a75'
  static readonly hex_user_statu_4 = '#ff5a75'
  static readonly hex_user_statu_5 = '#ff5a75'

  // By chat channel.
  static readonly hex_channel_0 = '#ff9aed'
  static readonly hex_channel_1 = '#97fef8'
  static readonly hex_channel_2 = '#64ff9b'
  static readonly hex_channel_3 = '#fff4ce'
  static readonly hex_channel_4 = '#79c5ff'
  static readonly hex_channel_5 = '#FFCB5B'
  static readonly hex_channel_6 = '#ffde84'

  // By item quality.
  static readonly color_itemquality_1 = 0xc6d3ee
  /**
   * Qualities count from 1, so a lookup with 0 finds nothing.
   */
  static readonly color_itemquality_2 = 0x31c7ff
  static readonly color_itemquality_3 = 0xed7efe
  static readonly color_itemquality_4 = 0xffce57
  /**
   * Equal to the numbers above, written without "#" for templates that bring it.
   */
  static readonly colorstr_itemquality_1 = 'c6d3ee'
  static readonly colorstr_itemquality_2 = '31c7ff'
  static readonly colorstr_itemquality_3 = 'ed7efe'
  static readonly colorstr_itemquality_4 = 'ffce57'

  // By build card quality.
  static readonly color_buildcard1 = '62e534'
  /**
   * No underscore stands before the number here, and the prefix in ColourText has none either.
   */
  static readonly color_buildcard2 = '1aabff'
  static readonly color_buildcard3 = 'ff38f6'
  static readonly color_buildcard4 = 'ffc11e'

  // By hero rarity.
  static readonly color_hero0 = 'ffffff'
  /**
   * Rarities 0 and 1 are both plain white; the first colour of its own belongs to 2.
   */
  static readonly color_hero1 = 'ffffff'
  static readonly color_hero2 = '1efff2'

  // By hero spirit rarity.
  static readonly color_spirit_0 = 'e9f2fd'
  static readonly color_spirit_1 = '64eb8e'
  static readonly color_spirit_2 = '6cc8ff'
  static readonly color_spirit_3 = 'ca78fe'
  static readonly color_spirit_4 = 'ffdd8a'

  // By adventure land.
  static readonly color_pve_land1 = 'ff597c'
  static readonly color_pve_land2 = '59abff'
  static readonly color_pve_land3 = '46d6a5'
  static readonly color_pve_land4 = 'ffdd74'

  // By shield buff.
  static readonly color_sheild_26 = 0x8e6a4b
  /**
   * The number is part of the name, not a running count: for shields only 26 and 36 have a colour,
   * and others give undefined.
   */
  static readonly color_sheild_36 = 0x4463b2

  // Colours of single views.
  static readonly color_black = 0x000000
  /**
   * Not pure white but a light blue; color_white_pure is the full 0xffffff.
   */
  static readonly color_white = 0xdaf4ff
  static readonly color_title = 0xece7d7
  static readonly color_title_stroke = 0x1e1e1e
  static readonly color_yellow = 0xffd88c
  static readonly color_green = 0x71ffb4
  static readonly color_brown = 0xe3dbbd
  static readonly color_white_pure = 0xffffff
  static readonly color_mask = 0x636363
  static readonly color_blue = 0xb1d9ff
  static readonly color_blue2 = 0x506378
  static readonly color_blue3 = 0x83b3ff
  static readonly color_blue4 = 0xbcd1ee
  static readonly color_red = 0xff0000
  static readonly color_label_normal = 0x8694b6
  static readonly color_Combo_disable = 0xeea1c0
  static readonly color_Combo = 0x91afe1
  static readonly text_red = 0xff6b6b
  static readonly text_green = 0x47ff7f
  static readonly disableColor = 0x646464
  static readonly color_spiritspell_active = 0xffe9c0
  static readonly text_gray = 0xebebeb
  /**
   * Shares its prefix with the numbered item qualities but ends in a word, so colour() does not
   * reach it with a number.
   */
  static readonly color_itemquality_card = 0x52d08e
  static readonly color_itemquality_hero = 0xffffff
  static readonly dailyScoreQuestLabelColor = 0x828ea4
  static readonly color_tab_kaifu_normal = 0xbcd4fd
  static readonly color_tab_kaifu_lock = 0xababab
  static readonly color_tab_kaifu_select = 0xffffff
  static readonly color_green2 = 0x00ff78
  static readonly color_normal = 0xe9f2fd

  // Colours of marked-up texts.
  static readonly hex_text_red = '#FF6B6B'
  static readonly hex_text_gray4 = '#838D97'
  static readonly hex_text_green = '#47ff7f'
  static readonly hex_text_yell = '#FFD884'
  static readonly hex_text_gray = '#506378'
  static readonly hex_text_nicknameself = '#FFCB5B'
  static readonly hex_text_white = '#ffffff'
  /**
   * This family carries its own "#", unlike colorstr_itemquality_, so the two cannot be swapped in
   * a template.
   */
  static readonly colorstr_heroquality_1 = '#52d08e'
  static readonly hex_text_yellow = '#FEE4BE'
  static readonly colorstr_heroquality_2 = '#31c7ff'
  static readonly hex_text_gray2 = '#cccccc'
  static readonly colorstr_heroquality_3 = '#ed7efe'
  static readonly hex_text_brown = '#E3DBBD'
  static readonly colorstr_heroquality_4 = '#ffce57'
  static readonly hex_text_blue_l = '#A2AFC8'
  static readonly colorstr_heroquality_5 = '#ffffff'
  static readonly hex_text_gray3 = '#9BAFCB'
  /**
   * Despite its prefix it has no "#", so the template has to supply one.
   */
  static readonly hex_color_spell_normal = 'e9f2fd'

  /**
   * Each style is one object that all its users share; changing a field at run time would change
   * it for all of them.
   */
  static readonly btn_blue1 = button('base/baseui/btn_01')
  static readonly btn_yellow1 = button('base/baseui/btn_02')
  /**
   * Static fields are set from top to bottom, so color_brown has to stay above this line, or the
   * label colour would still be undefined here and fall back to white.
   */
  static readonly btn_yellow5 = button('base/baseui/btn_05', GameStyles.color_brown)
  static readonly btn_blue2 = button('base/baseui/btn_07')

  /** The colour of a numbered family; nothing for a number outside it, and the view keeps its own colour. */
  static colour(family: Colour, n: number): number | undefined {
    // For example, 'color_gender_' and 2 read color_gender_2, which is 0xff53ac. The cast is
    // needed because the name is put together at run time; for the same reason the compiler does
    // not notice when a member is renamed, and a search for its full name does not find this use.
    return (GameStyles as unknown as Record<string, number | undefined>)[family + n]
  }

  /** The same for the colours of marked-up texts. */
  static colourText(family: ColourText, n: number): string {
    // 'color_pve_land' and 2, for example, give '59abff'. A number without a member gives an empty
    // text, so the word "undefined" never gets into the markup.
    return (GameStyles as unknown as Record<string, string | undefined>)[family + n] ?? ''
  }
}
