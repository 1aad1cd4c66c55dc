// Hands pictures of the player's progress to the phone's share sheet. It shares nothing yet.
#pragma once

#include "game/core/singletons.h"

namespace services {

class ShareModel : public Singleton<ShareModel> {
public:
    void ShareRestaurant(int /*mapId*/) {}
};

}  // namespace services
