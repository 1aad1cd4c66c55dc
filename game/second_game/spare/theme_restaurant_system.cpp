/*
 * Answers questions about themes from the rows of the theme table and from the player's level and
 * marks in BrenvikEnv. A level leads to a theme id, the id to a row and the row to a level range,
 * from which state and progress are worked out anew at each call. Nothing is stored here. A
 * missing table or row gives a neutral answer, such as ComingSoon or a progress of 0.
 */
#include "game/second_game/spare/theme_restaurant_system.h"

#include "engine/ui/image.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/res_tool.h"

namespace second_game {

static const Config<ThemeRestaurant>* ThemeTable() { return BrenvikConfig::GameConfig().ThemeRestaurantConfig(); }

static const ThemeRestaurant* ThemeRow(int themeId) { return ThemeTable() ? ThemeTable()->GetById(themeId) : nullptr; }

static const ThemeRestaurant* LastThemeRow() {
    int count = ThemeRestaurantSystem::ThemeCount();
    return count > 0 ? &(*ThemeTable())[count - 1] : nullptr;
}

static std::optional<ThemeRestaurantSystem::Range> RangeOfTheme(const ThemeRestaurant* row) {
    // A row with fewer than two numbers counts as having no range: the search by level passes over
    // it, and GetState calls it ComingSoon.
    if (!row || row->LevelRange.size() < 2) return std::nullopt;
    return ThemeRestaurantSystem::Range{row->LevelRange[0], row->LevelRange[1]};
}

int ThemeRestaurantSystem::ThemeCount() { return ThemeTable() ? ThemeTable()->Count() : 0; }

int ThemeRestaurantSystem::GetThemeId(int mainLevel) {
    if (ThemeCount() == 0) return 1;
    const ThemeRestaurant* holder = ThemeTable()->Find([mainLevel](const ThemeRestaurant& row) {
        std::optional<Range> range = RangeOfTheme(&row);
        return range && range->startLevel <= mainLevel && mainLevel <= range->endLevel;
    });
    // At least one row exists here, so LastThemeRow is not null. It takes any level that no range
    // holds, even one below the first range.
    return (holder ? holder : LastThemeRow())->Id;
}

std::optional<ThemeRestaurantSystem::Range> ThemeRestaurantSystem::GetThemeRange(int themeId) {
    return RangeOfTheme(ThemeRow(themeId));
}

int ThemeRestaurantSystem::GetTitleLocId(int themeId) {
    const ThemeRestaurant* row = ThemeRow(themeId);
    return row ? row->Title : 0;
}

// --- where the player stands -----------------------------------------------------------------------------------------

bool ThemeRestaurantSystem::ShouldShowSettleProgress() {
    std::optional<Range> range = GetThemeRange(GetThemeId(LevelsWon()));
    // Past the table GetThemeId still gives the last theme, and this check then turns false: if
    // that ends at 100, the answer is true with 100 levels won and false with 101.
    return range && range->endLevel >= LevelsWon();
}

bool ThemeRestaurantSystem::HasNextThemeToUnlock() {
    std::optional<Range> last = RangeOfTheme(LastThemeRow());
    return last && LevelsWon() < last->endLevel;
}

Text ThemeRestaurantSystem::GetCurrentThemeBgm() {
    const ThemeRestaurant* row = ThemeRow(CurrentThemeId());
    return row ? row->Bgm : Text();
}

ThemeRestaurantState ThemeRestaurantSystem::GetState(int themeId) {
    using enum ThemeRestaurantState;
    std::optional<Range> range = GetThemeRange(themeId);
    if (!range) return ComingSoon;
    // The end is asked first, since a theme whose end is passed has its start behind it too and
    // would otherwise read as InProgress.
    if (BrenvikEnv::IsPassedLevel(range->endLevel)) return Completed;
    return BrenvikEnv::IsArriveLevel(range->startLevel) ? InProgress : Locked;
}

ThemeRestaurantSystem::Progress ThemeRestaurantSystem::GetProgress(int themeId) {
    std::optional<Range> range = GetThemeRange(themeId);
    // The theme's start plays no part: for levels 11 to 20 with 15 won this gives 15 of 20, which
    // GetProgressNormalized turns into 0.75.
    return range ? Progress{std::max(0, std::min(LevelsWon(), range->endLevel)), range->endLevel} : Progress();
}

float ThemeRestaurantSystem::GetProgressNormalized(int themeId) {
    auto [current, total] = GetProgress(themeId);
    return total > 0 ? float(current) / float(total) : 0;
}

// --- chests and celebrations -----------------------------------------------------------------------------------------

List<ItemAmount> ThemeRestaurantSystem::GetChestReward(int themeId) {
    const ThemeRestaurant* row = ThemeRow(themeId);
    return row ? PairUp(row->RewardItemIds, row->RewarditemCnt) : List<ItemAmount>();
}

bool ThemeRestaurantSystem::CanClaimChest(int themeId) {
    return GetState(themeId) == ThemeRestaurantState::Completed && !IsChestClaimed(themeId);
}

int ThemeRestaurantSystem::GetPendingCelebrationTheme() {
    // Goes backwards from the last row, and the first completed theme found decides alone. If 1
    // and 2 are completed and only 2 was shown, the answer is NoTheme. This relies on rows that
    // stand in rising order of levels.
    for (int i = ThemeCount() - 1; i >= 0; --i)
        if (int id = (*ThemeTable())[i].Id; GetState(id) == ThemeRestaurantState::Completed)
            return HasShownUnlock(id) ? NoTheme : id;
    return NoTheme;
}

// --- pictures --------------------------------------------------------------------------------------------------------

void ThemeRestaurantSystem::SkinImage(Ref<Node> node, TextView atlas, int themeId) {
    if (!node) return;
    Ref<Image> image = node->Get<Image>();
    if (!image) return DebugUtil::LogError("[ThemeRestaurant] 换皮失败：节点 {0} 无 Image", node->Name());
    if (Ref<Sprite> sprite = ResTool::GetSprite(atlas, Format("{0}_{1}", node->Name(), themeId)))
        image->sprite = sprite;
    else
        DebugUtil::LogError("[ThemeRestaurant] 换皮失败：图集 {0} 无 {1}_{2}", atlas, node->Name(), themeId);
}

void ThemeRestaurantSystem::SetSkinSprite(Ref<Image> image, TextView spriteName) {
    if (!image) return;
    if (Ref<Sprite> sprite = ResTool::GetSprite(RestaurantAtlas, spriteName))
        image->sprite = sprite;
    else
        DebugUtil::LogError("[ThemeRestaurant] 取图失败：{0}/{1}", RestaurantAtlas, spriteName);
}

}  // namespace second_game
