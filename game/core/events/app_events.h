// Game events: the start, consent, loading, the screen and the red points.
#pragma once

#include "game/core/events/event_dispatcher.h"

namespace core {

using PrivacyAcceptedEvent = NamedEvent<EventEnum::GDPR_ACCEPTED>;
using PrivacyRefusedEvent = NamedEvent<EventEnum::GDPR_REFUSED>;
using LoginNewDayEvent = NamedEvent<EventEnum::LOGIN_NEWDAY>;
using DownloadFileError = NamedEvent<EventEnum::DOWNLOAD_ERROR>;
using DownloadFinishEvent = NamedEvent<EventEnum::DOWNLOAD_FINISH>;
using ScreenOrientationChangedEvent = NamedEvent<EventEnum::SCREEN_ORIENTATION_CHANGED>;

struct LoadingEvent : NamedEvent<EventEnum::LOADING_PROGRESS> {
    // Inside the brackets the names mean the parameters, so both texts are moved into the members
    // and not copied a second time. Without msg the event carries an empty text.
    LoadingEvent(Text name, float progress, Text msg = "")
        : name(std::move(name)), progress(progress), msg(std::move(msg)) {}
    Text name;
    float progress;
    Text msg;
};

struct SpeedUpLoadingAnimation : NamedEvent<EventEnum::SPEED_UP_LOADING_ANIMATION> {
    // Made without an argument, the event carries a time scale of 3.
    explicit SpeedUpLoadingAnimation(float skeletonTimeScale = 3) : SkeletonTimeScale(skeletonTimeScale) {}
    float SkeletonTimeScale;
};

struct RedPointEvent : NamedEvent<EventEnum::REDPOINT> {
    // Both arguments are int, so swapping them compiles without complaint; the index comes first.
    RedPointEvent(int index, int value) : Index(index), Value(value) {}
    int Index;
    int Value;
};

}  // namespace core
