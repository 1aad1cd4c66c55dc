/*
 * Turns the id and count columns of the tables into lists fit for display: pairs them, drops or
 * opens what cannot be shown as it is, adds up duplicates and writes the counts as text. Items of
 * unlimited time are special throughout, as their count is multiplied by the second effect
 * parameter to give a duration.
 */
#include "game/second_game/store/reward_lists.h"

#include <stdexcept>
#include "engine/base/map.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

using Brenvik::Item;

static bool IsUnlimitedTime(const Item* item) { return item && item->IsUnlimitedTime(); }

Text RewardCountText(const Item* item, int count, TextView prefix) {
    if (!IsUnlimitedTime(item)) return Text(prefix) + core::Utils::FormatNumber(count);
    // A count of 2 with a parameter of 3600 gives 7200. The count is widened first, so that the
    // product cannot overflow an int; `prefix` is not used for durations.
    return Brenvik::Utils::FormatInfiniteItemTimeStamp(int64_t(count) * item->EffectParam[1]);
}

List<ItemAmount> ModelUtility::ParseRwd(const List<int>& id, const List<int>& num) {
    if (id.size() != num.size())
        DebugUtil::LogError("[Brenvik] 奖励配置的 id/数量 长度不一致: {0} vs {1}", id.size(), num.size());
    return PairUp(id, num);
}

List<ItemAmount> ModelUtility::FilterRewards(const List<ItemAmount>& items, bool isBox) {
    List<ItemAmount> kept;
    for (auto [id, count] : items) {
        const Item* row = BrenvikConfig::GameConfig().FindItem(id);
        if (!row) {
            DebugUtil::LogError("[Brenvik] 奖励里的道具在 item 表中不存在: {0}", id);
        } else if (row->ItemKind != Brenvik::ItemKind::CardBag) {
            kept.push_back({id, count});
        } else if (!isBox) {
            // The parameters need at least three integers, of which the second is the item and the
            // third its count: "5,101,3" shows three of item 101.
            List<int> content = ParseItemKindParam(row->ItemKindParam);
            kept.push_back({content[1], content[2]});
        }
    }
    return kept;
}

List<ItemAmount> ModelUtility::MergeGenericItem(const List<ItemAmount>& itemList) {
    const Config<Item>* table = BrenvikConfig::GameConfig().ItemConfig();
    if (!table) return {};
    Map<int, int> times, others;
    for (auto [id, count] : itemList) {
        const Item* row = table->GetById(id);
        // The unit of a kind has the same first effect parameter and a second one of 1. The lambda
        // reads `row` without a check, so it may be used only once IsUnlimitedTime has ruled out
        // null.
        auto isItsUnit = [row](const Item& other) {
            return IsUnlimitedTime(&other) && other.EffectParam[0] == row->EffectParam[0] && other.EffectParam[1] == 1;
        };
        // Two items of 1800 and one of 3600 of the same kind become 2 * 1800 + 3600 = 7200 of
        // their unit. An id without a row counts as an ordinary item and keeps its id; a timed
        // kind without a unit item adds nothing.
        if (!IsUnlimitedTime(row))
            others[id] += count;
        else if (const Item* unit = table->Find(isItsUnit))
            times[unit->Id] += count * row->EffectParam[1];
    }
    List<ItemAmount> merged;
    // The order of these two maps puts the times in front.
    for (const Map<int, int>* totals : {&times, &others})
        for (auto [id, count] : *totals) merged.push_back({id, count});
    return merged;
}

List<int> ModelUtility::ParseItemKindParam(TextView param) {
    List<int> numbers;
    for (const Text& piece : Split(param, ",")) {
        std::optional<int> number = ParseInt(piece);
        // A bad piece stops the parsing rather than being skipped, since callers read the numbers
        // by position.
        if (!number) throw std::invalid_argument("an item's parameters are not all integers");
        numbers.push_back(*number);
    }
    return numbers;
}

bool ModelUtility::IsRegLongerThanDay(int day, int64_t useTs) {
    int64_t installed = BrenvikEnv::GetInstallAtTimestamp();
    // An installation time of 0 or less counts as unknown and answers false. The comparison is
    // strict, so exactly `day` days after the installation is still false.
    return installed > 0 && useTs > installed + day * BrenvikTime::DaySeconds;
}

}  // namespace second_game
