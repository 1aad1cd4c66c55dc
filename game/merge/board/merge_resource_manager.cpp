/*
 * Searches for something that leads to a wanted item and points the player to it. AnySourceOf
 * turns the item's sources into lists of products and hands them to a test until one succeeds;
 * HaveMergeItem passes a test that only looks, GetMergeResource one that also points. The current
 * hint is kept in `source`, with the bag slot or reward id that belongs to it, and a new search
 * clears the old hint first.
 */
#include "game/merge/board/merge_resource_manager.h"

#include "game/merge/board/merge_board.h"
#include "game/merge/common/setting_manager.h"
#include "game/merge/screens/merge_main_controller.h"
#include "game/merge/screens/merge_package_controller.h"
#include "game/merge/screens/small_windows.h"
#include "game/ui/ui_manager.h"

namespace merge {

// --- what leads to an item -------------------------------------------------------------------------------------------

// Each only once, so that sources which lead round in a circle come to an end.
List<int> MergeResourceManager::GetMergeReLineToChild(const MergeItem* config) {
    List<int> sources;
    auto addSourcesOf = [&](const MergeItem& item) {
        // Ids without a table row are dropped here, which is why the rows of `sources` can be used
        // below and in AnySourceOf without a check.
        for (int id : item.re_line)
            if (ItemRow(id) && !sources.Contains(id)) sources.push_back(id);
    };
    if (config) addSourcesOf(*config);
    // The list grows while it is walked, so the loop goes by index and reads the size each time.
    // If 7 comes from 3, 3 from 1 and 1 from 3 again, the result for 7 is 3, 1.
    for (int i = 0; i < sources.size(); ++i) addSourcesOf(*ItemRow(sources[i]));
    return sources;
}

List<int> MergeResourceManager::GetMergeProducts(int id) {
    List<int> chain;
    // Ends at a next level that has no row, or at one already in the chain. An unknown id gives an
    // empty list.
    for (const MergeItem* item = ItemRow(id); item && !chain.Contains(item->id); item = ItemRow(item->next_level))
        chain.push_back(item->id);
    return chain;
}

// Tries the item's own special list, then each source's. A source with a special list is the last to be tried.
static bool AnySourceOf(const MergeItem& wanted, const Function<bool(const List<int>&)>& isFound) {
    if (!wanted.reSp_line.empty() && isFound(wanted.reSp_line)) return true;
    for (int source : MergeResourceManager::GetMergeReLineToChild(&wanted)) {
        // A copy, because the source itself is added to it and the table must not change.
        List<int> special = ItemRow(source)->reSp_line;
        if (!special.empty() && !special.Contains(source)) special.push_back(source);
        if (!special.empty()) return isFound(special);
        // A source without a special list is sought at its own level and at those it merges into.
        if (isFound(MergeResourceManager::GetMergeProducts(source))) return true;
    }
    return false;
}

// --- where it is -----------------------------------------------------------------------------------------------------

static List<int> CellsHolding(const List<int>& products) {
    List<int> cells;
    // Without an open board the list is empty, so callers that get a cell may rely on the board
    // being there.
    if (Ref<MergeBoard> board = MergeBoard::Instance())
        for (int id : products)
            for (int cell : board->GetGridsById(id)) cells.push_back(cell);
    return cells;
}

// The place of the first of the products that is among them, or -1.
static int FirstPlaceIn(const SavedList<StorageMergeItem>& records, const List<int>& products) {
    // The order of the products decides, not that of the records: products 3, 5 in records 5, 3
    // give place 1.
    for (int id : products)
        for (int place = 0; place < records.size(); ++place)
            if (records[place].Id == id) return place;
    return -1;
}

bool MergeResourceManager::HaveMergeItem(int mergeId, bool checkBox) {
    const MergeItem* wanted = ItemRow(mergeId);
    // This also catches an unknown id, for which `wanted` is null, before it is dereferenced. An
    // item with only a special list of its own and no sources ends here too.
    if (GetMergeReLineToChild(wanted).empty()) return false;
    auto counts = [&](int id) { return !checkBox || (ItemRow(id) && !MergeManager::IsBox(ItemRow(id))); };
    return AnySourceOf(*wanted, [&](const List<int>& products) {
        List<int> cells = CellsHolding(products);
        // All the cells found must count, so with `checkBox` a single chest among them rules out
        // the board. The test for empty is needed because all_of is true for no cells.
        if (!cells.empty() && std::ranges::all_of(cells, [&](int cell) { return counts(BoardModel().IdAt(cell)); }))
            return true;
        // In the bag and among the rewards only the first match is judged.
        for (auto* records : {&BoardModel().storageBoard().Bags, &BoardModel().storageBoard().Rewards})
            if (int place = FirstPlaceIn(*records, products); place >= 0 && counts((*records)[place].Id)) return true;
        return false;
    });
}

// --- pointing --------------------------------------------------------------------------------------------------------

void MergeResourceManager::GetMergeResource(int id) {
    // The old hint goes even if the id turns out to be unknown or nothing is found.
    CancelMergeResource();
    if (const MergeItem* wanted = ItemRow(id))
        AnySourceOf(*wanted, [this](const List<int>& products) { return PointAt(products); });
}

bool MergeResourceManager::PointAt(const List<int>& products) {
    // The order is the preference, and the first success ends it. The last call accepts cooling
    // items, and is reached only when no ready one was found on the board.
    return MergeResourceInBoard(products, true) || MergeResourceInPack(products) || MergeResourceInReward(products) ||
           MergeResourceInBoard(products, false);
}

bool MergeResourceManager::MergeResourceInBoard(const List<int>& products, bool checkCD) {
    for (int cell : CellsHolding(products)) {
        if (checkCD && MergeBoard::Instance()->ViewAt(cell)->IsInProductCD()) continue;
        source = MergeSourcesType::Board;
        // The machine is pointed at through its box in the main window instead of a cell position.
        MergePromptManager::ShowPrompt(MergeManager::IsMachineIndex(cell)
                                           ? MergeMainController::Instance()->BoxTrans()->WorldCentre()
                                           : MergeBoard::Instance()->IndexToPosition(cell));
        return true;
    }
    return false;
}

bool MergeResourceManager::MergeResourceInPack(const List<int>& products) {
    // Slot and source are set before the window opens, so that MergeResourceHandle can already
    // answer for its slots.
    packResIndex = FirstPlaceIn(BoardModel().storageBoard().Bags, products);
    if (packResIndex < 0) return false;
    source = MergeSourcesType::Pack;
    MergePackageController::Open();
    return true;
}

bool MergeResourceManager::MergeResourceInReward(const List<int>& products) {
    int place = FirstPlaceIn(BoardModel().storageBoard().Rewards, products);
    if (place < 0 || !MergeMainController::Instance()) return false;
    // The id is kept, not the place, because the cancelling below looks for the item again after
    // the queue may have changed.
    rewardResId = BoardModel().GetRewardItem(place).Id;
    source = MergeSourcesType::Reward;
    MergePromptManager::ShowPrompt(MergeMainController::Instance()->rewardBtnTrans()->WorldCentre());
    return true;
}

void MergeResourceManager::CancelMergeResource(MergeSourcesType type) {
    bool isStillQueued = FirstPlaceIn(BoardModel().storageBoard().Rewards, {rewardResId}) >= 0;
    // With two equal rewards queued, taking one leaves the marker, since the id is still found.
    if (type == source && !(type == MergeSourcesType::Reward && isStillQueued)) CancelMergeResource();
}

void MergeResourceManager::CancelMergeResource() {
    // `source` is cleared before the prompt closes, so a further call finds no hint and closes
    // nothing.
    if (std::exchange(source, MergeSourcesType::None) != MergeSourcesType::None) MergePromptManager::HidePrompt();
    packResIndex = rewardResId = -1;
}

// --- prompts ---------------------------------------------------------------------------------------------------------

void MergePromptManager::ShowPrompt(Vec3 position) {
    ShakeManager::ShakeLight();
    UIManager::OpenWindow<MergeResourceController>("Merge/MergeResource")->PointAt(position);
}

void MergePromptManager::HidePrompt() { UIManager::CloseWindow<MergeResourceController>(); }

void MergePromptManager::ShowTextPrompt(const Text& localKey) { MergeBoardFullController::PlayAnim(localKey); }

}  // namespace merge
