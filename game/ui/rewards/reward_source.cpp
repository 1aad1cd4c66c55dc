/*
 * Tells which window's bars a reward flies to, by a fixed table from its source to a host. Several
 * sources may share one host, as the two Merge ones do, and what has no host of its own ends at
 * the main one.
 */
#include "game/ui/rewards/reward_source.h"

namespace ui {

ResHostUI HostOf(RewardSource source) {
    using enum RewardSource;
    // There is no default case, so a compiler that checks switches over enums can warn when a new
    // source is left out.
    switch (source) {
        case MoreguestBundleModel:
        case StoreUIModel:
            return ResHostUI::Shop;
        case LevelStarProgressBarController:
            return ResHostUI::LevelWinUI;
        case CookingFundMainController:
            return ResHostUI::BeginnerHelp;
        case SpringDayShopController:
            return ResHostUI::SpringDayShopUI;
        case SummerDayShopController:
            return ResHostUI::SummerDayShopUI;
        case DailyLoginMissionMainController:
            return ResHostUI::DailyLoginMission;
        case SummerDayMainController:
            return ResHostUI::SummerDayMainUI;
        case SummerDayStartUIController:
            return ResHostUI::SummerDayStartUI;
        case SummerDayLevelFailedUIController:
            return ResHostUI::SummerDayLevelFailedUI;
        case UIFoodModelController:
            return ResHostUI::FoodModelUI;
        case GachaponController:
            return ResHostUI::Gacha;
        case FoodAdventureMainController:
            return ResHostUI::FoodAdventrueMainUI;
        case ContinuousPassMainController:
            return ResHostUI::ContinuousPassMainUI;
        case ExpressCompeteRankingListMainUIController:
        case ExpressCompete2021ActivityModel:
            return ResHostUI::ExpressCompeteMainUI;
        case MergeMainController:
        case MergeActivityModel:
            return ResHostUI::MergeMainUI;
        case Other:
            break;
    }
    // Other gets here through its break, and so would a value outside the enum.
    return ResHostUI::MainUI;
}

}  // namespace ui
