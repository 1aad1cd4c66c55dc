#include "game/progress/key_model.h"

#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr int FirstMapWithNewKeys = 24;
constexpr const char* FirstLevelWithNewKeys = "24011";

bool KeyModel::CanShow() const {
    const StorageCookUpgradeData* map = GetStorage<StorageCook>().FindMap(FirstMapWithNewKeys);
    return !map || !map->LevelResults.contains(FirstLevelWithNewKeys);
}

}  // namespace progress
