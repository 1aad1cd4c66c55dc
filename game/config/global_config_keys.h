// The keys of the settings in global_config_number.json and global_config_string.json, where each is explained.
#pragma once

namespace config {

namespace GlobalNumberConfigKey {
// These keys are for GetGlobalNumberConfig and GetGlobalFloatConfig. The string has to match the
// key of a row letter for letter. A key without a row gives 0 and no error, so a slip on either
// side shows only as a setting of zero.
constexpr const char* new_user_coin = "new_user_coin";
constexpr const char* new_user_crystal = "new_user_crystal";
constexpr const char* new_user_diamond = "new_user_diamond";
constexpr const char* show_map_tab_min_count = "show_map_tab_min_count";
// Written with capitals, unlike its neighbours; the string has to stay as it is in the table.
constexpr const char* RateUsUnlockLevel = "RateUsUnlockLevel";
constexpr const char* beginnerbundle_unlocklevel = "beginnerbundle_unlocklevel";
// The manager hands the number on without a unit; the table says how to read it.
constexpr const char* beginnerbundle_duration = "beginnerbundle_duration";
constexpr const char* beginnerbundle_popup_times = "beginnerbundle_popup_times";
constexpr const char* beginnerbundle_popup_interval = "beginnerbundle_popup_interval";
constexpr const char* specialshop_unlocklevel = "specialshop_unlocklevel";
// Read a setting that may have a fraction with GetGlobalFloatConfig. GetGlobalNumberConfig cuts
// toward zero, so 0.3 would come back as 0.
constexpr const char* specialshop_probability = "specialshop_probability";
constexpr const char* specialshop_duration = "specialshop_duration";
constexpr const char* specialshop_interval = "specialshop_interval";
constexpr const char* beginnerhelp_unlocklevel = "beginnerhelp_unlocklevel";
constexpr const char* beginnerhelp_duration = "beginnerhelp_duration";
constexpr const char* difficulty_adjust_unlocklevel = "difficulty_adjust_unlocklevel";
constexpr const char* lose_upgradetips_close = "lose_upgradetips_close";
constexpr const char* deco_camera_focus_default = "deco_camera_focus_default";
// A row of its own: the manager does not fall back to the key above if this one is missing.
constexpr const char* deco_camera_focus_default_pad = "deco_camera_focus_default_pad";
constexpr const char* story_summary_unlocklevel = "story_summary_unlocklevel";
constexpr const char* fb_like_unlock_level = "fb_like_unlock_level";
constexpr const char* special_deco_unlock_level = "special_deco_unlock_level";
// With the row missing this reads as 0, so a test such as level >= setting would hold from the
// start.
constexpr const char* gacha_unlock_level = "gacha_unlock_level";
constexpr const char* new_world_unlock_level = "new_world_unlock_level";
constexpr const char* lucky_bundle_unlock_level = "lucky_bundle_unlock_level";
constexpr const char* ad_unlimited_lives_trigger = "ad_unlimited_lives_trigger";
constexpr const char* ad_unlimited_lives_duration = "ad_unlimited_lives_duration";
constexpr const char* old_user_reward_level = "old_user_reward_level";
constexpr const char* old_user_unlock_level = "old_user_unlock_level";
constexpr const char* beginner_sign_in_level = "beginner_sign_in_level";
constexpr const char* level_fail_bundle_unlock_level = "level_fail_bundle_unlock_level";
constexpr const char* remove_ads_bundle_unlock_level = "remove_ads_bundle_unlock_level";
constexpr const char* remove_ads_popup_times = "remove_ads_popup_times";
}  // namespace GlobalNumberConfigKey

namespace GlobalStringConfigKey {
// These keys are for GetGlobalStringConfig, which looks in a separate table. A key without a row
// gives an empty text, so callers have to be ready for one.
constexpr const char* room_path = "room_path";
constexpr const char* item_path = "item_path";
constexpr const char* item_icon_path = "item_icon_path";
constexpr const char* room_animator_path = "room_animator_path";
constexpr const char* room_bgm_path = "room_bgm_path";
// The manager does not choose between this key and the next by platform; the caller has to ask for
// the right one.
constexpr const char* facebook_url_ios = "facebook_url_ios";
constexpr const char* facebook_url = "facebook_url";
constexpr const char* facebook_page_id = "facebook_page_id";
constexpr const char* gpstore_url = "gpstore_url";
constexpr const char* appstore_url = "appstore_url";
constexpr const char* notification_time = "notification_time";
constexpr const char* notification_days = "notification_days";
constexpr const char* loading_dress_pic = "loading_dress_pic";
constexpr const char* loading_dress_name = "loading_dress_name";
// Comes back as plain text, as the table has it; taking it apart is left to the caller.
constexpr const char* facebook_bind_reward = "facebook_bind_reward";
constexpr const char* update_app_reward = "update_app_reward";
constexpr const char* fb_like_reward = "fb_like_reward";
constexpr const char* old_user_reward = "old_user_reward";
constexpr const char* remove_ads_bundle_reward = "remove_ads_bundle_reward";
// {0} is the id of the world.
constexpr const char* loading_world_pic = "loading_world{0}_pic";
// Fill in the id before the look-up: world 2 gives loading_world2_name. The unfilled pattern would
// be looked up as it stands.
constexpr const char* loading_world_name = "loading_world{0}_name";
}  // namespace GlobalStringConfigKey

}  // namespace config
