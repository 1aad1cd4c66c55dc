/*
 * Builds three more tabs of the developer menu from small functions that work on storage, managers
 * and windows. Wrappers settle how a command treats its inputs and the menu: WithNumber skips an
 * empty input and throws on a bad one, IfBothAreNumbers silently ignores bad ones, and ThenClose
 * closes the menu after the command. A command without a closing wrapper leaves the menu open
 * unless it calls CloseUI itself. The one state kept in the module is IsOnUpgradeDebug, which is
 * reached through the module manager.
 */
#include "game/debug/debug_moudule.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "game/account/account_manager.h"
#include "game/ads/offers/promotion_manager.h"
#include "game/analytics/player_properties_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/cooking/game_guide_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/debug/common_tools.h"
#include "game/debug/console/debug_console.h"
#include "game/debug/debug_model.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/deco/deco_manager.h"
#include "game/deco/deco_world.h"
#include "game/deco/notices/area_notices.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/restaurants/new_restaurant_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/services/friends/invite_background_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace debug {

namespace {

// FillFragments takes resource ids from FirstFragmentId upwards as fragments, and SetTimelineTier
// allows no tier above HighestTier.
constexpr int FirstFragmentId = 1'000'001, HighestTier = 8;

// For a command that needs its first input, and closes the menu.
Function<void(const DebugInputs&)> WithNumber(Function<void(int)> use) {
    // The function is captured by value, because the command that is returned outlives this call.
    return [use](const DebugInputs& in) {
        if (in.first.IsEmpty()) return;
        // An Error from a bad text leaves before the command runs and before the menu closes, so
        // the tester can correct the input.
        use(WholeNumber(in.first));
        DebugModel::CloseUI();
    };
}

// For one that does nothing unless both are numbers.
Function<void(const DebugInputs&)> IfBothAreNumbers(Function<void(int, int)> use) {
    return [use](const DebugInputs& in) {
        // ParseInt has tested both texts first, so WholeNumber does not throw here. The menu stays
        // open unless the given function closes it.
        if (ParseInt(in.first) && ParseInt(in.second)) use(WholeNumber(in.first), WholeNumber(in.second));
    };
}

Function<void(const DebugInputs&)> ThenClose(Function<void(const DebugInputs&)> command) {
    return [command](const DebugInputs& in) {
        // The menu closes even when the command has returned early, but not when it has thrown an
        // Error.
        command(in);
        DebugModel::CloseUI();
    };
}

// Closes the menu itself, as neither of the two commands that use it has a wrapper that would.
void SetResource(int id, int amount) {
    DebugCmdExecute::SetUserRes(ResourceId(id), amount);
    DebugModel::CloseUI();
}

void SetUpgradeLevels(const DebugInputs& in) {
    if (!in.HasBoth()) return;
    List<Text> place = StringUtils::TryParse(in.first, '@');
    // "3@7" means upgrade 7 of map 3, and "3" alone leaves onlyId at 0, which stands for all
    // upgrades of the map.
    int mapId = WholeNumber(place[0]), onlyId = place.size() == 2 ? WholeNumber(place[1]) : 0;
    // The tester counts levels from 1, while SetUpgradeItemLevel is given them counted from 0.
    int level = WholeNumber(in.second) - 1;
    const MapConfigSet* tables = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (!tables) return;
    // Counts the rows of each upgrade id. A row stands for one level, so the highest index is the
    // count less one.
    Map<int, int> rowsOf;
    for (const UpgradeConfig& row : tables->UpgradeConfigs())
        if (onlyId == 0 || row.Id == onlyId) ++rowsOf[row.Id];
    // With 3 rows, a typed 5 becomes level 4 and is then held to 2, the last row; a typed 2
    // becomes 1 and stays.
    for (auto [id, rows] : rowsOf)
        FCUpgradeManager::Instance().SetUpgradeItemLevel(mapId, id, std::min(level, rows - 1));
}

void SetTimelineTier(const DebugInputs& in) {
    int key = WholeNumber(in.first), tier = WholeNumber(in.second);
    // A key without a state changes nothing. The tier is held between 1 and HighestTier, so 0
    // becomes 1 and 12 becomes 8.
    if (auto* state = GetStorage<StorageCook>().Timeline.States.Find(key))
        state->PlayerTier = Clamp(tier, 1, HighestTier);
}

void FillFragments(const DebugInputs&) {
    // The price of an item is the amount that is set for its own resource. Items opened by a
    // resource below FirstFragmentId are passed over.
    for (const TableItem& row : DecorationConfigManager::Instance().ItemConfigList)
        if (row.openResource >= FirstFragmentId) UserDataMoudule::SetRes(ResourceId(row.openResource), row.price);
}

void SwitchUpgradeDebug(const DebugInputs&) {
    // A reference to the module's own field, so that the flip below lasts beyond this command.
    bool& isOn = MyMain::myGame().ModuleMgr.Get<DebugMoudule>()->IsOnUpgradeDebug;
    isOn = !isOn;
    TellTester(isOn ? "Enter Upgrade Debug Mode" : "Exit Upgrade Debug Mode");
}

void ShowPromotion(const DebugInputs&) {
    // The config is requested only when nothing could be popped, and the command does not try
    // again after the request.
    if (!PromotionManager::TryPopPromotion(true)) PromotionManager::Instance().RequestPromotionConfig();
}

void GrantSample(const DebugInputs&) {
    using enum ResourceId;
    Map<ResourceId, int> sample;
    for (ResourceId id : {RedGem, Gem, SmallFood, SupperCook, DoubleProfit, InstantCook}) {
        // The same amount goes into the map and to AddReward, so the window opened at the end
        // lists what was granted.
        sample[id] = 100;
        CommonUtils::AddReward(id, sample[id], {ItemChangeReason::Debug}, false);
    }
    CommonGetRewardController::Open(sample);
}

void ShowNewRestaurant(const DebugInputs& in) {
    // A text that is no number opens nothing and raises no Error.
    if (std::optional<int> mapId = ParseInt(in.first)) NewRestaurantController::Open(*mapId);
}

void ShowAreaFinished(const DebugInputs& in) {
    // A text that is no number looks up area 0. The window opens only when the lookup finds a row.
    if (const TableAreas* row = DecorationConfigManager::Instance().GetAreaConfig(ParseInt(in.first).value_or(0)))
        NoticeOldAreaFinishedController::Open()->SetData(*row, {});
}

void HideTown(const DebugInputs&) {
    Ref<DecoManager> town = DecoManager::Current();
    // The town, its world and the scene object can each be absent, and then there is nothing to
    // hide.
    if (town && town->CurrentWorld && town->CurrentWorld->SceneObject())
        town->CurrentWorld->SceneObject()->SetActive(false);
}

}  // namespace

List<Comand> DebugMoudule::GetCommonCfg() {
    return {
        {"设置钻石", WithNumber([](int amount) { DebugCmdExecute::SetUserRes(ResourceId::Gem, amount); })},
        {"设置体力", WithNumber([](int lives) { EnergyModel::Instance().SetEnergy(lives); })},
        {"设置无限体力（秒）",
         WithNumber([](int seconds) { EnergyModel::Instance().SetEnergyUnlimitedTimeDirectly(seconds * SecondMs); })},
        {"设置建筑币", WithNumber([](int amount) { DebugCmdExecute::SetUserRes(ResourceId::RedGem, amount); })},
        {"设置货币(填入ID,数量)",
         [](const DebugInputs& in) {
             // For two numbers this does the same as the next entry, but a text that is no number
             // raises an Error here, while that one ignores it.
             if (in.HasBoth()) SetResource(WholeNumber(in.first), WholeNumber(in.second));
         }},
        {"设置道具ID/数量", IfBothAreNumbers(SetResource)},
        {"通关(MapId,LevelId)", IfBothAreNumbers([](int mapId, int levelId) {
             MyMain::myGame().ModuleMgr.Get<UserDataMoudule>()->PassLevel(mapId, levelId);
         })},
        {"厨具等级(MapID@UpgradeID, 等级123)", SetUpgradeLevels},
        {"timeline等级", SetTimelineTier},
        {"补满全部建筑所需碎片", ThenClose(FillFragments)},
        {"用户属性",
         [](const DebugInputs&) {
             DebugUtil::Log("{0}", ToJson(PlayerPropertiesManager::Instance().PlayerProperties()));
         }},
        {"登出", [](const DebugInputs&) { AccountManager::Instance().Clear(); }},
    };
}

List<Comand> DebugMoudule::GetOtherCfg() {
    return {
        {"强制显示多语言key",
         [](const DebugInputs&) {
             // The menu is closed first, before the return to the login.
             DebugModel::CloseUI();
             LocalizationManager::Instance().ForceShowKey();
             CookingDataUtils::BackToLogin();
         }},
        {"升级商店Debug模式", SwitchUpgradeDebug},
        {"交叉推广", ThenClose(ShowPromotion)},
        {"关闭LOG输出", ThenClose([](const DebugInputs&) { DebugUtil::LogEnable = false; })},
        {"开关debug", [](const DebugInputs&) { DebugModel::Instance().CloseDebug ^= true; }},
        {"打开FB好友", ThenClose([](const DebugInputs&) {
             InviteBackgroundController::Open({InviteBackgroundController::TabType::Friend, "Debug"});
         })},
        {"弹出公用奖励", ThenClose(GrantSample)},
        {"清空存档", [](const DebugInputs&) { DebugCmdExecute::ClearStorage(); }},
        {"预览单个建筑", IfBothAreNumbers([](int nodeId, int itemId) {
             // Both ids are known to be numbers here. IfBothAreNumbers does not close the menu, so
             // that is done after the preview has been entered.
             DecoManager::Current()->EnterPreviewSingleBuilding(nodeId, itemId);
             DebugModel::CloseUI();
         })},
        {"退出预览单个建筑状态", [](const DebugInputs&) { DecoManager::Current()->ExitPreviewSingleBuilding(); }},
        {"打开解锁餐厅弹窗", ThenClose(ShowNewRestaurant)},
        {"打开区域完成弹窗", ThenClose(ShowAreaFinished)},
        {"隐藏地图", ThenClose(HideTown)},
        {"隐藏InGameDebug", ThenClose([](const DebugInputs&) { DebugConsole::Instance().node->SetActive(false); })},
    };
}

List<Comand> DebugMoudule::GetTaskAdCfg() {
    return {{"场内引导(0恢复1无限2屏蔽)", [](const DebugInputs& in) {
                 if (in.first.IsEmpty()) return;
                 // The number is cast straight to the enum, so its values have to match the title:
                 // 0 restores the guides, 1 makes them unlimited, 2 blocks them.
                 MyMain::myGame().GameGuideMgr->SetGameGuideActionType(GameGuideActionType(WholeNumber(in.first)));
             }}};
}

}  // namespace debug
