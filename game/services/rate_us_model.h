// Asks the player to rate the game: after a won level, once a day, until he has answered.
#pragma once

#include "game/core/singletons.h"

namespace services {

class RateUsModel : public Singleton<RateUsModel> {
public:
    bool ShouldPopUpRateUs() const;
    // Whatever the rule says.
    void PopUpRateUs();
};

}  // namespace services
