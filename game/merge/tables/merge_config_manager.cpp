/*
 * Answers questions about the merge items and lines of GameConfigManager, and draws what a
 * producer gives. The kind checks accept a null item and say no, so callers can pass on a failed
 * search. Searches walk the config lists from the front and return pointers into them, null when
 * nothing fits. Draws go through DrawProduct, where -1 means no product, while the searches for a
 * line's id or preset drop use 0 for none.
 */
#include "game/merge/tables/merge_config_manager.h"

#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "game/config/events/event_config.h"
#include "game/merge/common/extend_methods.h"
#include "game/merge/event/merge_activity_model.h"
#include "game/merge/tasks/task_module_manager.h"

namespace merge {

constexpr int EnergyCostKind = 1, TimedCostKind = 2;

Ref<Sprite> MergeConfigManager::mergeIcon(TextView image) {
    return ResourcesManager::Instance().GetSpriteVariant(Activity().GetAtlas(), image);
}

Ref<Sprite> MergeConfigManager::IconOf(AnyItem item) {
    return item && !item->image.IsEmpty() ? mergeIcon(item->image) : nullptr;
}

void MergeConfigManager::ClearAtlas() {
    ResourcesManager::Instance().UnloadSpriteAtlasImmediateVariant(Activity().GetAtlas());
}

// --- kinds -----------------------------------------------------------------------------------------------------------

ActiveCostType MergeConfigManager::GetActiveCostType(AnyItem item) {
    return ActiveCostType(item && item->active_cost.size() >= 2 ? item->active_cost[0] : 0);
}

bool MergeConfigManager::IsHaveGalleryAwards(AnyItem item) {
    return item && item->gallery_award.size() == 2 && GetMergeLineByLine(item->in_line);
}

bool MergeConfigManager::IsCanOmnipoten(AnyItem item) {
    return item && (item->Is(MergeItemType::item) || item->IsResource() || item->Is(MergeItemType::booster));
}

// A single 0 among the outputs rules the item out, even beside real products.
bool MergeConfigManager::IsCanProductItem(AnyItem item) {
    return item && !item->output.IsNone() && !item->output.Contains(0) && item->output_amount > 0;
}

bool MergeConfigManager::IsProductItem(AnyItem item) { return IsCanProductItem(item) && item->output_cost.size() >= 2; }

// IsProductItem goes first because it makes sure that output_cost has a first number to read.
bool MergeConfigManager::IsEnergyProductItem(AnyItem item) {
    return IsProductItem(item) && item->output_cost[0] == EnergyCostKind;
}

// Doesn't ask for ordinary output, so an item may produce by time alone.
bool MergeConfigManager::IsTimeProductItem(AnyItem item) {
    return item && item->timeOutput_cost.size() >= 2 && item->timeOutput_cost[0] == TimedCostKind;
}

// --- searches --------------------------------------------------------------------------------------------------------

template <class Condition>
static const MergeItem* FirstItemThat(Condition fits) {
    for (const MergeItem& item : GameConfigManager::Instance().MergeItemList)
        if (fits(item)) return &item;
    return nullptr;
}

const MergeItem* MergeConfigManager::GetXpItem(int level) {
    return FirstItemThat([&](const MergeItem& item) { return item.Is(MergeItemType::exp) && item.level == level; });
}

const MergeItem* MergeConfigManager::GetLevelItem(MergeItemType type, int nextLevel) {
    return FirstItemThat([&](const MergeItem& item) { return item.Is(type) && item.next_level == nextLevel; });
}

// Looks backwards: finds the item whose next_level is this id, null for the first of a line.
const MergeItem* MergeConfigManager::GetLastLevelItemConfig(int id) {
    return FirstRowOf(GameConfigManager::Instance().MergeItemList, &MergeItem::next_level, id);
}

// Producers are matched by the lowest id of the item's line, not by the item itself. For 103 in a
// line of 101, 102 and 103, it finds the items that put out 101 or leave it when they die.
ItemRows MergeConfigManager::GetProductParent(int id) {
    const MergeItem* item = ItemRow(id);
    const MergeLine* line = item ? GetMergeLineByLine(item->in_line) : nullptr;
    if (!line || line->output.empty()) return {};
    int lowest = std::ranges::min(line->output);
    ItemRows parents;
    for (const MergeItem& other : GameConfigManager::Instance().MergeItemList)
        if (other.output.Contains(lowest) || other.out_death == lowest) parents.push_back(&other);
    return parents;
}

const MergeLine* MergeConfigManager::GetMergeLine(int id) {
    for (const MergeLine& line : GameConfigManager::Instance().MergeLineList)
        if (line.output.Contains(id)) return &line;
    return nullptr;
}

int MergeConfigManager::GetMergeLineById(int id) {
    const MergeLine* line = GetMergeLine(id);
    return line ? line->id : 0;
}

// --- products --------------------------------------------------------------------------------------------------------

static int DrawProduct(const List<int>& products, const List<int>& weights) {
    if (products.empty() || products.size() != weights.size()) return -1;
    int drawn = ExtendMethods::GetRandomWithPower(weights);
    return drawn < 0 || products[drawn] == 0 ? -1 : products[drawn];
}

// Whole lines count, not single items: a task for a high level makes the low levels of its line
// wanted too. A line may be listed twice, which does no harm to a lookup.
static List<int> LinesStillWanted() {
    List<int> lines;
    for (auto [id, count] : TaskModuleManager::GetTaskDemands(TaskModule().GetCurTaskStorage()))
        if (const MergeItem* item = ItemRow(id)) lines.push_back(item->in_line);
    return lines;
}

// Prefers products that current tasks can use. Of three outputs weighted 50, 30 and 20 with the
// first unwanted, just the other two are drawn from, with 30 and 20. A debug output set on the
// activity overrides it all.
int MergeConfigManager::GetOneOutput(const MergeItem& producer) {
    if (Activity().Debug_Output != 0) return Activity().Debug_Output;
    // Checked before the loop, which reads both lists with one index.
    if (producer.output.size() != producer.power.size()) return -1;
    List<int> wanted = LinesStillWanted(), products, weights;
    for (int i = 0; i < producer.output.size(); ++i) {
        const MergeItem* product = ItemRow(producer.output[i]);
        if (!product || !wanted.Contains(product->in_line)) continue;
        products.push_back(product->id);
        weights.push_back(producer.power[i]);
    }
    // When no output is wanted, the producer's full list is used, so it still gives something.
    return products.empty() ? DrawProduct(producer.output, producer.power) : DrawProduct(products, weights);
}

// Tasks and the debug output have no say here.
int MergeConfigManager::GetOneTimeOutput(const MergeItem& producer) {
    return DrawProduct(producer.timeOutput, producer.timeOutputPower);
}

// The second queue carries on where the first ends. With 3 and 2 entries, counts 0 to 2 read the
// first, 3 and 4 the second, and 5 gives 0. Without a first queue the second isn't read.
int MergeConfigManager::GetMergeLineProductItemId(int id, int productCount) {
    const MergeLine* line = GetMergeLine(id);
    if (!line || line->presetDropQueue.IsNone() || productCount < 0) return 0;
    if (productCount < line->presetDropQueue.size()) return line->presetDropQueue[productCount];
    int later = productCount - line->presetDropQueue.size();
    return later < line->presetDropQueue1.size() ? line->presetDropQueue1[later] : 0;
}

}  // namespace merge
