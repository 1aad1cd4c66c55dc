/*
 * Decides where a Play button leads and opens the level window there, and answers small questions
 * on restaurants, reward boxes and saved settings. A start by map goes through GoalIn or
 * GetPlayGoal, which settle on a map, a level and a tab, and then through ControllerOfMap to the
 * controller that opens the window. The class keeps no state of its own: it reads the models of
 * ClientMgr, the config managers and the save. CommonUtils::LevelPassed writes a level's success
 * into that save and then moves the reward box on.
 */
#include "game/progress/cooking_data_utils.h"

#include "engine/base/numbers.h"
#include "engine/scene/application.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/device/device_helper.h"
#include "game/core/utils/data_utils.h"
#include "game/framework/my_main.h"
#include "game/framework/small_states.h"
#include "game/framework/systems/notification_manager.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/client_mgr.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/remote_map_ids.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"

namespace progress {

// --- entering a restaurant -------------------------------------------------------------------------------------------

static const RestaurantModelController* ControllerOfMap(int mapId) {
    Ref<RestaurantModelManager> manager = ClientMgr::Instance().RestaurantModelManager;
    return manager ? manager->GetController(mapId) : nullptr;
}

// Asks for the whole area, its other restaurants included, so one incomplete neighbour makes the
// map count as not ready. A map in no area is judged by its own resources.
static bool AreaNeedsDownload(int mapId) {
    int areaId = CookingDataUtils::GetAreaIdOfMap(mapId);
    AssetCheckManager& check = AssetCheckManager::Instance();
    return !(areaId < 0 ? check.GetMapResNeedToDownload(mapId) : check.GetAreaResNeedToDownload(areaId)).empty();
}

// Steps back one map at a time: asked for map 5 with the areas of 5 and 4 incomplete, it settles
// on 3. Map 1 ends the search and is taken without a check.
static PlayGoal GoalIn(int mapId) {
    while (mapId > 1 && AreaNeedsDownload(mapId)) --mapId;
    // 0 means no challenge. Otherwise the challenge's map replaces the one found above, without a
    // download check, and the tab becomes ExtraMode.
    int challenged = ExtraModeManager::Instance().LastRunningMapId;
    if (challenged) mapId = challenged;
    const RestaurantModel* restaurant = ClientMgr::Instance().GetRestaurantModel(mapId);
    return {mapId, restaurant ? RestaurantUtils::FindLevel(*restaurant) : nullptr,
            challenged ? OpenLevelUIEvent::Tab::ExtraMode : OpenLevelUIEvent::Tab::Level};
}

// Tries in turn a level in the newest restaurant, the first earlier level with stars left, the
// newest window if a configured next world is still locked, and the latest restaurant with a
// challenge playable today. If all fail, the newest restaurant comes back without a level. Both
// searches stay at or below newest.MapId, so they don't offer a later restaurant that GoalIn
// passed over for its download.
PlayGoal CookingDataUtils::GetPlayGoal() {
    PlayGoal newest = GoalIn(GetNewestRestaurantId());
    if (newest.Level || newest.Tab == OpenLevelUIEvent::Tab::ExtraMode) return newest;
    if (Ref<WorldModel> world = ClientMgr::Instance().WorldModel())
        for (LevelModel* level : world->MainLevels)
            if (level->MapId() < newest.MapId && level->HasStarsLeft()) return {level->MapId(), level};
    // Its window has the way into a world that waits.
    ClientMgr& client = ClientMgr::Instance();
    if (WorldConfigManager::Instance().GetWorldConfig(client.CurrWorldId + 1) && !client.IsNextWorldUnlocked())
        return newest;
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    challenges.ResetTime();
    for (int mapId = newest.MapId; mapId > 0; --mapId)
        if (challenges.CanBePlayedToday(mapId)) return {mapId, nullptr, OpenLevelUIEvent::Tab::ExtraMode};
    return newest;
}

// A restaurant's last level stands for the next restaurant's first, which its keys open.
LevelModel* CookingDataUtils::GetLevelShownAt(const PlayGoal& goal) {
    Ref<WorldModel> world = ClientMgr::Instance().WorldModel();
    List<LevelModel*> levels = world ? world->GetLevelsOfMap(goal.MapId) : List<LevelModel*>();
    if (levels.empty()) return nullptr;
    const List<LevelModel*>& all = world->MainLevels;
    List<int> openMaps = ClientMgr::Instance().GetUnlockMapIds();
    // Scans the map's levels and one beyond, cut at the end of the list: levels at 10 to 14 are
    // searched through 15, or through 14 if that is the last. A key box is taken only if it can be
    // paid for and its own map is open, which matters for the one beyond.
    for (int i = all.IndexOf(levels.front()); i <= std::min(all.IndexOf(levels.back()) + 1, all.size() - 1); ++i)
        if (all[i]->LevelState == LevelState::KeyBox && RestaurantUtils::CanPayFor(*all[i]) &&
            openMaps.Contains(all[i]->MapId()))
            return all[i];
    return goal.Level ? goal.Level.Get() : levels.back();
}

void CookingDataUtils::OpenCookingStart(int mapId) {
    bool isNewest = mapId == DataUtils::GetInvalId();
    if (!isNewest && !DataUtils::IsIdValid(mapId)) return;
    // The goal may name another map than the one asked for, so the controller is looked up by
    // goal.MapId.
    PlayGoal goal = isNewest ? GetPlayGoal() : GoalIn(mapId);
    if (const RestaurantModelController* restaurant = ControllerOfMap(goal.MapId))
        restaurant->OpenLevelProperty(goal.Tab, goal.Level, true);
}

// Takes the level as given: no check for downloads and no detour to a challenge, unlike the
// overload above.
void CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab tab, int levelId) {
    if (const RestaurantModelController* restaurant = ControllerOfMap(CommonUtils::GetMapIdByLevelId(levelId)))
        restaurant->OpenLevelProperty(tab, levelId);
}

void CookingDataUtils::RefreshLevelProperty(int mapId) {
    if (const RestaurantModelController* restaurant = ControllerOfMap(mapId)) restaurant->OpenLevelProperty(false);
}

void CookingDataUtils::SwitchToCooking(const TinyGameFsmParam& gameParm) {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Cooking, gameParm);
}

// The atlases go by the remote map id, the effects by the local one. A remote id of 7 fills both
// places in a path, as in cooking/Map7Atlas/Map7Atlas; the first two names have no place to fill.
Task<> CookingDataUtils::PreloadResourcesAsync(int levelId) {
    int mapId = CommonUtils::GetMapIdByLevelId(levelId), remote = CommonUtils::GetRemoteResMapId(mapId);
    for (const char* atlas : {"UIGamePictureAtlas", "UpgradeCommonAtlas", "cooking/Map{0}Atlas/Map{0}Atlas",
                              "cooking/Map{0}GameAtlas/Map{0}GameAtlas"})
        ResourcesManager::Instance().LoadSpriteAtlasVariant(Format(atlas, remote));
    co_await PreloadLevelEffects(mapId);
}

// --- restaurants -----------------------------------------------------------------------------------------------------

int CookingDataUtils::GetCurrentMapId() {
    return CommonUtils::GetMapIdByLevelId(ClientMgr::Instance().MainCurrentLevelId);
}

// The highest unlocked id, not a count: with 1, 2 and 4 open it gives 4, and IsQVMapUnlock then
// accepts 3 as well. It is 1 when there is no world model or nothing is open.
int CookingDataUtils::GetNewestRestaurantId() {
    int newest = 1;
    if (Ref<WorldModel> world = ClientMgr::Instance().WorldModel())
        for (const RestaurantModel* restaurant : world->Restaurants)
            if (!restaurant->IsActivityRestaurant() && !restaurant->IsLocked())
                newest = std::max(newest, restaurant->MapId());
    return newest;
}

bool CookingDataUtils::TryShowUnlockQVMap(int mapId) {
    if (IsQVMapUnlock(mapId)) return false;
    ShowLockedRestaurant(mapId);
    return true;
}

int CookingDataUtils::GetAreaIdOfMap(int mapId) {
    const DecorationConfigManager& town = DecorationConfigManager::Instance();
    for (const TableWorlds& world : town.WorldConfigs)
        for (int areaId : world.areaIds)
            if (const TableAreas* area = town.GetAreaConfig(areaId); area && area->mapIds.Contains(mapId))
                return areaId;
    return -1;
}

// An unknown map counts as Normal, so IsActivityRestaurant is false for it.
eRestaurantType CookingDataUtils::GetRestaurantType(int mapId) {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    return map ? map->ERestaurantType() : eRestaurantType::Normal;
}

ResourceId CookingDataUtils::GetResourceId(int mapId) {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    return ResourceId(map ? map->ResourceId : 0);
}

// Spends no keys and records nothing; ClientMgr calls it after the payment. An id without a model
// is ignored.
void CookingDataUtils::TryUnlockRestaurant(int restaurantId) {
    if (RestaurantModel* restaurant = ClientMgr::Instance().GetRestaurantModel(restaurantId)) restaurant->Refresh();
}

// --- boxes -----------------------------------------------------------------------------------------------------------

int CookingDataUtils::GetFinishedLevelCount(int mapId) {
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    if (!saved) return 0;
    int count = 0;
    // Success adds 1 or 0. Level ids are stored as text, and one that doesn't parse is looked up
    // as 0.
    for (const auto& [levelId, result] : saved->LevelResults)
        count += result.Success && !ExtraModeManager::Instance().IsExtraModeLevel(mapId, ParseInt(levelId).value_or(0));
    return count;
}

int CookingDataUtils::GetMapRewardProgressIndex(int mapId) {
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    return saved ? int{saved->RewardProgress} : 0;
}

// Entry i is the number of won levels that opens box i; the list is empty for an unknown map.
static List<int> BoxTargetsOfMap(int mapId) {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    return map ? map->RewardProgressList() : List<int>();
}

int CookingDataUtils::GetMapRewardProgress(int mapId) {
    List<int> targets = BoxTargetsOfMap(mapId);
    int box = GetMapRewardProgressIndex(mapId);
    return box < targets.size() ? targets[box] : 0;
}

// Moves one box per call at most. With targets 5, 10 and 15 and 12 wins, box 0 becomes 1, and only
// another call makes it 2; there it stays, since no later box exists.
void CookingDataUtils::UpdateMapRewardProgress(int mapId) {
    StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    if (!saved) return;
    List<int> targets = BoxTargetsOfMap(mapId);
    int box = saved->RewardProgress;
    if (box + 1 < targets.size() && GetFinishedLevelCount(mapId) >= targets[box]) saved->RewardProgress = box + 1;
}

// --- the level list --------------------------------------------------------------------------------------------------

MapTabShowState CookingDataUtils::GetMapTabShowState() {
    // On full-screen iOS devices the strip is unfolded whatever the save says, so toggling there
    // changes only the stored flag.
    bool isFolded = GetStorage<StorageCook>().IsHideMapTab && !DeviceHelper::IsFullScreenIOS();
    return isFolded ? MapTabShowState::PullBack : MapTabShowState::Expansion;
}

void CookingDataUtils::UpdateMapTabShowState() {
    StorageCook& cook = GetStorage<StorageCook>();
    cook.IsHideMapTab = !cook.IsHideMapTab;
}

// A next round in the current map takes precedence, so the restaurant hint shows only when that
// round lies elsewhere.
ShowKeyTextType CookingDataUtils::GetShowKeyTextType(int toggleType) {
    const ClientMgr& client = ClientMgr::Instance();
    if (!client.HasUnlockRounds(toggleType)) return ShowKeyTextType::None;
    if (client.IsNextUnlockRoundInCurrentMap(toggleType)) return ShowKeyTextType::UnlockLevels;
    return client.HasUnlockRestaurants(toggleType) ? ShowKeyTextType::UnlockRestaurant : ShowKeyTextType::None;
}

// --- the application -------------------------------------------------------------------------------------------------

void CookingDataUtils::SetStorageExtensionData(TextView key, const Text& value) {
    // Before the storage is initialised a write is dropped silently, and a read gives "".
    if (StorageManager::Instance().Inited()) GetStorage<StorageGlobal>().Extension.Set(key, value);
}

Text CookingDataUtils::GetStorageExtensionData(TextView key) {
    return StorageManager::Instance().Inited() ? GetStorage<StorageGlobal>().Extension.Get(key, "") : "";
}

void CookingDataUtils::OpenQuitGame(Function<void()> cancelAction) {
    // Notifications are registered first, while the game is still running to do it.
    auto quit = [] {
        NotificationManager::Instance().RegistLocalNotifications();
        Application::Current().Quit();
    };
    LocalizationManager& texts = LocalizationManager::Instance();
    CommonUtils::OpenCommonConfirmWindow({.DescString = texts.GetLocalizedString("&key.UI_quit_game_tips_text"),
                                          .OKCallback = quit,
                                          .OKButtonText = texts.GetLocalizedString("&key.UI_button_yes"),
                                          .HasCancelButton = true,
                                          .CancelCallback = cancelAction,
                                          .CancelButtonText = texts.GetLocalizedString("&key.UI_button_no"),
                                          .FavoursCancel = true,
                                          .HasCloseButton = false});
}

void CookingDataUtils::BackToLogin() {
    UIManager::Instance().ClearAllWindows();
    // When StopIntroVideo returns true, the way leads through the Transition state with Login as
    // its target; otherwise Login follows directly.
    if (StopIntroVideo())
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Transition, FsmParamTransition(FsmStateType::Login));
    else
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
}

void CookingDataUtils::TransformDelayWork(Ref<Node> node, float delayTime, Function<void()> action) {
    CommonUtils::TransformDelayWork(node, delayTime, std::move(action));
}

}  // namespace progress

// The result must be set before the box is updated, because that step counts the stored successes.
// Winning the same level again sets the same entry and doesn't raise the count. GetOrAdd creates
// missing entries, so a first win needs no preparation.
void CommonUtils::LevelPassed(int levelId) {
    int mapId = GetMapIdByLevelId(levelId);
    StorageCookUpgradeData& map = GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(ToText(mapId));
    map.LevelResults.GetOrAdd(ToText(levelId)).Success = true;
    progress::CookingDataUtils::UpdateMapRewardProgress(mapId);
}
