// Game events: live events, daily tasks and the gallery.
#pragma once

#include "game/core/events/event_dispatcher.h"

namespace live {
// Declared without its values, which spares this header an include. An enum class with no stated
// type is an int underneath, so its size is known and the event below can hold one by value.
enum class EActivityType;
}  // namespace live

namespace core {

using ActivityUpdateEvent = NamedEvent<EventEnum::ACTIVITY_UPDATE>;
using CollectionRankActivityStateChangedEvent = NamedEvent<EventEnum::COLLECTION_RANK_ACTIVITY_STATE_CHANGED>;
using DailyTaskProgressEvent = NamedEvent<EventEnum::DAILYTASK_PROGRESS>;

struct ActivityStageCompletedEvent : NamedEvent<EventEnum::ACTIVITY_STAGE_COMPLETED> {
    ActivityStageCompletedEvent(live::EActivityType activityType, int stageID)
        : ActivityType(activityType), StageID(stageID) {}
    live::EActivityType ActivityType;
    int StageID;
};

struct MainUIActivityListDisplayedEvent : NamedEvent<EventEnum::MainUI_Activity_List_Displayed> {
    explicit MainUIActivityListDisplayedEvent(int activityCount) : ActivityCount(activityCount) {}
    int ActivityCount;
};

// The constructor is explicit, as in the neighbours that carry a single int, so a bare number
// can't turn into an event by accident.
struct ClaimAcivityTicketEvent : NamedEvent<EventEnum::ClaimAcivityTicket> {
    explicit ClaimAcivityTicketEvent(int ticketId) : TicketId(ticketId) {}
    int TicketId;
};

struct RefreshDailyTaskShowADEvent : NamedEvent<EventEnum::REFRESH_DAILYTASK_SHOWAD> {
    explicit RefreshDailyTaskShowADEvent(int taskID) : TaskID(taskID) {}
    int TaskID;
};

struct GalleryRefreshMainUIEvent : NamedEvent<EventEnum::GALLERY_REFRESH_ACTIVITY_MAIN_UI> {
    explicit GalleryRefreshMainUIEvent(int activityCardID) : ActivityCardID(activityCardID) {}
    int ActivityCardID;
};

// Has no fixed name, unlike the events above: the sender passes it as type, so one payload can
// travel under different names. Each Card makes a separate C++ type.
template <class Card>
struct GalleryGetNewCardEvent : BaseEvent {
    GalleryGetNewCardEvent(Card card, EventName type) : BaseEvent(type), CardConfig(std::move(card)) {}
    Card CardConfig;
};

}  // namespace core
