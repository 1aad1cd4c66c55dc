// Which window may open over which: one of a lower order waits for an open one of a higher, unless it is its friend.
#pragma once

#include "game/core/singletons.h"

namespace config {

struct OrderConfig {
    int OrderId{};  // below 1 it never conflicts
    Text DialogName;
    List<Text> Friends;
};

class ConflictDialogManager : public Singleton<ConflictDialogManager> {
public:
    void InitConfigs();

    // -1 for a window without a row.
    int GetWindowOrder(TextView windowName) const;
    // The windows that may open over this one whatever their order, beginning with those that may over any.
    List<Text> GetFrinends(TextView windowName) const;
    // Whether one of the open windows keeps this one from opening.
    bool CheckConflict(TextView windowName, const List<Text>& openWindows) const;

    List<OrderConfig> OrderConfigs;

private:
    const OrderConfig* Find(TextView windowName) const;
};

}  // namespace config
