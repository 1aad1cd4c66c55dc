/*
 * Answers questions about ingredients, characters, sizes and test groups from tables that are
 * loaded on first use. The constructor sets up the four experiments. From then on RowOf turns the
 * player's group into a row of that test's table, and the getters in the header read one column of
 * it or fall back to a default. Lookups that find nothing give null, an empty text or a fixed
 * value, so callers get an answer even without tables.
 */
#include "game/second_game/level/dish_tables.h"

#include "engine/base/random.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

using namespace PlayOneTables;

RECORD(InfiniteLevels)
RECORD(PlayOneTables::Order)
RECORD(PlayOneTables::Ingredient)
RECORD(PlayOneTables::Npc)
RECORD(VisibleRate)
RECORD(AbRow)

void LogUnreadTable(TextView path, TextView error) {
    DebugUtil::LogError("[Brenvik] {0} can't be read: {1}", path, error);
}

// Fills up short lists: a Scale of just [2] becomes (2, 1, 1), and an empty one (1, 1, 1).
static Vec3 VectorOf(const List<float>& numbers, float missing) {
    auto at = [&](int i) { return i < numbers.size() ? numbers[i] : missing; };
    return {at(0), at(1), at(2)};
}

Quat PlayOneTables::Ingredient::GetPickedRotation(const Quat& camera) const {
    // A given rotation is relative to the camera; without one the result is the identity, not the
    // camera's own rotation.
    return Rotation.IsNone() ? Quat() : camera * Quat::Euler(VectorOf(Rotation, 0));
}

Vec3 PlayOneTables::Ingredient::GetPickedPositionOffset() const {
    // A list with fewer than three numbers is ignored as a whole, not filled up.
    return PositionOnList.size() >= 3 ? VectorOf(PositionOnList, 0) : Vec3();
}

Vec3 PlayOneTables::Ingredient::GetScale(float factor) const { return VectorOf(Scale, 1) * factor; }

PlayOneConfigManager::PlayOneConfigManager() {
    auto setUp = [](Experiment& test, TextView key, int lastGroup) {
        if (!ModelConstants::AbTestStatus(key)) return;
        test.groups.Init(key);
        // Each group from -1 up stands for itself, so the configured value can be compared with
        // AbGroupId directly.
        for (int group = -1; group <= lastGroup; ++group) test.groups.Register(ToText(group), ToText(group));
    };
    setUp(hover, ModelConstants::GameLevelHoverTest, 5);
    setUp(visibility, ModelConstants::GameLevelVisibilityTest, 5);
    setUp(orderCharacter, ModelConstants::GameLevelOrderCharacterTest, 5);
    setUp(dda, ModelConstants::GameLevelTest, 9);
}

const AbRow* PlayOneConfigManager::RowOf(Experiment& test) {
    Text group = test.groups.GetConfig();
    // Returns before the table is loaded, so a player without a group costs no read.
    if (group.IsEmpty()) return nullptr;
    return Loaded(test.rows, test.table).Find([&](const AbRow& row) { return row.AbGroupId == group; });
}

bool PlayOneConfigManager::VisibilityEnabled() {
    const AbRow* row = visibilityWarned ? nullptr : GetAbVisibilityConfig();
    if (!row || !row->Enabled) return false;
    // From now on the row isn't looked up again, which keeps the warning to one.
    visibilityWarned = true;
    DebugUtil::LogWarning("[PlayOne] abvisibility 组 {0} 配成了 enabled=true，但可见性计算未移植，按关闭处理",
                          row->AbGroupId);
    return false;
}

PlayOneConfigManager::FreeReviveState PlayOneConfigManager::IsFreeReviveEnabled() {
    return {BrenvikEnv::IsFreeReviveEnabled(), BrenvikEnv::IsFreeReviveEnabled()};
}

const PlayOneTables::Ingredient* PlayOneConfigManager::TryGetByGameItem(int gameItemId) {
    auto* found = IngredientConfig().Find([&](const auto& row) { return row.ItemId == gameItemId; });
    // Item 0 may go without a row, so its absence isn't logged.
    if (!found && gameItemId != 0) DebugUtil::LogError("无法找到道具id为{0}的核心玩法元素配置。", gameItemId);
    return found;
}

Text PlayOneConfigManager::RandomNpcSound(TextView npcName) {
    List<Text> sounds;
    if (auto* npc = Loaded(npcs, "npc").Find([&](const auto& row) { return row.Name == npcName; }))
        for (const Text& piece : Split(npc->SoundPath, ","))
            if (!Trim(piece).IsEmpty()) sounds.push_back(Trim(piece));
    return sounds.empty() ? "" : sounds[SharedRandom().IntBelow(0, sounds.size())];
}

float PlayOneConfigManager::GetScreenRatio(int size) {
    auto* row = Loaded(visibleRates, "visiblerate").Find([&](const auto& each) { return each.ItemSize == size; });
    if (!row) LogMissingRow("VisibleRate", size);
    // A rate of 35 gives 0.35; a size without a row gives 0.5.
    return row ? row->Rate * 0.01f : 0.5f;
}

}  // namespace second_game
