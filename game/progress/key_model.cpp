#include "game/progress/key_model.h"

#include "game/framework/user_data_moudule.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr int FirstMapWithNewKeys = 24;
constexpr const char* FirstLevelWithNewKeys = "24011";

int KeyModel::PlayerKeys() { return GetStorage<StorageCook>().FragmentCount; }

bool KeyModel::AddKey(int num, const ItemChangeReasonArgs& args, ResourceId resourceId) {
    if (num < 1) return false;
    StorageCook& cook = GetStorage<StorageCook>();
    cook.FragmentCount = cook.FragmentCount + num;
    cook.TotalFragmentCount = cook.TotalFragmentCount + num;
    UserDataMoudule::AddRes(resourceId, num, args, true);
    return true;
}

bool KeyModel::CostKey(int costNum) {
    if (costNum < 1 || PlayerKeys() < costNum) return false;
    GetStorage<StorageCook>().FragmentCount = PlayerKeys() - costNum;
    return true;
}

bool KeyModel::CanShow() const {
    const StorageCookUpgradeData* map = GetStorage<StorageCook>().FindMap(FirstMapWithNewKeys);
    return !map || !map->LevelResults.contains(FirstLevelWithNewKeys);
}

}  // namespace progress
