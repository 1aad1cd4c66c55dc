// The names of sounds that several features play, or that are not called what one would think.
#pragma once

namespace config::SfxNameConst {

// Windows and rewards.
constexpr const char* panel_in = "sxf_ui_common_open";
// Spelled "sxf", as for panel_in, while most names here start with "sfx". The spelling is part of
// the sound's name, so it can't be tidied here alone.
constexpr const char* panel_out = "sxf_ui_common_close";
// The names in the next group point to this one, so a new sound here changes all of those clicks
// too.
constexpr const char* button_s = "sfx_ui_common_clickbutton";
constexpr const char* add_coins = "sfx_ui_common_coins";
constexpr const char* coin_fly = "sfx_ui_common_fly";
// Not to be confused with open_box below, which is a mere button click.
constexpr const char* box_open = "box_open";
constexpr const char* general_reward = "general_reward";
constexpr const char* settle_strip_growth = "settle_strip_growth";
// Unlocking a map plays the sound of added coins, whatever the constant's name suggests.
constexpr const char* sfx_newmap_unlock = "sfx_coin_add";

// These click as a button does.
constexpr const char* buy = button_s;
// To give one of these a sound of its own, replace its alias by a string; the others keep the
// click.
constexpr const char* useitem = button_s;
constexpr const char* cancelitem = button_s;
constexpr const char* btnUnlock = button_s;
constexpr const char* btnLock = button_s;
constexpr const char* energyCost = button_s;
constexpr const char* target = button_s;
constexpr const char* spin_show = button_s;
constexpr const char* spin_play = button_s;
constexpr const char* spin_ka = button_s;
constexpr const char* spin_end = button_s;
// The click on the box; the sound of the box itself is box_open.
constexpr const char* open_box = button_s;

// In the restaurant.
constexpr const char* tap_food = "sfx_tap_food";
// The capital D belongs to the sound's name.
constexpr const char* get_dish = "sfx_ui_common_Dish";
constexpr const char* trash = "sfx_trash";
constexpr const char* fry_burnt = "sfx_fry_burnt";
constexpr const char* order_show = "sfx_order_show";
constexpr const char* order_get = "sfx_order_get";
// A different sound from add_coins, which belongs to the windows and rewards.
constexpr const char* get_coin = "sfx_get_coin";
constexpr const char* get_like = "sfx_get_like";
// Here the constant is spelled "sxf" and the sound "sfx", the reverse of panel_in.
constexpr const char* sxf_ui_cooking_effect_to_progress_bar = "sfx_ui_common_progressBar";

// In the town.
constexpr const char* BGM_home = "BGM_guanqiawai";
constexpr const char* bgm_world1 = "bgm_world1";
// The part before the slash belongs to the name, as it does for bgm_easter.
constexpr const char* sfx_enter_game = "bgm_common/sfx_enter_game";
// A sound of its own, not the common click of button_s.
constexpr const char* story_continue = "button_main";
constexpr const char* map_change = "map_change";
constexpr const char* sfx_shutter = "sfx_shutter";
constexpr const char* sfx_tap_bubble = "sfx_tap_bubble";
constexpr const char* sfx_sparkles = "sfx_sparkles";
// This and the next two keep their capital R in both the constant and the sound.
constexpr const char* Room_item_tap = "Room_item_tap";
constexpr const char* Room_item_select = "Room_item_select";
constexpr const char* Room_item_confirm = "Room_item_confirm";
constexpr const char* sfx_kitty_eat = "sfx_kitty_eat";
constexpr const char* sfx_kitty_food_refill = "sfx_kitty_food_refill";
constexpr const char* sfx_kitty_happy = "sfx_kitty_happy";
constexpr const char* sfx_kitty_standard = "sfx_kitty_standard";

// Live events.
constexpr const char* bgm_easter = "bgm_activity/bgm_easter_activity";
// This and spin_idle have sounds of their own, while spin_show, spin_play, spin_ka and spin_end
// above only click.
constexpr const char* spin_go = "sfx_Spin_Go";
constexpr const char* spin_idle = "sfx_Spin_Idle";
constexpr const char* sfx_ui_gacha_start = "sfx_ui_gacha_start";
// The sound's name ends in "_1", which the constant leaves out.
constexpr const char* sfx_ui_merge_tone = "sfx_ui_merge_tone_1";

}  // namespace config::SfxNameConst
