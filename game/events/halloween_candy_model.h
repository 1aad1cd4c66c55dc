// The candy event, in which customers in costume bring candies. It is never open yet, so no level brings it any.
#pragma once

#include "game/core/singletons.h"
#include "game/live/activity_model_interface.h"
#include "game/live/activity_type.h"

namespace events {

class HalloweenCandyModel : public Singleton<HalloweenCandyModel>, public ActivityModelInterface {
public:
    static constexpr const char* AvatarName = "pumpkinman";  // the customer in costume

    EActivityType ActivityType = EActivityType::OPS_EVENT_TYPE_HALLOWEEN_CANDY;
    Text ActivityId;  // none until the server has told of an event

    bool IsActivityOpened() const { return false; }
    void AddScoreCount(int, const ItemChangeReasonArgs&) override {}
};

}  // namespace events
