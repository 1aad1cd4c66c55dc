// What the windows that download a restaurant share. The download itself is RestaurantModel::DownloadRes.
#pragma once

#include "game/rooms.h"

namespace home {

// Updates that were held back go on from here. False without a network.
bool CanDownloadRestaurant();
void TellOfNoNetwork();

}  // namespace home
