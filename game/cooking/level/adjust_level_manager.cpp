/*
 * Keeps a saved difficulty mode with its streaks, and derives from it the changes for the level
 * being played. The patience question comes first, as it notes the restaurant; then the first need
 * for a mode draws a number that later questions reuse, so that tips, combos and customers follow
 * one mode. Win or Lose updates the streaks, may move the saved mode by one step, and then clears
 * the restaurant and the roll. Mode and streaks live in the storage, the rest in members that last
 * for one level.
 */
#include "game/cooking/level/adjust_level_manager.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/global_config_manager.h"
#include "game/cooking/level/game_helper.h"
#include "game/core/collections/random_choice.h"
#include "game/core/debug_util.h"
#include "game/framework/engine_extension.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"

namespace cooking {

// --- the saved mode --------------------------------------------------------------------------------------------------

StorageCookAdjustLevel& AdjustLevelManager::Storage() const { return GetStorage<StorageCook>().AdjustLevelData; }

// The flag for an event's restaurant is set by GetAdjustPatienceChangeValue and holds until Clear,
// so the answer depends on that call having been made for the level.
bool AdjustLevelManager::CheckIfCanOpen() const {
    if (isActivityRestaurant || progress::ExtraModeManager::Instance().IsExtraModeRunning) return false;
    return CommonUtils::IsLevelReached(
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::difficulty_adjust_unlocklevel));
}

AdjustLevelMode AdjustLevelManager::SavedMode() const { return AdjustLevelMode(int{Storage().AdjustLevelMode}); }

// Counts on the modes being numbered in order without gaps. At Best it returns Best again, which
// MoveTo takes as no move.
AdjustLevelMode AdjustLevelManager::GetUpgradeNextAdjustLevelMode() const {
    return std::min(AdjustLevelMode(int(SavedMode()) + 1), AdjustLevelMode::Best);
}

AdjustLevelMode AdjustLevelManager::GetDowngradeNextAdjustLevelMode() const {
    return std::max(AdjustLevelMode(int(SavedMode()) - 1), AdjustLevelMode::Worse);
}

// A win sets the losses to 0 and a loss the wins, so a streak is always unbroken and at most one
// of the two is above 0.
void AdjustLevelManager::Win() { EndLevel(Storage().WinStreakLevels + 1, 0); }

void AdjustLevelManager::Lose() { EndLevel(0, Storage().LoseStreakLevels + 1); }

// The order matters: Refresh judges the new streaks and needs currentMapId, which Clear sets to 0.
// While the feature is closed the level is not counted at all.
void AdjustLevelManager::EndLevel(int wins, int losses) {
    if (!CheckIfCanOpen()) return;
    SetStreaks(wins, losses);
    Refresh();
    Clear();
    DebugUtil::Log("The saved difficulty is {0}", NameOf(SavedMode()));
}

void AdjustLevelManager::Refresh() {
    if (!CheckIfCanOpen()) return;
    // The lengths of the streaks depend on the mode that is being left and on the restaurant.
    // Without a row the mode stays.
    const StandardConfig* standard = AdjustLevelConfigManager::Instance().GetStandardConfig(SavedMode(), currentMapId);
    if (!standard) return;
    int wins = Storage().WinStreakLevels, losses = Storage().LoseStreakLevels;
    // With an UpgradeLevels of 3, two wins change nothing and the third moves the mode one step
    // up, after which the count starts again from 0.
    if (losses == 0 && wins >= 1) {
        if (wins >= standard->UpgradeLevels) MoveTo(GetUpgradeNextAdjustLevelMode());
    } else if (losses >= standard->DowngradeLevels) {
        MoveTo(GetDowngradeNextAdjustLevelMode());
    }
}

// A real move clears the streaks, so the next one must be earned from the start. Without a move
// they stay, and at Best the wins simply go on counting.
void AdjustLevelManager::MoveTo(AdjustLevelMode mode) {
    if (mode == SavedMode()) return;
    Storage().AdjustLevelMode = int(mode);
    SetStreaks(0, 0);
}

void AdjustLevelManager::SetStreaks(int wins, int losses) {
    Storage().WinStreakLevels = wins;
    Storage().LoseStreakLevels = losses;
}

void AdjustLevelManager::Clear() {
    isActivityRestaurant = false;
    // A roll of 0 means that none was made, so the next level draws its own.
    currentMapId = randomProbability = 0;
}

void AdjustLevelManager::Reset() {
    MoveTo(AdjustLevelMode::Normal);
    // Needed besides MoveTo, which leaves the streaks alone when the mode is already Normal.
    SetStreaks(0, 0);
    Clear();
}

// Ignores the streaks, but MoveTo clears them if the mode changes.
void AdjustLevelManager::UpgradeLevel_Debug() {
    if (CheckIfCanOpen()) MoveTo(GetUpgradeNextAdjustLevelMode());
}

void AdjustLevelManager::DowngradeLevel_Debug() {
    if (CheckIfCanOpen()) MoveTo(GetDowngradeNextAdjustLevelMode());
}

// --- the mode of one level -------------------------------------------------------------------------------------------

AdjustLevelMode AdjustLevelManager::GetAdjustLevelMode(bool resetCurrentMode) {
    if (!CheckIfCanOpen()) return AdjustLevelMode::Normal;
    // Asking with true may draw and store the roll; asking with false changes nothing.
    return resetCurrentMode ? RolledMode() : SavedMode();
}

// Keeps the number and not the mode: each call looks it up again in the row of the saved mode. The
// answers within a level agree as long as the saved mode and the restaurant stay the same.
AdjustLevelMode AdjustLevelManager::RolledMode() {
    const StandardConfig* standard = AdjustLevelConfigManager::Instance().GetStandardConfig(SavedMode(), currentMapId);
    if (!standard || standard->ChooseDifficultyProbabilityRange.IsEmpty()) return AdjustLevelMode::Normal;
    // 0 lies outside the range of a roll and so can mark that there is none yet.
    if (randomProbability == 0) {
        randomProbability = SharedRandom().IntUpTo(1, 100);
        DebugUtil::Log("The saved difficulty is {0}, the roll {1}", NameOf(SavedMode()), randomProbability);
    }
    // The two lists belong together by position, and the shorter one sets the end. With ranges of
    // 1 to 30 and 31 to 100 and the modes 2 and 3, a roll of 45 gives mode 3. If ranges overlap,
    // the first one wins.
    List<Text> ranges = standard->ChooseDifficultyProbabilityList(), modes = standard->ChooseDifficultyList();
    for (int i = 0; i < ranges.size() && i < modes.size(); ++i)
        if (NumberRange::Parse(ranges[i]).Contains(randomProbability))
            return AdjustLevelMode(ParseInt(modes[i]).value_or(0));
    // Reached when no range holds the roll.
    return AdjustLevelMode::Normal;
}

// Null means that nothing is changed; the callers turn it into their neutral value, which is 1 for
// tips and 0 for the others.
const DifficultyConfig* AdjustLevelManager::DifficultyOf(const CopyConfig& levelConfig) {
    AdjustLevelMode mode = GetAdjustLevelMode(true);
    if (mode == AdjustLevelMode::Normal) return nullptr;
    return AdjustLevelConfigManager::Instance().GetDifficultyConfig(levelConfig, mode);
}

int AdjustLevelManager::GetAdjustPatienceChangeValue(const CopyConfig& levelConfig) {
    // Both fields must be set before DifficultyOf: the flag decides whether the feature is open,
    // and the map id which row the roll is read against.
    currentMapId = levelConfig.RestaurantId();
    isActivityRestaurant = progress::CookingDataUtils::IsActivityRestaurant(currentMapId);
    const DifficultyConfig* row = DifficultyOf(levelConfig);
    return row ? row->PatienceChange : 0;
}

float AdjustLevelManager::GetAdjustTipsChangeValue(const CopyConfig& levelConfig) {
    const DifficultyConfig* row = DifficultyOf(levelConfig);
    return row ? row->TipChange : 1;
}

int AdjustLevelManager::GetAdjustComboChangeValue(const CopyConfig& levelConfig) {
    const DifficultyConfig* row = DifficultyOf(levelConfig);
    return row ? row->ComboChange : 0;
}

int AdjustLevelManager::GetAdjustComboStartValue(const CopyConfig& levelConfig) {
    const DifficultyConfig* row = DifficultyOf(levelConfig);
    return row ? row->ComboStart : 0;
}

// --- the customers ---------------------------------------------------------------------------------------------------

using CustomerGroup = List<PlannedCustomer*>;

// So many who follow each other; the last group has what remains.
static List<CustomerGroup> GroupList(List<PlannedCustomer>& customers, int countInGroup, int startIndex = 0) {
    // Eight customers in groups of 3 from index 1 give the indexes 1 to 3, 4 to 6, and 7 alone.
    // The groups point into the customers' list, so it must not grow or shrink while they are in
    // use.
    List<CustomerGroup> groups;
    // Also keeps the remainder below from dividing by 0.
    if (countInGroup < 1) return groups;
    for (int i = startIndex; i < customers.size(); ++i) {
        if ((i - startIndex) % countInGroup == 0) groups.emplace_back();
        groups.back().push_back(&customers[i]);
    }
    return groups;
}

static void AdjustTime(const DifficultyConfig& row, List<PlannedCustomer>& customers) {
    if (row.IntervalChange == 0) return;
    for (const CustomerGroup& group : GroupList(customers, row.IntervalGroup))
        for (PlannedCustomer* picked : IListExtensions::RandomList(group, row.IntervalGroupChoose)) {
            float& time = picked->TimelineInfo.Time;
            // The change is in milliseconds, the time in seconds: -1500 turns 4 s into 2.5 s, and
            // 1 s into 0 and not below. The list is not sorted again afterwards.
            time = std::max(time + float(row.IntervalChange) / 1000, 0.0f);
            DebugUtil::Log("Customer {0} comes after {1} s", picked->CustomerIndex + 1, time);
        }
}

// A larger order has second portions of what it had.
static void ResizeOrder(PlannedCustomer& customer, int change) {
    List<int>& foods = customer.TimelineInfo.Foods;
    // The loop changes foods, so the drawn foods must be a list of their own.
    for (int food : IListExtensions::RandomList(foods, std::abs(change))) {
        if (change > 0)
            foods.push_back(food);
        else
            foods.Remove(food);
        DebugUtil::Log("Customer {0} orders one {1} {2}", customer.CustomerIndex + 1, food,
                       change > 0 ? "more" : "less");
    }
}

static void AdjustFood(const DifficultyConfig& row, List<PlannedCustomer>& customers) {
    if (row.FoodChange == 0 || row.FoodRange.IsEmpty()) return;
    NumberRange sizes = NumberRange::Parse(row.FoodRange);
    for (CustomerGroup& group : GroupList(customers, row.FoodGroup)) {
        // Done before the draw, so that it only picks orders that can change. The range is checked
        // against the size before the change. With a change of -1, an order of one food is dropped
        // here, as it would end up empty.
        group.RemoveIf([&](const PlannedCustomer* customer) {
            int size = customer->TimelineInfo.Foods.size();
            return size + row.FoodChange < 1 || !sizes.Contains(size);
        });
        for (PlannedCustomer* picked : IListExtensions::RandomList(group, row.FoodGroupChoose))
            ResizeOrder(*picked, row.FoodChange);
    }
}

static void AdjustShuffle(List<PlannedCustomer>& customers) {
    // The row is chosen by the number of customers. Grouping starts at CustomerFixed, so that many
    // at the front keep their places.
    const ShuffleConfig* row = AdjustLevelConfigManager::Instance().GetShuffleConfig(customers.size());
    if (!row) return;
    CustomerGroup places;
    List<PlannedCustomer> chosen;
    for (const CustomerGroup& group : GroupList(customers, row->CustomerGroup, row->CustomerFixed))
        for (PlannedCustomer* picked : IListExtensions::RandomList(group, row->CustomerGroupChoose)) {
            // Set before the copy is made, so that the mark travels with the customer.
            picked->IsAdjustShuffle = true;
            places.push_back(picked);
            chosen.push_back(*picked);
        }
    // From the shared source and not by the frame's number, so that a seed gives one level at any frame rate.
    EngineExtension::RandomShuffle(chosen);
    // Writes whole customers, with their index, arrival time and order. They come from copies,
    // because writing through the pointers would otherwise overwrite customers still to be placed.
    // Places 2, 5 and 7 with C, F and H may become H, C and F; one can also land where it was.
    for (int i = 0; i < chosen.size(); ++i) *places[i] = chosen[i];
}

bool AdjustLevelManager::CheckIfCanAdjustTimeline(const List<PlannedCustomer>& customers) {
    // An empty list is ruled out first, so it causes no roll.
    return !customers.empty() && GetAdjustLevelMode(true) != AdjustLevelMode::Normal;
}

// Does not ask for the mode, so customers may trade places in a Normal level too.
bool AdjustLevelManager::CheckIfCanShuffle(int levelId) const {
    return CheckIfCanOpen() && GameHelper::GetLevelEnterTime(levelId) > 0;
}

void AdjustLevelManager::AdjustTimeline(const CopyConfig& levelConfig, List<PlannedCustomer>& customers) {
    // Times and orders are changed first, while the groups still follow the planned order; the
    // shuffle then moves the finished customers.
    if (const DifficultyConfig* row = CheckIfCanAdjustTimeline(customers) ? DifficultyOf(levelConfig) : nullptr) {
        AdjustTime(*row, customers);
        AdjustFood(*row, customers);
    }
    if (CheckIfCanShuffle(levelConfig.LevelId)) AdjustShuffle(customers);
}

}  // namespace cooking
