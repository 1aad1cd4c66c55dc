// The console's options for the restaurants, the town and the challenges.
#include "engine/base/error.h"
#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/home_events.h"
#include "game/debug/common_tools.h"
#include "game/debug/console/debug_options.h"
#include "game/debug/console/town_tools.h"
#include "game/debug/menus/debug_cmd_execute.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_node.h"
#include "game/deco/deco_world.h"
#include "game/events/beginner_help/beginner_help_manager.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_manager.h"

namespace debug {

namespace {

// LooksOfANode sets how many "changeGroup" options there are, and a node may have fewer looks than
// that. The other two are passed on unchanged to ChangeTheme and to the upgrade of food and
// cookers.
constexpr int LastThemeStage = 3, HighestUpgrade = 2, LooksOfANode = 6;

// --- restaurants -----------------------------------------------------------------------------------------------------

void FinishMap() {
    ClientMgr::Instance().DebugFinishMap(CookingDataUtils::GetCurrentMapId());
    TellOfProgress();
}

void FinishRound() {
    ClientMgr& client = ClientMgr::Instance();
    // The round is derived from the current level. If the client has no model for it, nothing is
    // finished, but progress is still told below.
    if (int roundId = CommonUtils::GetRoundIdByLevelId(client.MainCurrentLevelId); client.GetRoundModel(roundId))
        client.DebugFinishRound(roundId);
    TellOfProgress();
}

void EnterCookingOptions(OptionCategory cooking) {
    cooking.Action("ResetAdjustLevelMode", "重置动态调整关卡的存档", [] { AdjustLevelManager::Instance().Reset(); });
    cooking.Action("ResetFCUpgradeData", "重置升级存档", [] { FCUpgradeManager::Instance().ResetFCUpgradeData(); });
    // The app is told to quit right after the clearing, so this has to stay the last step of the
    // action.
    cooking.Action("ClearCookingData", "清空Cooking存档", [] {
        ClientMgr::Instance().ClearCookingData();
        DebugCmdExecute::QiutApp();
    });
    cooking.Action("FinishMap", "完成当前Map", FinishMap);
    cooking.Action("FinishRound", "完成当前Round", FinishRound);
    cooking
        .Action("ShowRebuild", "显示Rebuild",
                [] { RebuildController::Open([] { CookingDataUtils::OpenCookingStart(-1); }, {}); })
        .Closing();
    cooking.Action("ResetBeginnerHelep", "重置新手助手存档",
                   [] { events::beginner_help::BeginnerHelpManager::Instance().ResetBeginnerHelp(); });
    // The upgrade below reads this number when it runs and takes the map from it, not from the map
    // being played.
    DebugOption& map = cooking.Number("UpgradeMapId", "指定升级的MapId").Sorted(100);
    cooking
        .Action("UpgradeMap", "升级指定Map的厨具和菜",
                [&] { ClientMgr::Instance().DebugUpgradeAllFoodAndCooker(map.Int(), HighestUpgrade); })
        .Sorted(101);
}

// --- the town --------------------------------------------------------------------------------------------------------

void ClearSavedArea(int areaId) {
    auto& worlds = GetStorage<StorageDecoration>().WorldMap;
    // Only the first saved world is searched. The size is checked first because an empty map has
    // no front key; both an empty map and an unknown area end in the error below, so nothing is
    // cleared by mistake for another area.
    StorageArea* area = worlds.size() == 0 ? nullptr : worlds.Find(worlds.Keys().front())->AreasData.Find(areaId);
    if (!area) throw Error(Format("The first saved world has no area {0}", areaId));
    ClearSaved(*area);
}

void UnlockCurrentArea() {
    // An area that only waits to be finished opens the next, which is then the current one.
    Ref<DecoArea> current = FirstUnfinishedArea();
    while (current && current->TryFinish()) current = FirstUnfinishedArea();
    // With area A waiting to be finished and B still lacking nodes, the loop finishes A and stops
    // at B, whose nodes are bought here. The pass over all areas then finishes B. The loop relies
    // on TryFinish returning true only for an area that FirstUnfinishedArea won't give again;
    // otherwise it would never end. If no area is left, nothing is bought.
    if (current) BuyAllNodes(*current);
    for (const auto& [id, area] : DecoWorld::AreaLib()) area->TryFinish();
}

void FinishSuggestNode() {
    // The nodes are gathered before any is bought, since a purchase may change what SuggestTest
    // answers. A node that becomes suggested through these purchases waits for the next run.
    List<Ref<DecoNode>> suggested;
    for (const auto& [id, node] : DecoWorld::NodeLib())
        if (node->SuggestTest()) suggested.push_back(node);
    for (Ref<DecoNode> node : suggested) debugNodeBuy(*node);
    EventDispatcher::Instance().DispatchEvent(ShowBubbleEvent(true));
}

void ShowLook(DecoNode& node, int index) {
    // A node with three looks has the indexes 0 to 2, so "changeGroup5", with index 4, leaves it
    // as it is.
    if (index >= node.Config.itemList.size()) return;
    Ref<DecoItem> item = node.ItemDic().Get(node.Config.itemList[index]);
    if (!item) return;
    // The look is bought before the node changes to it, so the node never shows an item that this
    // tool hasn't bought.
    item->Buy();
    node.ChangeItem(item->Id);
}

void ChangeGroup(int index) {
    for (const auto& [id, area] : DecoWorld::AreaLib()) {
        // An empty area changes its theme as a whole, and an unlocked one changes node by node. An
        // area that is neither empty nor unlocked is left alone.
        if (area->IsEmpty()) {
            area->ChangeTheme(index, LastThemeStage);
        } else if (area->IsUnlock()) {
            for (Ref<DecoNode> node : area->Nodes()) ShowLook(*node, index);
        }
    }
}

void EnterTownOptions(OptionCategory town) {
    town.Action("clearDecoStorage", "清空装修存档", [] { ClearSaved(GetStorage<StorageDecoration>()); });
    // The id is captured by value for each of the three options, as the loop variable doesn't last
    // until one is chosen.
    for (int areaId : {100, 101, 102})
        town.Action(Format("clearDecoStorage{0}", areaId), Format("清空装修存档{0}", areaId),
                    [areaId] { ClearSavedArea(areaId); });
    town.Action("unlockCurrentArea", "完成当前区域", UnlockCurrentArea);
    town.Action("finishSuggestNode", "完成当前推荐挂点", FinishSuggestNode);
    // The options count from 1 and the looks from 0: "changeGroup1" shows index 0 and
    // "changeGroup6" index 5.
    for (int number = 1; number <= LooksOfANode; ++number)
        town.Action(Format("changeGroup{0}", number), Format("切换{0}", number), [number] { ChangeGroup(number - 1); });
}

// --- challenges ------------------------------------------------------------------------------------------------------

// In the restaurant whose challenge was played last.
Function<void()> InLastChallenge(void (*change)(ExtraModeManager&, int mapId)) {
    return [change] {
        ExtraModeManager& challenges = ExtraModeManager::Instance();
        int mapId = challenges.LastRunningMapId;
        // A map id of 0 means that there is no last challenge. In that case, or if the map's
        // challenge is locked, the action silently does nothing, so the functions passed in
        // needn't check either.
        if (mapId != 0 && challenges.IsExtraModeUnlock(mapId)) change(challenges, mapId);
    };
}

void ClearPremiumStorage() {
    // Locks the items given as cooking rewards and leaves other items alone; the levels and
    // experience are then reset for all maps, not just for the last one played.
    for (const auto& [id, item] : DecoWorld::ItemLib())
        if (item->Data.IsCookingReward()) item->DEBUG_SET_LOCKED();
    ExtraModeManager::Instance().ResetLevelAndExpForAllMap();
}

void EnterChallengeOptions(OptionCategory extra) {
    using Mode = ExtraModeManager;
    extra.Action("clearPremiumStorage", "清空特殊装扮和扩展等级", ClearPremiumStorage);
    extra.Action("ExtraMode100ExpAdded", "增加100经验",
                 InLastChallenge([](Mode& mode, int map) { mode.SetCurrentExp(map, 100, false); }));
    extra.Action("ExtraMode10ExpAdded", "增加10经验",
                 InLastChallenge([](Mode& mode, int map) { mode.SetCurrentExp(map, 10, false); }));
    extra.Action("ExtraModeResetCurrentMapLevel", "重置当前关卡的等级",
                 InLastChallenge([](Mode& mode, int map) { mode.ResetLevelAndExpByMapId(map); }));
    extra.Action("ExtraModeResetAlltMapLevel", "重置所有等级", [] { Mode::Instance().ResetLevelAndExpForAllMap(); });
    // The number is of attempts used, not of attempts left. That is why the option that grants
    // more passes -100 and the one that takes them away passes 100.
    extra.Action("ExtraModeAdd100ChallengeTime", "增加100次挑战次数",
                 InLastChallenge([](Mode& mode, int map) { mode.SetCurrentUsedTime(map, -100); }));
    extra.Action("ExtraModeReduce100ChallengeTime", "减少100次挑战次数",
                 InLastChallenge([](Mode& mode, int map) { mode.SetCurrentUsedTime(map, 100); }));
    // The choice is turned into a LevelPassType by a plain cast of its number, so the names must
    // stay in step with the values of that enum. Reordering the list would set another goal than
    // the one shown.
    DebugOption& target =
        extra.Choice("passType", "过关目标偏好", {"E_Coin", "E_Dish", "E_Happy", "E_ComboCoin"}).Sorted(1);
    extra
        .Action("SetExtralModePassType", "设置过关目标偏好",
                [&] { Mode::Instance().DEBUG_SET_PREFER_MODE(LevelPassType(target.Int())); })
        .Sorted(1);
}

}  // namespace

void EnterProgressOptions(DebugOptions& options) {
    EnterCookingOptions(options.Category("Cooking"));
    EnterTownOptions(options.Category("装修"));
    EnterChallengeOptions(options.Category("特殊装扮和扩展模式"));
}

}  // namespace debug
