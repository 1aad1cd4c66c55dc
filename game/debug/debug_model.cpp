/*
 * Gives the developer menu its tabs and does the work of the first two, while DebugMoudule fills
 * the other three. A command gets the texts of both inputs, converts what it needs with
 * WholeNumber or DecimalNumber, and then changes storage, settings or a manager. Those conversions
 * throw an Error on a text that is no number, so what stands before them in a command has already
 * happened and what follows is skipped.
 */
#include "game/debug/debug_model.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/core/debug_util.h"
#include "game/core/settings/small_food_helper.h"
#include "game/debug/common_tools.h"
#include "game/debug/debug_moudule.h"
#include "game/debug/menus/debug_menus.h"
#include "game/debug/overlays/debug_overlays.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/ui_manager.h"

namespace debug {

namespace {

void SetPatienceOfSweets(const DebugInputs& in) {
    if (in.first.IsEmpty()) return;
    SmallFoodHelper::Instance().AutomaticGetSmallFoodPatientThreshold = WholeNumber(in.first);
    DebugModel::CloseUI();
}

// The first input is the amount, the second the key in BoostsData, used as the text it is.
void SetBoostCount(const DebugInputs& in) {
    if (!in.HasBoth()) return TellTester("error input");
    GetStorage<StorageCook>().BoostsData.Set(in.second, WholeNumber(in.first));
}

void SetKitchenLevel(const DebugInputs& in) {
    if (!in.HasBoth()) return;
    int level = WholeNumber(in.first), mapId = WholeNumber(in.second);
    const MapConfigSet* tables = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    StorageCookUpgradeData* record = GetStorage<StorageCook>().FindMap(mapId);
    // Both are needed: the tables name the upgrade ids of the map, and the record takes the level
    // for each of them.
    if (!tables || !record) return;
    for (const UpgradeConfig& row : tables->UpgradeConfigs()) record->UpgradeLevels.Set(ToText(row.Id), level);
}

void SetRobotDelays(const DebugInputs& in) {
    // Each input counts on its own, and an empty one keeps its old delay. The first is already set
    // when the second turns out to be no number.
    if (!in.first.IsEmpty()) RobotSettings::Instance().ActionDelay = DecimalNumber(in.first);
    if (!in.second.IsEmpty()) RobotSettings::Instance().ThinkDelay = DecimalNumber(in.second);
}

void JumpToLevel(const DebugInputs& in) {
    if (in.first.IsEmpty()) return;
    TinyGameFsmParam level;
    level.LevelID = WholeNumber(in.first);
    using enum BoostTypeEnum;
    // A boost is chosen when the digits of its enum number occur anywhere in the second input, so
    // the numbers can be typed in a row, in any order. An empty text chooses none.
    for (BoostTypeEnum boost : {SupperCook, DoubleProfit, InstantCook, AutoServe})
        if (Contains(in.second, ToText(int(boost)))) level.BoostIds.push_back(boost);
    GameStaticMemberManager::Instance().SecondChanceBoostTime = 0;
    CookingDataUtils::SwitchToCooking(level);
    ClientMgr::Instance().DebugFinishLevelsWhenUnlockLevel(level.LevelID);
    DebugModel::CloseUI();
}

void UnlockLevel(const DebugInputs& in) {
    if (in.first.IsEmpty()) return;
    // Both numbers are read before the menu closes, so a bad text leaves it open. Without a second
    // input the level gets 1 star.
    int levelId = WholeNumber(in.first), stars = in.second.IsEmpty() ? 1 : WholeNumber(in.second);
    DebugModel::CloseUI();
    ClientMgr::Instance().DebugUnlockLevel(levelId, stars);
    TellOfProgress();
}

void SetEndlessLives(const DebugInputs& in) {
    // ParseInt does not throw, so a text that is no number changes nothing and the menu still
    // closes. A negative number counts as 0: -5 gives 0, and 90 gives 90 * SecondMs.
    if (std::optional<int> seconds = ParseInt(in.first))
        EnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(std::max(*seconds, 0) * SecondMs);
    DebugModel::CloseUI();
}

void ShowKeysOfTexts(const DebugInputs&) {
    LocalizationManager::Instance().ForceShowKey();
    CookingDataUtils::BackToLogin();
}

}  // namespace

void DebugModel::Fields(FieldList& f) {
    f("OpenAllModule", OpenAllModule);
    f("CloseDebug", CloseDebug);
    f("CloseFPS", CloseFPS);
    f("FBVersion", FBVersion);
}

List<DebugTabCfg> DebugModel::GetTabCfg() {
    return {{"老QV", GetCommonCfg()},
            {"QV3新增", GetNewCfg()},
            {"Common", DebugMoudule::GetCommonCfg()},
            {"Other", DebugMoudule::GetOtherCfg()},
            {"Guides", DebugMoudule::GetTaskAdCfg()}};
}

List<DebugCfg> DebugModel::GetCommonCfg() {
    // Brackets in a title tell the tester what to type, in the order of the inputs: (数量,BoostsId)
    // wants the amount first and the id second.
    return {{"自动蛋糕", SetPatienceOfSweets},
            {"设置道具\n(数量,BoostsId)", SetBoostCount},
            {"设置厨具等级\n(等级,MapId)", SetKitchenLevel},
            {"机器人延迟", SetRobotDelays},
            {"跳关(1239为道具)", JumpToLevel},
            {"解锁关卡(填好id和星数)", UnlockLevel},
            {"存档冲突", [](const DebugInputs& in) { SimulateProfileConflict(!in.first.IsEmpty()); }},
            {"设置无限体力/秒", SetEndlessLives},
            {"强制显示多语言key", ShowKeysOfTexts}};
}

List<DebugCfg> DebugModel::GetNewCfg() {
    return {{"关闭LOG输出", [](const DebugInputs&) { DebugUtil::LogEnable = false; }},
            {"输出\nDownLoad下文件信息", [](const DebugInputs&) { ListDownloadedFiles(); }},
            {"磁盘空间已满\n弹版", [](const DebugInputs&) { ShowDiskFullNotice(); }}};
}

void DebugModel::CloseUI() { UIManager::CloseWindow<DebugUiController>(); }

// CloseFPS starts as true, so the first call sets it to false and creates the overlays. Later
// calls flip the flag alone and keep the same node.
void DebugModel::SwitchFPS() {
    CloseFPS = !CloseFPS;
    if (!overlays) overlays = CreateOverlays();
}

}  // namespace debug
