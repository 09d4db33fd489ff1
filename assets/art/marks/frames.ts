// The names under which screens ask for plates, buttons and bars of the kit.
import { sameAs } from '#assets/art/kit/nineSlice'

/**
 * Each key is the name of a kit picture without its kit/ in front, and its list holds the full
 * paths that should show that picture. To give a screen another look, move its path to another
 * key. Some aliases are set where they are used instead: the quality frames in battle.ts and the
 * panel of the guide in boards.ts.
 */
const names: Record<string, string[]> = {
  button_primary: ['button/primary', 'base/baseui/btn_02', 'base/baseui/btn_05', 'battle/selectbest2v2/btn_qd'],
  button_second: ['button/secondary', 'base/baseui/btn_01', 'base/baseui/btn_03', 'base/baseui/btn_07'],
  button_danger: ['button/danger', 'base/baseui/btn_04', 'battle/selectbest2v2/btn_jy'],
  button_special: ['button/special', 'battle/operate/btn_recast'],
  button_off: ['button/disabled'],
  tab_on: ['battle/selectwin/bg_diban_xuanzhong'],
  tab_selected: ['base/baseui/tab_selected', 'base/rank/bg_xz_db', 'popup/buildwin/deck_tab_selected'],
  tab_off: [
    'base/baseui/tab_bg',
    'base/rank/bg_fl_db',
    'popup/buildwin/deck_tab_normal',
    'battle/selectwin/bg_diban_weixuanzhong',
  ],
  row: [
    'base/baseui/btn_gonggao01',
    'base/rank/bg_db_04',
    'popup/activity/sevenDay/bg_db_l',
    'popup/arena/bg_jiangli_01',
    'popup/bg_battledetail',
    'battle/ui/bg_db_02',
  ],
  heading: ['base/baseui/di_blue'],
  row_selected: ['popup/arena/bg_jiangli_02', 'popup/bg_battledetail_own', 'battle/ui/bg_db_01'],
  row_gold: ['base/baseui/btn_gonggao02'],
  row_ready: ['popup/activity/sevenDay/bg_db_j', 'popup/recruit/bg_db_h', 'popup/recruit/bg_db_l'],
  well: ['base/baseui/bg_paihang_diban', 'popup/buildwin/deck_card_bg'],
  tip: ['battle/battlingInfo/bg_db_01', 'battle/battlingInfo/bg_db_02'],
  chip: ['battle/operate/icon_usecount_bg'],
  dot: ['base/baseui/icon_warning', 'battle/hero/icon_warning'],
  check: ['login/loginUI/btn_duigou_02'],
  check_mark: ['login/loginUI/btn_duigou_01', 'adventure/herospirit/bg_duigou'],
  bar: ['popup/newBie/bg_jdt2_b'],
  bar_gold: [
    'popup/newBie/bg_jdt2_a',
    'popup/illustratedbook/mainwin/bg_jingdutiao_03',
    'battle/operate/timebar_yellow',
  ],
  bar_blue: ['popup/illustratedbook/mainwin/bg_jingdutiao_02', 'battle/operate/timebar_blue'],
  bar_low: ['battle/operate/timebar_red'],
}
// Turns each row into one call, so row_gold makes base/baseui/btn_gonggao02 show kit/row_gold. No
// size is passed here, so a path that needs its own size cannot go in the table.
for (const [name, paths] of Object.entries(names)) sameAs(`kit/${name}`, paths)
// The small button takes the same look as the others under button_second but asks for 110 by 42,
// which is why it stands apart from the loop.
sameAs('kit/button_second', ['base/baseui/btn_anniu_xiao'], 110, 42)
