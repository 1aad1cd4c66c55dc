// Divides the main levels into themes, each with a title, a music and a chest. It only answers and remembers: who shows
// a chest pays GetChestReward himself, and then marks it. Themes are switched off, and no screen asks.
#pragma once

#include "engine/scene/node.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_env.h"

namespace engine {
class Image;
}

namespace second_game {

enum class ThemeRestaurantState { Locked, InProgress, Completed, ComingSoon };

struct ThemeRestaurantSystem {
    static constexpr TextView RestaurantAtlas = "SpriteAtlasRestaurantStyle";
    static constexpr bool IsThemeEnabled = false;
    static constexpr int NoTheme = -1;

    struct Range {
        int startLevel, endLevel;
    };
    // Levels won, counted from level 1, of those up to the theme's end.
    struct Progress {
        int current = 0, total = 0;
    };

    static int ThemeCount();
    // Levels beyond the table belong to its last theme.
    static int GetThemeId(int mainLevel);
    static std::optional<Range> GetThemeRange(int themeId);
    static int GetTitleLocId(int themeId);

    // --- where the player stands ---
    static int CurrentThemeId() { return GetThemeId(BrenvikEnv::GetCurrentMainLevel()); }
    // Of the level that he has won last.
    static int SettleThemeId() { return GetThemeId(std::max(1, LevelsWon())); }
    static bool ShouldShowSettleProgress();
    static bool HasNextThemeToUnlock();
    static Text GetCurrentThemeBgm();
    static ThemeRestaurantState GetState(int themeId);
    static Progress GetProgress(int themeId);
    static float GetProgressNormalized(int themeId);

    // --- chests and celebrations ---
    static List<ItemAmount> GetChestReward(int themeId);
    static bool IsChestClaimed(int themeId) { return BrenvikEnv::IsChestClaimed(themeId); }
    static bool CanClaimChest(int themeId);
    static void MarkChestClaimed(int themeId) { BrenvikEnv::MarkChestClaimed(themeId); }
    static bool HasShownUnlock(int themeId) { return BrenvikEnv::HasShownUnlock(themeId); }
    static void MarkUnlockShown(int themeId) { BrenvikEnv::MarkUnlockShown(themeId); }
    // Only the latest that he has completed is ever due; else NoTheme.
    static int GetPendingCelebrationTheme();

    // --- pictures. Where the sprite is missing the image stays, with an error in the log ---
    // The sprite is named after the node and the theme: "Awning_2".
    static void SkinImage(Ref<Node> node, TextView atlas, int themeId = CurrentThemeId());
    static void SetSkinSprite(Ref<Image> image, TextView spriteName);

private:
    static int LevelsWon() { return BrenvikEnv::GetCurrentMainLevel() - 1; }
};

}  // namespace second_game
