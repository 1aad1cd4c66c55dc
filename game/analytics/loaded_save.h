// Analytics run from the very start, and plugins answer when they like: both may come before the save is read.
#pragma once

#include "game/save/storage_manager.h"

namespace analytics {

// A root of the save, or null until that is read.
template <class Root>
Root* IfLoaded() {
    StorageManager* storage = StorageManager::Existing();
    return storage && storage->Inited() ? &storage->GetStorage<Root>() : nullptr;
}

}  // namespace analytics
