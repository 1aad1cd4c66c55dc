/*
 * Searches the levels of the current world by different rules and hands the result to the
 * restaurant that owns the level, or spends keys on key boxes. Most searches end in ShowFoundLevel
 * and so in OnLevelFound, which accepts null and then does nothing; FindLevel only returns its
 * choice. The order of the world's level list matters throughout, because the searches take the
 * first or the last match. Paying goes through one of two methods, which differ in the event they
 * send.
 */
#include "game/progress/start/restaurant_utils.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/texts/localization_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/progress/upgrades/upgrade_detail_model.h"
#include "game/ui/common_windows.h"

namespace progress {

using LevelRule = bool (*)(const LevelModel&);

// Needs a current world model; the list is the model's own and not a copy.
static const List<LevelModel*>& LevelsOfWorld() { return ClientMgr::Instance().WorldModel()->Levels; }

static void ShowFoundLevel(LevelModel* level) {
    RestaurantUtils::OnLevelFound(ClientMgr::Instance().RestaurantModelManager, level);
}

// --- the level of a restaurant ---------------------------------------------------------------------------------------

// Whether a key lies on one of the `ahead` sub-levels that come next.
static bool HasKeyWithin(const LevelModel& level, int ahead) {
    // The distance from Normal is the index of the next sub-level: 0 for Normal, 1 for Star1, 2
    // for Star2. States before Normal come out negative and are turned away below.
    int next = int(level.LevelState) - int(LevelState::Normal);
    if (level.KeyState != KeyState::Normal || next < 0) return false;
    // The end is capped at SubLevelCount, so asking for SubLevelCount ahead means all that remain.
    // A level at Star1 asked for one ahead looks at index 1 alone.
    for (int sub = next; sub < std::min(next + ahead, SubLevelCount); ++sub)
        if (level.GetSublevelConfig(sub).UnlockFragment > 0) return true;
    return false;
}

static bool IsAffordableKeyBox(const LevelModel& level) {
    return level.LevelState == LevelState::KeyBox && RestaurantUtils::CanPayFor(level);
}

// The first rule that any level meets decides.
constexpr LevelRule LevelPreferences[] = {
    [](const LevelModel& level) { return level.LevelState == LevelState::Normal; },
    [](const LevelModel& level) { return HasKeyWithin(level, 1); },
    [](const LevelModel& level) { return HasKeyWithin(level, SubLevelCount); },
    IsAffordableKeyBox,
    [](const LevelModel& level) { return level.LevelState == LevelState::Star1; },
    [](const LevelModel& level) { return level.LevelState == LevelState::Star2; },
};

// Tries the restaurant's own levels by preference, then those offered again, and last the key box
// that follows the restaurant.
LevelModel* RestaurantUtils::FindLevel(const RestaurantModel& restaurantModel) {
    List<LevelModel*> levels = ClientMgr::Instance().WorldModel()->GetLevelsOfMap(restaurantModel.MapId());
    if (levels.empty()) return nullptr;
    // Rules are the outer loop, so a stronger rule met by a late level beats a weaker one met by
    // an early level. If the first level is at Star1 without a key and the second is at Star2 with
    // a key next, the second is returned.
    for (LevelRule rule : LevelPreferences)
        for (LevelModel* level : levels)
            if (rule(*level)) return level;
    // Read from the back, so the last level of this kind is chosen, unlike in the rules above.
    for (int i = levels.size() - 1; i >= 0; --i)
        if (levels[i]->LevelState == LevelState::Reunlock) return levels[i];

    const List<LevelModel*>& all = LevelsOfWorld();
    int following = all.IndexOf(levels.back()) + 1;
    // The box after the restaurant's last level belongs to what comes next in the world. The
    // answer is still this restaurant's last level, and only if the keys suffice for that box. At
    // the end of the world there is no following level.
    return following < all.size() && IsAffordableKeyBox(*all[following]) ? levels.back() : nullptr;
}

int RestaurantUtils::FindFinishedLevelCount(int mapId) {
    int stars = 0;
    // Each level adds its distance from Normal, so Star2 adds 2. The clamp makes states before
    // Normal add 0 and stops any later state at SubLevelCount.
    for (const LevelModel* level : ClientMgr::Instance().WorldModel()->GetLevelsOfMap(mapId))
        stars += Clamp(int(level->LevelState) - int(LevelState::Normal), 0, SubLevelCount);
    return stars;
}

// --- sending the player to a level -----------------------------------------------------------------------------------

void RestaurantUtils::OnLevelFound(Ref<RestaurantModelManager> worldController, Ref<LevelModel> levelModel) {
    // Callers pass on a search that found nothing, so null must be accepted here.
    if (!worldController || !levelModel) return;
    if (const RestaurantModelController* restaurant = worldController->GetController(levelModel->MapId()))
        restaurant->OpenLevelProperty(OpenLevelUIEvent::Tab::Level, levelModel, false);
}

int RestaurantUtils::FindLevelNewest(const Function<bool(const LevelModel&)>& isLevelModelOK) {
    LevelModel* newest = nullptr;
    for (LevelModel* level : LevelsOfWorld()) {
        bool givesMore = level->LevelState >= LevelState::Normal && level->LevelState != LevelState::Star3;
        // A level that has a star is open, whichever sub-level it presents.
        if (!givesMore || !CommonUtils::IsLevelUnlocked(level->FirstLevelId)) continue;
        // Each match overwrites the one before, which leaves the last in list order. An empty test
        // lets every level through.
        if (!isLevelModelOK || isLevelModelOK(*level)) newest = level;
    }
    int levelId = newest ? newest->LevelId() : -1;
    ShowFoundLevel(newest);
    return levelId;
}

void RestaurantUtils::FindKey() {
    Ref<RestaurantModelManager> world = ClientMgr::Instance().RestaurantModelManager;
    // Without a manager the controller is null as well, so a single test covers both cases.
    if (const auto* restaurant = world ? world->GetController(CookingDataUtils::GetCurrentMapId()) : nullptr)
        restaurant->OnScroll2FirstKeyLevel();
}

static bool IsOfferedAgain(const LevelModel& level) {
    return std::ranges::any_of(level.SubLevels,
                               [](const CopyConfig* row) { return CommonUtils::IsReunlockLevel(row->LevelId); });
}

// Keeps two candidates in one pass, the last match in the model's own restaurant and the last in
// those with a lower map id. The own restaurant wins even when both exist; restaurants with a
// higher id are not considered.
void RestaurantUtils::FindExtraLevel(const LevelModel& model) {
    if (!ClientMgr::Instance().GetRestaurantModel(model.MapId())) return;
    LevelModel *here = nullptr, *earlier = nullptr;
    for (LevelModel* level : LevelsOfWorld())
        if (level->MapId() <= model.MapId() && IsOfferedAgain(*level))
            (level->MapId() == model.MapId() ? here : earlier) = level;
    if (here || earlier) return ShowFoundLevel(here ? here : earlier);

    LocalizationManager& texts = LocalizationManager::Instance();
    // Nothing is offered again, so the player is asked first, and the newest level is looked up
    // only when the button is pressed.
    CommonUtils::OpenCommonConfirmWindow({.DescString = texts.GetLocalizedString("&key.UI_game_level_tips_1"),
                                          .OKCallback = [] { FindLevelNewest(); },
                                          .OKButtonText = texts.GetLocalizedString("&key.UI_gallery_go_level")});
}

void RestaurantUtils::FindLevelFromCookerLevelUpAtRestaurantUI(const UpgradeDetailModel& detailModel) {
    for (LevelModel* level : LevelsOfWorld()) {
        // Levels before the one that unlocks the cooker are skipped. From there the first that
        // lacks a star or is offered again is shown; if there is none, no window opens.
        if (level->LevelId() < detailModel.TheItemModel->UnlockLevelId) continue;
        if (level->LevelState != LevelState::Star3 || CommonUtils::IsReunlockLevel(level->LevelId()))
            return ShowFoundLevel(level);
    }
}

// --- paying keys -----------------------------------------------------------------------------------------------------

bool RestaurantUtils::CanPayFor(const LevelModel& keyBox) { return KeyModel::PlayerKeys() >= keyBox.KeysCost(); }

void RestaurantUtils::UnlockRoundOf(const LevelModel& keyBox) {
    // One id serves both the payment and the event, so listeners hear of the level that was paid
    // for.
    int levelId = keyBox.LevelId();
    ClientMgr::Instance().UnlockRoundByLevelId(levelId, keyBox.KeysCost(), true);
    EventDispatcher::Instance().DispatchEvent(UnlockNewRoundEvent(levelId));
}

void RestaurantUtils::UnlockRestaurantOf(const LevelModel& keyBox) {
    int mapId = ClientMgr::Instance().UnlockRoundByLevelId(keyBox.LevelId(), keyBox.KeysCost(), true);
    EventDispatcher::Instance().DispatchEvent(UnlockNewRestaurantEvent(mapId));
    // The qualifier is needed: without it the name would mean this class's own
    // TryUnlockRestaurant, which also takes a map id and would start the whole pass again.
    CookingDataUtils::TryUnlockRestaurant(mapId);
}

void RestaurantUtils::TryUnlockRestaurant(int currentQVMapId) {
    for (const LevelModel* level : LevelsOfWorld()) {
        // The keys are compared anew for each box, since an earlier payment may leave too few.
        // With 5 keys and two boxes of 3, the first is paid and the second then has to wait.
        if (!IsAffordableKeyBox(*level)) continue;
        // The map the caller names decides which event goes out: a new round for a box there, a
        // new restaurant for a box anywhere else.
        if (level->MapId() == currentQVMapId) {
            UnlockRoundOf(*level);
        } else {
            ReportRestaurantKeyBox(*level);
            UnlockRestaurantOf(*level);
        }
    }
}

void ReportRestaurantKeyBox(const LevelModel& keyBox) {
    constexpr int SecondRestaurant = 2;
    if (keyBox.MapId() == SecondRestaurant) BiUtil::SendGameEvent(GameEventType::GameEventFteUnlockMapTapBox);
}

}  // namespace progress
