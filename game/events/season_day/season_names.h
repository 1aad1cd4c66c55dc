// What tells the spring day from the summer day in the windows that they share.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/config/cooking/world_rows.h"
#include "game/core/res_host_ui.h"
#include "game/events/season_day/spring_day_activity_model.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace events::season_day {

// One row of differences per event, so that a shared window can be written once and handed
// OfSpring or OfSummer. Both rows are filled by position: a field added, removed or moved here has
// to change in both. shopHost and startHost have the same type, so swapping them would still
// compile.
struct SeasonNames {
    const char* name;  // with which those of its windows begin
    // A function rather than a reference, as the rows are constexpr while the model is an instance
    // looked up at run time. It gives the shared base; code that needs the spring day's own
    // members calls SpringDay().
    SeasonDayModel& (*model)();
    EActivityType kind;
    ResourceId ticket;
    ResHostUI shopHost, startHost;
    RewardSource shopSource;
    ItemChangeReason shopReason;
    MonetizationIAPEventPlacement placement;
    const char* storeData;
    OpenStoreSource storeSource;
    const char* levelTitle;  // the key of a text that takes the level's number

    // Builds the prefab's path from the model's UI folder, the event's name and the window's: for
    // OfSpring and "Main" it ends in /SpringDayMain. The caller has to pick the Window that fits
    // that path.
    template <class Window>
    Ref<Window> Open(TextView window, const UIWindowData& data = {}) const {
        return UIManager::OpenWindow<Window>(Format("{0}/{1}{2}", model().GetUIPath(), name, window), data);
    }
};

inline SpringDayActivityModel& SpringDay() { return SpringDayActivityModel::Instance(); }
inline SummerDayActivityModel& SummerDay() { return SummerDayActivityModel::Instance(); }

// The lambda captures nothing, so it converts to the plain function pointer that a constexpr row
// can hold.
inline constexpr SeasonNames OfSpring{"SpringDay",
                                      []() -> SeasonDayModel& { return SpringDay(); },
                                      EActivityType::OPS_EVENT_TYPE_SPRING_DAY,
                                      ResourceId::SpringDayTicket,
                                      ResHostUI::SpringDayShopUI,
                                      ResHostUI::SpringDayStartUI,
                                      RewardSource::SpringDayShopController,
                                      ItemChangeReason::SpringShop,
                                      MonetizationIAPEventPlacement::PlacementSpringShop,
                                      "springshop",
                                      OpenStoreSource::SpringShop,
                                      "&key.UI_event_spring_level_title"};

inline constexpr SeasonNames OfSummer{"SummerDay",
                                      []() -> SeasonDayModel& { return SummerDay(); },
                                      EActivityType::OPS_EVENT_TYPE_SUMMER_DAY,
                                      ResourceId::SummerDayTicket,
                                      ResHostUI::SummerDayShopUI,
                                      ResHostUI::SummerDayStartUI,
                                      RewardSource::SummerDayShopController,
                                      ItemChangeReason::SummerShop,
                                      MonetizationIAPEventPlacement::PlacementSummerShop,
                                      "summershop",
                                      OpenStoreSource::SummerShop,
                                      "&key.UI_event_summer_level_start_title"};

}  // namespace events::season_day
