/*
 * Decides whether a window has to wait for those already open, by a table of orders and friends
 * that InitConfigs reads. CheckConflict compares the orders first and consults the friends of the
 * open window only when that one ranks higher.
 */
#include "game/config/conflict_dialog_manager.h"

#include "engine/base/record.h"
#include "game/config/config_document.h"
#include "game/core/debug_util.h"

namespace config {

RECORD(OrderConfig)

void ConflictDialogManager::InitConfigs() {
    auto read = [this](const ConfigDocument& conflict) { OrderConfigs = conflict.Rows<OrderConfig>("order"); };
    if (ReadConfig("Configs/Cooking/CommonConfig/conflict", "conflict", read) == ConfigReading::Missing)
        DebugUtil::LogError("Load conflict config error!");
}

int ConflictDialogManager::GetWindowOrder(TextView windowName) const {
    const OrderConfig* row = Find(windowName);
    return row ? row->OrderId : -1;
}

List<Text> ConflictDialogManager::GetFrinends(TextView windowName) const {
    List<Text> friends = {"Common/Pause",     "Common/Exit",          "Common/BigMagicPuddingStore",
                          "Common/Moreguest", "Common/LevelFailedUI", "Common/ChooseProgress"};
    if (const OrderConfig* row = Find(windowName))
        friends.insert(friends.end(), row->Friends.begin(), row->Friends.end());
    return friends;
}

bool ConflictDialogManager::CheckConflict(TextView windowName, const List<Text>& openWindows) const {
    int order = GetWindowOrder(windowName);
    // A window without a row has order -1 and so is never held back.
    if (order < 1) return false;
    for (const Text& open : openWindows)
        if (GetWindowOrder(open) > order && !GetFrinends(open).Contains(windowName)) return true;
    return false;
}

const OrderConfig* ConflictDialogManager::Find(TextView windowName) const {
    for (const OrderConfig& row : OrderConfigs)
        if (row.DialogName == windowName) return &row;
    return nullptr;
}

}  // namespace config
