/*
 * Turns won levels into spoons, and spoons into opened chests. After a win SaveSpoonCount compares
 * the combo with the level's target at the current stage, raises SpoonCount and grants the first
 * chest that is reached but not yet in ChestIdList. The stage isn't saved: it is the place of the
 * first chest that SpoonCount doesn't reach, so it moves on the moment a spoon completes a chest.
 * Questions asked after such a win therefore pass the chest, to be answered for the completed
 * stage and not for the next.
 */
#include "game/events/combo_master/combo_master_activity_model.h"

#include "engine/base/record.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/events/event_config.h"
#include "game/events/combo_master/combo_master_reports.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace cooking {

RECORD(ComboMasterActivityChestConfig)

List<UIItemData> ComboMasterActivityChestConfig::Rewards() const {
    List<UIItemData> rewards;
    for (int k = 0; k < std::min(RewardType.size(), RewardCount.size()); ++k)
        if (GameConfigManager::Instance().GetResConfigById(RewardType[k]))
            rewards.push_back({ResourceId(RewardType[k]), RewardCount[k]});
    return rewards;
}

}  // namespace cooking

namespace events::combo_master {

RECORD(ComboMasterActivityLevelConfig)
RECORD(ComboMasterActivityConfig)

bool ComboMasterActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, "活动---ComboMasterActivityConfigManager config error!",
                           [this](const ConfigDocument& event) {
                               // Gathered aside and swapped in as a whole; adding to
                               // LevelConfigDict directly would keep levels that the new config
                               // has dropped.
                               Map<int, ComboMasterActivityLevelConfig> levels;
                               // The maps must be numbered without a gap: if map3config is absent,
                               // map4config isn't read. A LevelId that occurs in two maps keeps
                               // the row of the later one.
                               for (int map = 1;; ++map) {
                                   auto rows = event.Rows<ComboMasterActivityLevelConfig>(Format("map{0}config", map));
                                   if (rows.IsNone()) break;
                                   for (const auto& row : rows) levels[row.LevelId] = row;
                               }
                               auto settings = event.Rows<ComboMasterActivityConfig>(ConfigConst::C_ActivityTableName);
                               ChestConfigs = event.Rows<Chest>("chestconfig");
                               LevelConfigDict = levels;
                               PlayerMinLevel = settings.empty() ? 0 : settings.front().PlayerMinLevel;
                               AddEventTexts(event);
                           });
}

static ComboMasterActivityConfigManager& ComboTables() { return ComboMasterActivityConfigManager::Instance(); }
// A new InitConfigs replaces this list, so pointers into it, such as those from GetChestConfig,
// mustn't be kept.
static const List<Chest>& Chests() { return ComboTables().ChestConfigs; }

// Below 0 where the level has none at that stage.
static int ComboTargetAt(int levelId, int stage) {
    const ComboMasterActivityLevelConfig* row = ComboTables().LevelConfigDict.Find(levelId);
    // An unknown level, a stage of -1 and a row shorter than the list of chests all end in -1:
    // with a ComboCount of 3 and 5, stage 2 has no target.
    return row && stage >= 0 && stage < row->ComboCount.size() ? row->ComboCount[stage] : -1;
}

// Its -1 can be passed on as it is, since ComboTargetAt and GetChestConfig both take it for none.
template <class Test>
static int PlaceOfFirstChest(Test test) {
    auto found = std::ranges::find_if(Chests(), test);
    return found == Chests().end() ? -1 : int(found - Chests().begin());
}

bool ComboMasterActivityModel::InitConfigs(TextView configJson) {
    return ComboTables().InitConfigs(configJson) && !Chests().empty();
}

bool ComboMasterActivityModel::IsActivityOpened() {
    if (ActivityEntity::IsActivityOpened()) return ClientMgr::Instance().MainMaxLevel() >= ComboTables().PlayerMinLevel;
    // The flag stays set after the level is left, so it counts only while the player is still in a
    // level. Without this line a win just after the end would earn nothing.
    return isCurrentLevelActivityOpened && MyMain::myGame().IsInTinyGame();
}

StorageCookComboMasterActivity& ComboMasterActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityComboMaster);
}

// --- levels ----------------------------------------------------------------------------------------------------------

int ComboMasterActivityModel::Stage() {
    // With chests at 3, 8 and 15 spoons, 5 spoons give 1 and 15 give -1. This relies on targets
    // that rise from row to row.
    return PlaceOfFirstChest([this](const Chest& chest) { return !IsReached(chest); });
}

bool ComboMasterActivityModel::IsActivityLevel(int levelId, const Chest* target) {
    if (!target) return ComboTargetAt(levelId, Stage()) >= 0 && GetPlayerSpoonCount() < GetMaxSpoonCount();
    // Only the presence of target matters here. With chests at 3, 8 and 15 and the third spoon
    // just earned, Stage() is already 1, while this finds 0, the stage at which the level was
    // played.
    int lastReached = Chests().size() - 1;
    while (lastReached >= 0 && !IsReached(Chests()[lastReached])) --lastReached;
    return ComboTargetAt(levelId, lastReached) >= 0;
}

int ComboMasterActivityModel::GetTargetComboCount(int levelId, const Chest* target) {
    // Compared by SpoonTarget and not by address, as the chest may be the copy in wonChest, which
    // is no element of the list.
    auto isLikeTarget = [target](const Chest& chest) { return chest.SpoonTarget == target->SpoonTarget; };
    return std::max(ComboTargetAt(levelId, target ? PlaceOfFirstChest(isLikeTarget) : Stage()), 0);
}

bool ComboMasterActivityModel::DoesMeetTarget(int levelId, int comboCount) {
    int target = GetTargetComboCount(levelId);
    // A target of 0 means none, so a level that doesn't count can't be met by a combo of 0.
    return target > 0 && comboCount >= target;
}

const Chest* ComboMasterActivityModel::SaveSpoonCount(int levelId, int comboCount) {
    // Cleared before the early return, so a win without a spoon doesn't show the one before it.
    gotNewSpoon = false;
    if (!IsActivityOpened()) return nullptr;
    if (DoesMeetTarget(levelId, comboCount)) {
        // Reported before the count rises, while Stage() still gives the stage at which the level
        // was played.
        ReportSpoonEarned(levelId);
        GetStorageActivityData().SpoonCount = GetPlayerSpoonCount() + 1;
        gotNewSpoon = true;
    }
    // Asked even if this win earned no spoon, so a chest that was reached but not granted is made
    // up for, one with each win.
    const Chest* chest = GetRewardChestConfig();
    if (!chest) return nullptr;
    ClaimRewardChest(*chest);
    // The win window still shows it when a new list of events may have replaced the config.
    return &wonChest.emplace(*chest);
}

// --- chests ----------------------------------------------------------------------------------------------------------

const Chest* ComboMasterActivityModel::GetChestConfig(int index) const {
    return index >= 0 && index < Chests().size() ? &Chests()[index] : nullptr;
}

const Chest* ComboMasterActivityModel::GetRewardChestConfig() {
    return GetChestConfig(PlaceOfFirstChest([this](const Chest& chest) {
        return IsReached(chest) && !GetStorageActivityData().ChestIdList.Contains(chest.Id);
    }));
}

void ComboMasterActivityModel::ClaimRewardChest(const Chest& chest) {
    // Chests are remembered by Id and not by place, so a changed Id would make a reached chest due
    // again.
    GetStorageActivityData().ChestIdList.Add(chest.Id);
    for (auto [id, count] : chest.Rewards())
        CommonUtils::AddReward(id, count, {ItemChangeReason::Debug, ToText(chest.Id)}, id != ResourceId::Gem);
}

bool ComboMasterActivityModel::IsChestOpened(int index) {
    // Chests open in order, so a later one in the list speaks for those before it: with only the
    // third recorded, places 0 to 2 all answer true. GetChestConfig gives null past the end, which
    // stops the loop.
    for (; const Chest* chest = GetChestConfig(index); ++index)
        if (GetStorageActivityData().ChestIdList.Contains(chest->Id)) return true;
    return false;
}

bool ComboMasterActivityModel::DoesAllChestOpened() {
    // Compares numbers, not ids; without any chests the answer is true.
    return GetStorageActivityData().ChestIdList.size() >= Chests().size();
}

uint32_t ComboMasterActivityModel::GetMaxSpoonCount() const {
    // The last row stands for the highest target, which again needs rising rows.
    return Chests().empty() ? 0 : Chests().back().SpoonTarget;
}

float ComboMasterActivityModel::GetTotalProgress() {
    // 5 of 20 spoons give 0.25. Wins don't lead past 1, because with the last chest reached
    // Stage() is -1 and no level has a target.
    return GetMaxSpoonCount() == 0 ? 0 : float(GetPlayerSpoonCount()) / float(GetMaxSpoonCount());
}

int ComboMasterActivityModel::GetTargetSpoon(const Chest* chest) {
    // With every chest reached this is still null, and the last target is given instead.
    if (!chest) chest = GetChestConfig(Stage());
    return chest ? chest->SpoonTarget : int(GetMaxSpoonCount());
}

// --- for analytics ---------------------------------------------------------------------------------------------------

uint32_t ComboMasterActivityModel::GetRound4BI() const {
    return GetStorage<StorageActivity>().ActivityComboMaster.size();
}

int ComboMasterActivityModel::GetStage4BI(int levelId) {
    // The check has to come first: Stage() may be -1, and only a target of 0 or more proves that
    // it is a place in the list.
    return ComboTargetAt(levelId, Stage()) >= 0 ? Chests()[Stage()].Id : 0;
}

}  // namespace events::combo_master
