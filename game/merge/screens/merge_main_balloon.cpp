/*
 * Judges whether the player can still make what the orders ask for, and sends a balloon across the
 * screen for one that is out of reach. Items are measured by the level 1 items they are made of,
 * so that what lies on the board and in the bag can be added up with what producers may yet give.
 * The same sum tells how much energy an order would take. Check chooses the order, and Show runs
 * one flight at a time.
 */
#include "game/merge/screens/merge_main_balloon.h"

#include "engine/draw/atlas.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/model/merge_user_data.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

// The balloon drops 2500 units in a minute, about 42 a second.
constexpr float BalloonStartY = 500, BalloonEndY = -2000, BalloonSeconds = 60;
// A machine holds a million; so many are worth more than any item.
constexpr int MostProductsImagined = 4096;

// --- what the player has ---------------------------------------------------------------------------------------------

namespace {

struct Stock {
    // During the count this holds just the finished items; `unmade` is added at the end.
    int64_t all = 0;
    int64_t unmade = 0;  // of that, what producers have yet to give
};

}  // namespace

// Two of a level make one of the next, so level 4 is worth 8 of level 1. The clamp counts levels
// below 1 as 1 and keeps the shift well inside 64 bits.
static int64_t WorthOf(const MergeItem& item) { return int64_t(1) << Clamp(item.level - 1, 0, 40); }

static bool Feeds(const MergeItem* producer, const MergeLine& line) {
    return producer && producer->output_amount > 0 && line.re_line.Contains(producer->in_line);
}

static Stock GetAllInlineLeve1Count(int level, const MergeLine& line) {
    Stock stock;
    auto count = [&](const MergeItem* item, int productsLeft) {
        // Items above the wanted level are left out, as merging only goes up. An item can count
        // here and as a producer below.
        if (item && item->level <= level && line.output.Contains(item->id)) stock.all += WorthOf(*item);
        if (!Feeds(item, line)) return;
        for (int i = 0; i < std::min(productsLeft, MostProductsImagined); ++i)
            if (const MergeItem* product = ItemRow(MergeConfigManager::GetOneOutput(*item)))
                stock.unmade += WorthOf(*product);
    };
    MergeManager& model = BoardModel();
    // On the board only open cells count as producers, though an item that can be merged counts in
    // any state.
    for (int cell = 0; cell < model.GetBoardCount(); ++cell)
        count(model.RowAt(cell), model.StatusAt(cell) == MergeItemStatus::open ? model.GetLeftProductCount(cell) : 0);
    for (int slot = 0; slot < model.GetBagCount(); ++slot)
        count(ItemRow(model.GetBagItem(slot).Id), model.GetLeftProductCountInBag(slot));
    stock.all += stock.unmade;
    return stock;
}

// What producers must give for it; none where even that is not enough.
static std::optional<int64_t> ProductsNeededFor(int itemId) {
    const MergeLine* line = MergeConfigManager::GetMergeLine(itemId);
    const MergeItem* item = ItemRow(itemId);
    if (!line || !item) return std::nullopt;
    Stock stock = GetAllInlineLeve1Count(item->level, *line);
    if (stock.all < WorthOf(*item)) return std::nullopt;
    // What is already made comes off first. For a level 4 item, worth 8, with 10 in stock of which
    // 6 are unmade, 4 are made and 4 must still be produced. With enough made the result is 0,
    // which differs from the empty result for out of reach.
    return std::max<int64_t>(WorthOf(*item) - (stock.all - stock.unmade), 0);
}

bool MergeMainBalloon::IsCanCreateItem(int itemId) { return ProductsNeededFor(itemId).has_value(); }

bool MergeMainBalloon::IsHaveProductBuilding(const MergeLine& line) {
    auto feeds = [&](const StorageMergeItem& record) {
        return record.State == int(MergeItemStatus::open) && Feeds(ItemRow(record.Id), line);
    };
    const StorageMergeBoard& board = BoardModel().storageBoard();
    // A producer in the bag is as good as one on the board, even if it has nothing left to give at
    // the moment.
    return std::ranges::any_of(board.Items, feeds) || std::ranges::any_of(board.Bags, feeds);
}

bool MergeMainBalloon::CanFinishTask() {
    return std::ranges::any_of(TaskModule().CurTaskList(), [](const StorageTaskItem& task) {
        int64_t energy = 0;
        for (int id : task.ItemIds) {
            std::optional<int64_t> needed = ProductsNeededFor(id);
            if (!needed) return false;
            // One energy is reckoned for each level 1 item to be produced: needs of 4 and 3 take
            // 7. A single item out of reach rules the order out, and one order within reach is
            // enough.
            energy += *needed;
        }
        return MergeUserData::GetRes(ResourceType::Energy) >= energy;
    });
}

// --- the balloon -----------------------------------------------------------------------------------------------------

static int GetTaskItemMaxLevel(const StorageTaskItem* task) {
    int highest = 0;
    for (int id : task->ItemIds) highest = std::max(highest, MergeConfigManager::GetItemLevel(id));
    return highest;
}

static bool LacksProducer(int itemId) {
    const MergeLine* line = MergeConfigManager::GetMergeLine(itemId);
    // An item that belongs to no line isn't held to lack a producer.
    return line && !MergeMainBalloon::IsHaveProductBuilding(*line);
}

void MergeMainBalloon::Check() {
    if (isMoving || MergeGuides().IsShowingGuide() || !UnlockManager::IsOpen(UnlockManager::MergeUnlockType::Balloon))
        return;
    List<StorageTaskItem*> doubtful;
    for (StorageTaskItem& task : TaskModule().CurTaskList())
        if (std::ranges::any_of(task.ItemIds, LacksProducer)) doubtful.push_back(&task);
    // The highest items come first, and equal ones keep the order of the task list. The hard tasks
    // are added after the sort and so stay behind these.
    std::ranges::stable_sort(doubtful, std::greater(), GetTaskItemMaxLevel);
    for (StorageTaskItem* hard : TaskModule().GetHardTask()) doubtful.push_back(hard);
    // An order can be in the list twice without harm, since the first with an item out of reach
    // ends the search.
    for (const StorageTaskItem* task : doubtful)
        if (!std::ranges::all_of(task->ItemIds, IsCanCreateItem)) return Show(*task);
}

void MergeMainBalloon::Show(const StorageTaskItem& task) {
    Ref<Node> icons = node->Find("BoxGroup/IconGroup");
    bool isOne = task.ItemIds.size() == 1;
    icons->Find("Icon1")->SetActive(isOne);
    icons->Find("Icon2")->SetActive(!isOne);
    // The order needs at least one item. With more than two, the first two are shown.
    icons->Find(isOne ? "Icon1/Image" : "Icon2/Image1")->Get<Image>()->sprite =
        MergeConfigManager::IconOf(task.ItemIds[0]);
    if (!isOne) icons->Find("Icon2/Image2")->Get<Image>()->sprite = MergeConfigManager::IconOf(task.ItemIds[1]);

    Callbacks<>& tapped = node->Find("ButtonTargetGraphic")->Get<Button>()->clicked;
    // The button outlives a flight, so without this each new balloon would add another handler.
    tapped.Clear();
    tapped.Add(this, [this] { KillTweens(node); });
    isMoving = true;
    // The node stays where the last flight left it, so it goes back to the top before it is shown;
    // x is kept.
    node->SetLocalPosition({node->LocalPosition().x, BalloonStartY, 0});
    node->SetActive(true);
    MoveLocalYTo(node, BalloonEndY, BalloonSeconds).OnComplete(this, [this] { isMoving = false; });
}

}  // namespace merge
