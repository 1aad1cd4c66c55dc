// Fixed ids and animation names of the town.
#pragma once

namespace config {

namespace ConstDefine {
constexpr int MAX_SHIELD_NUM = 3;
constexpr int CONST_RES_PRODUCE_INTERVAL = 10000;
// With both ends counted, the range spans 100000 ids.
constexpr int MIN_FRAGEMENT_RESOURCES_ID = 21100000;
constexpr int MAX_FRAGEMENT_RESOURCES_ID = 21199999;
constexpr int BUILDING_POINT_CANDY = 3100010;
constexpr int BUILDING_POINT_CANDY_UPGRADE = 3100020;
constexpr int BUILDING_POINT_FRIEND_TREE = 3100030;
constexpr int BUILDING_POINT_FRIEND_TREE_UPGRADE = 3100040;
// The same id as BUILDING_POINT_FRIEND_TREE_UPGRADE: a comparison can't tell the two apart, and a
// switch can't have both as cases.
constexpr int BUILDING_POINT_FRIEND_TREE_DEFENCE = 3100040;
constexpr int BUILDING_POINT_DOG_HOME = 3100050;
constexpr int BUILDING_POINT_MAIL_BOX = 3100210;
// CANDY_SUGAR_ID lies between these bounds. The upper bound is far above it and ends below the ids
// of the friend tree.
constexpr int CANDY_BUILDING_ID_MIN = 12000101;
constexpr int CANDY_BUILDING_ID_MAX = 13000000;
constexpr int CANDY_SUGAR_ID = 12000201;
constexpr int FRIEND_TREE_BUILDING_ID_MIN = 13000300;
// This id and the two defence ids after it lie below FRIEND_TREE_BUILDING_ID_MIN, so a test
// against that range doesn't find them; they have to be compared one by one.
constexpr int FRIEND_TREE_BUILDING_UPGRADE_ID = 13000041;
constexpr int FRIEND_TREE_DEFENSE_ID = 13000051;
constexpr int FRIEND_TREE_DEFENSE_ID2 = 13000061;
// Outside the range of the friend tree too, though it stands between its bounds.
constexpr int FRIEND_TREE_BUILDING_STEAL_ID = 4100020;
constexpr int FRIEND_TREE_BUILDING_ID_MAX = 14000000;
constexpr int RESOURCE_TAG_FIRST_VISIT_CHEST = 990001;
constexpr int RESOURCE_TAG_FRIENDTREE_UNLOCK = 990002;
constexpr int RESOURCE_TAG_SYNC_HOME_LEVEL = 990003;
constexpr int RESOURCE_TAG_TASK_PROFILE_CONVERT = 990005;
constexpr int RESOURCE_TAG_STORY_FOREVER_CONVERT = 990006;
constexpr int SPIN_GUIDE_COST_ENERGY_EVERY = 10;
}  // namespace ConstDefine

namespace BuildingTag {
// No bit at all: Match with None as the tag is false for any value, even for 0. Compare with == to
// find it.
constexpr int None = 0;
constexpr int Unlock = 1;
constexpr int Focus = 2;
// Tags are bits, so one value can carry several: 3 matches both Unlock and Focus, 2 only Focus. A
// further tag needs a bit of its own, next 4.
constexpr bool Match(int value, int tag) { return (value & tag) != 0; }
}  // namespace BuildingTag

namespace BuildingAnimationDefine {
// These are plain character pointers: == between two of them compares addresses, so turn one side
// into a text first.
constexpr const char* NORMAL = "normal";
constexpr const char* ON_TAP_ANIMATION = "Tap";
constexpr const char* PREVIEW = "Choice";
// The names for a first time are the usual ones with "first_" in front, here and for "confirm".
constexpr const char* FIRST_PREVIEW = "first_Choice";
constexpr const char* BUILD_BUILDING_SUCCESS_ANIMATION = "confirm";
constexpr const char* FIRST_BUILD_BUILDING_SUCCESS_ANIMATION = "first_confirm";
constexpr const char* REMOVE = "dismantle";
}  // namespace BuildingAnimationDefine

namespace WorldMainUIAnimationDefine {
constexpr const char* APPEAR = "UIWorldMain_appear";
constexpr const char* DISAPPEAR = "UIWorldMain_disappear";
constexpr const char* EXIT_BUILD = "UIWorldMain_ HouseEnd";  // the blank belongs to the name
constexpr const char* ENTER_BUILD = "UIWorldMain_HouseStart";
constexpr const char* RESTORE_BUILD_MODE = "UIWorldMain_DecoSingle";
}  // namespace WorldMainUIAnimationDefine

}  // namespace config
