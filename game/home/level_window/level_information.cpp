/*
 * Fills the title, stars and prizes of the start panel from a LevelStartModel. Both classes take
 * their key icon from SmallKeyOf, so the icons agree for one level. Both also treat Reunlock
 * apart: the stars and keys vanish as a group, and the key prize is withheld.
 */
#include "game/home/level_window/level_information.h"

#include "game/assets/resources_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/home/level_window/level_cell_controller.h"
#include "game/progress/cooking_data_utils.h"

namespace home {

static Ref<Sprite> SmallKeyOf(const CopyConfig& level) {
    bool isSecondKind = CookingDataUtils::GetResourceId(level.RestaurantId()) == ResourceId::NewKey;
    return ResourcesManager::Instance().GetSpriteVariant(
        "CommonGameAtlas", isSecondKind ? "Icon_Small_Currency_KeyWorld2_2" : "Icon_Small_Currency_Key_2");
}

void LevelStars::Refresh(const LevelStartModel& model) {
    int look = LookOfMode(*model.Row);
    // Exactly one title stays on. The parent is switched, which takes along whatever else hangs
    // under it.
    for (int i = 0; i < std::ssize(view.titles); ++i) view.titles[i].node->Parent()->SetActive(i == look);
    view.titles[look]->SetText(model.Title());

    const LevelModel& level = *model.TheLevelModel;
    view.states->SetActive(level.LevelState != LevelState::Reunlock);
    for (int i = 0; i < SubLevelCount; ++i) {
        // A level without a star count lights none; with two stars, 0 and 1 light up.
        view.stars[i]->SetActive(i < StarsOfLevel(level).value_or(0));
        view.keys[i]->sprite = SmallKeyOf(*model.Row);
        view.keys[i].node->Parent()->SetActive(HoldsKeyOn(level, i));
    }
}

// A share of the takings comes on top of the coins. A level that is offered again gives nothing else.
void LevelPrizes::Refresh(const LevelStartModel& model) {
    const CopyConfig& level = *model.Row;
    const WorldMapConfig& map = *WorldConfigManager::Instance().GetWorldMapConfig(level.RestaurantId());
    bool isFirstTime = model.TheLevelModel->LevelState != LevelState::Reunlock;
    view.coins->SetText(Format("{0}+", map.BasicCoinReward[int(level.LevelMode())]));
    view.keyIcon->sprite = SmallKeyOf(level);
    view.keys->SetText(ToText(level.UnlockFragment));
    // A level that gives no keys hides the place rather than showing 0.
    view.keys.node->Parent()->SetActive(isFirstTime && level.UnlockFragment > 0);
}

}  // namespace home
