/*
 * Registers two tour stops, one for each window of the video buffs, and brings the game to where
 * each window belongs before opening it.
 */
#include "game/ui/tour.h"

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/video_buff/ad_unlimited_life_controller.h"
#include "game/cooking/video_buff/level_property_random_buff_notice_controller.h"
#include "game/cooking/video_buff/video_random_buff_model.h"
#include "game/framework/my_main.h"

namespace cooking {

TOUR_STOP(VideoBuff, LevelPropertyRandomBuffNoticeController) {
    tour.Level(1041);
    LevelCollection& level = *MyMain::myGame().GetTinyGame()->Level();
    // Sets the first row directly, so there is no draw and the level's patience and time stay
    // unchanged. The table must be loaded and hold a row.
    VideoRandomBuffModel::Instance().ActivedBuffConfig =
        VideoRandomBuffConfigManager::Instance().VideoRandomBuffConfigs[0];
    LevelPropertyRandomBuffNoticeController::Open(level, {});
}

TOUR_STOP(EndlessLivesForVideo, AdUnlimitedLifeController) {
    tour.Home({.pastLevel = 1041});
    // Opened directly, so neither the number of lives nor the availability of a video is checked.
    AdUnlimitedLifeController::Open();
    tour.leftBy = {"notice/CloseButton"};
}

}  // namespace cooking
