// Keeps what StorageCommon says of device, attribution and application version up to date.
#pragma once

#include "game/rooms.h"

namespace save {

struct StorageCommon;

void UpdateStorageCommon(StorageCommon& common);

}  // namespace save
