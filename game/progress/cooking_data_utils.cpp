#include "game/progress/cooking_data_utils.h"

#include "engine/base/numbers.h"
#include "engine/scene/application.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/my_main.h"
#include "game/framework/systems/notification_manager.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/progress/level_effects.h"
#include "game/progress/remote_map_ids.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/ui/common_windows.h"

namespace progress {

bool CookingDataUtils::IsActivityRestaurant(int mapId) {
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    return map && map->ERestaurantType() != eRestaurantType::Normal;
}

int CookingDataUtils::GetFinishedLevelCount(int mapId) {
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    if (!saved) return 0;
    int count = 0;
    for (const auto& [levelId, result] : saved->LevelResults)
        if (result.Success) ++count;
    return count;
}

int CookingDataUtils::GetMapRewardProgressIndex(int mapId) {
    const StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    return saved ? int{saved->RewardProgress} : 0;
}

void CookingDataUtils::UpdateMapRewardProgress(int mapId) {
    StorageCookUpgradeData* saved = GetStorage<StorageCook>().FindMap(mapId);
    const WorldMapConfig* map = WorldConfigManager::Instance().GetWorldMapConfig(mapId);
    if (!saved || !map) return;
    List<int> counts = map->RewardProgressList();
    int box = saved->RewardProgress;
    if (box + 1 < counts.size() && GetFinishedLevelCount(mapId) >= counts[box]) saved->RewardProgress = box + 1;
}

Task<> CookingDataUtils::PreloadResourcesAsync(int levelId) {
    int mapId = CommonUtils::GetMapIdByLevelId(levelId), remote = CommonUtils::GetRemoteResMapId(mapId);
    for (const char* atlas : {"UIGamePictureAtlas", "UpgradeCommonAtlas", "cooking/Map{0}Atlas/Map{0}Atlas",
                              "cooking/Map{0}GameAtlas/Map{0}GameAtlas"})
        ResourcesManager::Instance().LoadSpriteAtlasVariant(Format(atlas, remote));
    co_await PreloadLevelEffects(mapId);
}

void CookingDataUtils::SwitchToCooking(const framework::TinyGameFsmParam& gameParm) {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Cooking, gameParm);
}

void CookingDataUtils::OpenQuitGame(Function<void()> cancelAction) {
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
                                          .HasCloseButton = false});
}

}  // namespace progress

void CommonUtils::LevelPassed(int levelId) {
    int mapId = GetMapIdByLevelId(levelId);
    StorageCookUpgradeData& map = GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(ToText(mapId));
    map.LevelResults.GetOrAdd(ToText(levelId)).Success = true;
    progress::CookingDataUtils::UpdateMapRewardProgress(mapId);
}
