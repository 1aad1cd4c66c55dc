// What the windows that download a restaurant share. The download itself is RestaurantModel::DownloadRes.
#pragma once

#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace home {

// Updates that were held back go on from here. False without a network.
bool CanDownloadRestaurant();
void TellOfNoNetwork();

// What has been started of it goes on in the queue.
void StopRestaurantDownload(RunningRoutine& download, int mapId);

}  // namespace home
