// Asks the player to rate the game. It opens no window yet.
#pragma once

#include "game/core/singletons.h"

namespace services {

class RateUsModel : public Singleton<RateUsModel> {
public:
    void PopUpRateUs() {}
};

}  // namespace services
