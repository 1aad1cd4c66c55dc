/*
 * Alters what new main tasks or orders ask for and pay, when the player's level and the ads'
 * config allow it. Both managers work alike: a run has a length, a position and shuffled flags in
 * the saved task record, and a task is altered when the flag at its position is set. The entry
 * points that take a whole task's items or its stars move the position on and draw a new run at
 * the end of the old one. They should therefore be called once for each new task, as a further
 * call uses up a place in the run.
 */
#include "game/merge/tasks/task_tuning.h"

#include "game/core/debug_util.h"
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

// One flag for each task of a run, of which `marks` are set; no flags at all where none is.
static void FillStorageList(SavedList<int>& flags, int length, int marks) {
    if (!flags.empty()) flags.Clear();
    if (length < 1 || marks < 1) return;
    List<int> drawn(length, 0);
    // A run of 5 with 2 marks starts as 1, 1, 0, 0, 0 and is then shuffled. More marks than places
    // simply mark the whole run.
    std::fill_n(drawn.begin(), std::min(marks, length), 1);
    ExtendMethods::Shuffle(drawn);
    flags.AddRange(drawn);
}

// A position past the end counts as unmarked, which lets an empty list stand for a run without
// marks.
static bool IsMarked(const SavedList<int>& flags, int index) { return index < flags.size() && flags[index] == 1; }
// A negative level in the config keeps the feature shut for players of any level.
static bool HasReached(int level) { return level >= 0 && ExperenceModel::GetLevel() >= level; }

// --- other items -----------------------------------------------------------------------------------------------------

bool MergeDifficultyManager::CanOpenDifficulty() { return HasReached(AdConfigHandle::GetOpenDifficultyLevel()); }

void MergeDifficultyManager::ResetStorageDifficulty() {
    StorageTaskGroup& run = TaskModuleManager::Record();
    Ad::Difficulty rule = AdConfigHandle::GetDifficulty().value_or(Ad::Difficulty());
    run.DiffIndex = 0;
    run.DiffNum = rule.ContinuousNum;
    FillStorageList(run.DiffChangeList, rule.ContinuousNum, rule.ChangeNum);
    FillStorageList(run.DiffReplaceList, rule.ContinuousNum, rule.ReplaceNum);
}

List<int> MergeDifficultyManager::DifficultyLogic(List<int> mergeIds) {
    if (mergeIds.empty() || !CanOpenDifficulty()) return mergeIds;
    StorageTaskGroup& run = TaskModuleManager::Record();
    // A length of 0 means that no run has been drawn yet. If the rule gives none either, the items
    // go back unchanged.
    if (run.DiffNum == 0) ResetStorageDifficulty();
    if (run.DiffNum <= 0) return mergeIds;
    for (int i = 0; i < mergeIds.size(); ++i) {
        // The order matters when both flags are set: the replacement is then looked up for the
        // item that the change has produced.
        if (IsMarked(run.DiffChangeList, run.DiffIndex)) mergeIds[i] = DifficultyLogic(mergeIds[i], i);
        if (IsMarked(run.DiffReplaceList, run.DiffIndex)) mergeIds[i] = DifficultyReplace(mergeIds[i]);
    }
    // Counted per task, not per item. In a run of 5, the fifth task brings the index to 5, and the
    // next run is drawn at once.
    if (++run.DiffIndex >= run.DiffNum) ResetStorageDifficulty();
    return mergeIds;
}

int MergeDifficultyManager::DifficultyLogic(int mergeId, int index) {
    std::optional<Ad::Difficulty> rule = AdConfigHandle::GetDifficulty();
    const MergeItem* item = ItemRow(mergeId);
    if (!rule || rule->ItemLevel.IsNone() || rule->ItemChange.IsNone()) return mergeId;
    // The two lists are read in pairs, one pair for each place in the task, so unequal lengths
    // make the rule unusable.
    if (rule->ItemLevel.size() != rule->ItemChange.size()) {
        DebugUtil::LogError("itemlevel length no equal change");
        return mergeId;
    }
    if (!item || index >= rule->ItemLevel.size() || rule->ItemChange[index] <= 0) return mergeId;
    int levels = rule->ItemLevel[index];
    // Steps past the end of the line are lost. With -3 and a single item below, the first step
    // reaches that item and the other two leave it there.
    for (int step = 0; step < std::abs(levels); ++step)
        if (const MergeItem* next = ItemRow(levels < 0 ? item->pre_level : item->next_level)) item = next;
    return item->id;
}

int MergeDifficultyManager::DifficultyReplace(int mergeId) {
    const MergeItem* item = ItemRow(mergeId);
    ItemRows related = item ? GameConfigManager::Instance().GetMergeResources(item->in_line) : ItemRows();
    if (related.empty()) return mergeId;
    ItemRows cheaper = related;
    // Strictly cheaper, which also rules out the item itself. When nothing is cheaper, the first
    // related item is taken, whatever its price.
    cheaper.RemoveIf([&](const MergeItem* other) { return other->price >= item->price; });
    return (cheaper.empty() ? related.front() : ExtendMethods::RandomPickOne(cheaper))->id;
}

// --- more stars ------------------------------------------------------------------------------------------------------

bool MergeProductionManager::CanOpenProduction() { return HasReached(AdConfigHandle::GetOpenProductionLevel()); }

void MergeProductionManager::ResetStorageProduct() {
    StorageTaskGroup& run = TaskModuleManager::Record();
    Ad::Production rule = AdConfigHandle::GetProduction().value_or(Ad::Production());
    run.ProductIndex = 0;
    run.ProductNum = rule.ContinuousNum;
    FillStorageList(run.ProductChangelist, rule.ContinuousNum, rule.ChangeNum);
}

int MergeProductionManager::ProductionLogic(int productNum) {
    if (!CanOpenProduction()) return productNum;
    StorageTaskGroup& run = TaskModuleManager::Record();
    if (run.ProductNum == 0) ResetStorageProduct();
    std::optional<Ad::Production> rule = AdConfigHandle::GetProduction();
    // Returning here leaves the position alone, so a rule without stars uses up no places.
    if (run.ProductNum <= 0 || !rule || rule->StarLevel == 0) return productNum;
    if (IsMarked(run.ProductChangelist, run.ProductIndex)) {
        productNum += rule->StarLevel;
        // The bounds apply to marked tasks alone. With 3 stars, 2 more and bounds of 1 and 4, the
        // task pays 4.
        if (std::optional<Ad::Global> bounds = AdConfigHandle::GetGlobal())
            productNum = std::min(std::max(productNum, bounds->Product_MinNum), bounds->Product_MaxNum);
    }
    if (++run.ProductIndex >= run.ProductNum) ResetStorageProduct();
    return productNum;
}

}  // namespace merge
