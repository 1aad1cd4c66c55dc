// Who has given a reward. That decides to which window's bars it flies.
#pragma once

#include "game/core/res_host_ui.h"

namespace ui {

// The classes whose rewards don't simply fly to the home screen.
enum class RewardSource {
    Other,
    MoreguestBundleModel,
    StoreUIModel,
    LevelStarProgressBarController,
    CookingFundMainController,
    SpringDayShopController,
    SummerDayShopController,
    DailyLoginMissionMainController,
    SummerDayMainController,
    SummerDayStartUIController,
    SummerDayLevelFailedUIController,
    UIFoodModelController,
    GachaponController,
    FoodAdventureMainController,
    ContinuousPassMainController,
    ExpressCompeteRankingListMainUIController,
    ExpressCompete2021ActivityModel,
    MergeMainController,
    MergeActivityModel,
};

ResHostUI HostOf(RewardSource source);

}  // namespace ui
