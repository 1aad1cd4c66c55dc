/*
 * Keeps the round keys as two numbers in the save, those in hand and the total ever won, and
 * passes the resource kind on to the user data. Winning raises both numbers and the resource;
 * spending round keys lowers just the number in hand.
 */
#include "game/progress/key_model.h"

#include "game/framework/user_data_moudule.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

// Has to match the level below: a level id divided by 1000 gives its map, here 24011 / 1000 = 24.
constexpr int FirstMapWithNewKeys = 24;
constexpr const char* FirstLevelWithNewKeys = "24011";

int KeyModel::PlayerKeys() { return GetStorage<StorageCook>().FragmentCount; }

int KeyModel::PlayerKeysRecord() { return GetStorage<StorageCook>().TotalFragmentCount; }

bool KeyModel::AddKey(int num, const ItemChangeReasonArgs& args, ResourceId resourceId) {
    if (num < 1) return false;
    StorageCook& cook = GetStorage<StorageCook>();
    cook.FragmentCount = cook.FragmentCount + num;
    cook.TotalFragmentCount = cook.TotalFragmentCount + num;
    UserDataMoudule::AddRes(resourceId, num, args, true);
    return true;
}

bool KeyModel::CostKey(int costNum, const ItemChangeReasonArgs&) {
    // Checked before anything is taken, so the count can't fall below 0: with 5 keys, a cost of 6
    // fails and leaves 5.
    if (costNum < 1 || PlayerKeys() < costNum) return false;
    GetStorage<StorageCook>().FragmentCount = PlayerKeys() - costNum;
    return true;
}

bool KeyModel::CanShow() const {
    const StorageCookUpgradeData* map = GetStorage<StorageCook>().FindMap(FirstMapWithNewKeys);
    // A map without saved data has no results yet, so the bar is still shown.
    return !map || !map->LevelResults.contains(FirstLevelWithNewKeys);
}

void KeyModel::Debug_AddKey(int num) {
    if (num < 1) return;
    // Replaces the counts instead of adding, and leaves the resource as it is.
    GetStorage<StorageCook>().FragmentCount = num;
    GetStorage<StorageCook>().TotalFragmentCount = num;
}

int NewKeyModel::NewKeyNum() const { return UserDataMoudule::GetRes(ResourceId::NewKey); }

void NewKeyModel::AddNewKey(int num, const ItemChangeReasonArgs& args) {
    UserDataMoudule::AddRes(ResourceId::NewKey, num, args, true);
}

void NewKeyModel::CostNewKey(int costNum, const ItemChangeReasonArgs& args) {
    UserDataMoudule::CostRes(ResourceId::NewKey, costNum, args, true);
}

}  // namespace progress
