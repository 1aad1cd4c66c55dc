// Keeps what StorageCommon says of device, attribution and application version up to date.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace save {

struct StorageCommon;

void UpdateStorageCommon(StorageCommon& common);

// Sets a member that is still empty.
template <class SavedText>
void FillOnce(SavedText& member, const Text& value) {
    if (member->IsEmpty() && !value.IsEmpty()) member = value;
}

}  // namespace save
