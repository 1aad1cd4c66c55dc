/*
 * Runs one gacha machine: it takes the payment, then draws in two weighted picks, first a reward
 * row of the current step, then a prize within that row. The step and the counter towards a base
 * pick are saved, so both carry over to the next run. Callers must have a true CanDraw before
 * Draw, which uses the rows without checking them, and must call Pay themselves, as Draw doesn't.
 * Models go into the collection, other prizes through AddReward.
 */
#include "game/avatar/collection/gacha_lottery.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/avatar/collection/collection_reports.h"
#include "game/avatar/collection/food_model_utils.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace avatar {

constexpr int TheMachine = 1;

static StorageGacha& SavedGacha() { return GetStorage<StorageGlobal>().Gacha; }
// A free spin is marked with this number, by local time: one taken on day 40 is used up for that
// day, and on day 41 the numbers differ and a spin is free again.
static int DayOfTheYear() { return Engine::Current().wallClock.Local().DayOfYear(); }
// The id stands before the first comma, so "12,1" gives 12. Text that is no number gives 0.
static int ModelIdOf(const Text& prize) { return ParseInt(Split(prize, ",").front()).value_or(0); }

// Each weight needs a choice behind it, or the drawn index could lie past the end, and at least
// one must be above 0. Weights 3 and 1 suit three choices; 0 and 0 suit none.
static bool CanChooseAmong(const List<int>& weights, int choices) {
    return weights.size() <= choices && std::ranges::any_of(weights, [](int weight) { return weight > 0; });
}

GachaLottery::GachaLottery()
    : config(TableManager::Instance().GetTableByID<TableGachaConfig>(TheMachine).value_or(TableGachaConfig())),
      lottery(TableManager::Instance().GetTable<TableLottery>()),
      rewards(TableManager::Instance().GetTable<TableLotteryReward>()),
      models(TableManager::Instance().GetTable<TableModel>()) {}

int GachaLottery::UnlockLevel() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::gacha_unlock_level);
}

bool GachaLottery::IsOpen() { return CommonUtils::IsLevelBehind(UnlockLevel()); }

// --- paying ----------------------------------------------------------------------------------------------------------

bool GachaLottery::isFree() { return SavedGacha().LastFreeTime != DayOfTheYear(); }

bool GachaLottery::CanPay() const { return isFree() || UserDataMoudule::CanAford(ResourceId::GachaCoin, Price()); }

bool GachaLottery::Pay() {
    if (!CanPay()) return false;
    // Kept before the day is saved, because isFree turns false with that and the spin would be
    // reported as a paid one.
    bool isTodays = isFree();
    if (isTodays)
        SavedGacha().LastFreeTime = DayOfTheYear();
    else
        UserDataMoudule::CostRes(ResourceId::GachaCoin, Price(), {ItemChangeReason::GachaCost}, true);
    ReportSpin(isTodays);
    return true;
}

// --- the tables ------------------------------------------------------------------------------------------------------

int GachaLottery::CurrentStep() const {
    // Held between 1 and the number of rows in the lottery table: with 10 rows, a saved 0 gives 1
    // and a saved 12 gives 10.
    return std::max(1, std::min(SavedGacha().GachaCountDic.Get(config.gachaId), lottery.size()));
}

const TableLottery* GachaLottery::CurrentRow() const {
    // Stands in when no row has exactly the current count. With rows for 1, 2 and 3, step 5 uses
    // the row for 3. Null, with a line in the log, is left for a machine without rows.
    const TableLottery* highest = nullptr;
    for (const TableLottery& row : lottery) {
        if (row.gachaId != config.gachaId) continue;
        if (row.count == CurrentStep()) return &row;
        if (!highest || row.count > highest->count) highest = &row;
    }
    if (!highest) DebugUtil::LogError("gachaId:{0} currentSpinCount:{1}", config.gachaId, CurrentStep());
    return highest;
}

const TableLotteryReward* GachaLottery::RewardRow(int id) const {
    return FindRow(rewards, &TableLotteryReward::id, id);
}

bool GachaLottery::IsSound(const TableLotteryReward& reward) const {
    auto areModels = [&](const Text& prizes) {
        return std::ranges::all_of(
            Split(prizes, ";"), [&](const Text& prize) { return FindRow(models, &TableModel::id, ModelIdOf(prize)); });
    };
    if (!CanChooseAmong(reward.weight, Split(reward.rewards, ";").size())) return false;
    // Only model prizes are looked up in a table here; items pass with sound weights.
    if (reward.rewardType != int(RewardType::Model)) return true;
    // Must stay the same test as in GrantModel: it tells which of the two lists the next model
    // comes from, and so which has to be checked.
    bool isBaseDue = SavedGacha().LowLevelModelCountDic.Get(config.gachaId) >= reward.baseCount;
    return areModels(isBaseDue ? reward.baseRewards : reward.rewards);
}

bool GachaLottery::CanDraw() const {
    // Every reward of the row is checked, not one alone, since the pick isn't made until Draw.
    const TableLottery* row = CurrentRow();
    return row && CanChooseAmong(row->weights, row->rewards.size()) &&
           std::ranges::all_of(row->rewards, [&](int id) { return RewardRow(id) && IsSound(*RewardRow(id)); });
}

// --- drawing ---------------------------------------------------------------------------------------------------------

GachaLottery::SpinResult GachaLottery::Draw() {
    const TableLottery& row = *CurrentRow();
    // The reward is settled here, before the step moves on, so the change below affects the next
    // draw and not this one.
    const TableLotteryReward& reward = *RewardRow(row.rewards[IListExtensions::WeightedIndex(row.weights, 0)]);
    bool isModel = reward.rewardType == int(RewardType::Model);
    // A model sends the machine back to step 1; any other prize moves it one step on, up to the
    // number of rows. With 3 rows the steps go 1, 2, 3, 3 until a model comes.
    SavedGacha().GachaCountDic.Set(config.gachaId, isModel ? 1 : std::min(lottery.size(), CurrentStep() + 1));

    Text prize = Split(reward.rewards, ";")[IListExtensions::WeightedIndex(reward.weight, 0)];
    SpinResult result =
        isModel ? GrantModel(reward, prize) : SpinResult{.rewardItemList = StringUtils::StringToAwards(prize)};
    for (const UIItemData& item : result.rewardItemList)
        CommonUtils::AddReward(item.id, item.count, {ItemChangeReason::GachaReward}, true);
    // Comes after GrantModel, which may have put a base prize in place of the one picked, so the
    // report names what the player got.
    ReportDrawn(prize);
    return result;
}

GachaLottery::SpinResult GachaLottery::GrantModel(const TableLotteryReward& reward, Text& prize) {
    SavedMap<int, int>& sinceBasePick = SavedGacha().LowLevelModelCountDic;
    // With a baseCount of 3 the counter goes 0, 1, 2, 3 over three ordinary models. The fourth
    // finds 3, comes from the base list, and sets it back to 0.
    bool isBaseDue = sinceBasePick.Get(config.gachaId) >= reward.baseCount;
    sinceBasePick.Set(config.gachaId, isBaseDue ? 0 : sinceBasePick.Get(config.gachaId) + 1);
    if (isBaseDue) {
        List<Text> base = Split(reward.baseRewards, ";");
        // The base list has no weights; the index is drawn from its whole length.
        prize = base[SharedRandom().IntBelow(0, base.size())];
    }
    // Used without a null check: IsSound has found the models of whichever list is due.
    const TableModel& model = *FindRow(models, &TableModel::id, ModelIdOf(prize));
    // Has to be asked before AddModel, after which the count is at least 1.
    bool isFirst = FoodModelUtils::GetModelCount(model.themeId, model.id) == 0;
    FoodModelUtils::AddModel(model.themeId, model.id, 1);
    return {model.modelQuality != 0 ? RewardLevel::High : RewardLevel::Middle, isFirst, {model.id}};
}

// --- all that it can give --------------------------------------------------------------------------------------------

List<const TableLotteryReward*> GachaLottery::ListedRewards(RewardType type) const {
    // Points at rows of the rewards, so the list mustn't outlive them. A reward that several steps
    // share is listed once.
    List<const TableLotteryReward*> listed;
    for (const TableLottery& row : lottery) {
        if (row.gachaId != config.gachaId) continue;
        for (int id : row.rewards)
            if (auto* reward = RewardRow(id); reward && reward->rewardType == int(type) && !listed.Contains(reward))
                listed.push_back(reward);
    }
    return listed;
}

List<int> GachaLottery::ListedModels() const {
    // Taken from the ordinary prizes, without the base lists. A model named by two reward rows
    // appears twice.
    List<int> ids;
    for (const TableLotteryReward* reward : ListedRewards(RewardType::Model))
        for (const Text& prize : Split(reward->rewards, ";")) ids.push_back(ModelIdOf(prize));
    return ids;
}

List<ResourceId> GachaLottery::ListedResources() const {
    // Each resource once, in the order of its first appearance.
    List<ResourceId> ids;
    for (const TableLotteryReward* reward : ListedRewards(RewardType::Item))
        for (const UIItemData& item : StringUtils::StringToAwards(reward->rewards))
            if (!ids.Contains(item.id)) ids.push_back(item.id);
    return ids;
}

}  // namespace avatar
