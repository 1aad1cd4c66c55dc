// So many of one resource: a reward, or a price.
#pragma once

#include "game/core/resource_id.h"

namespace core {

struct UIItemData {
    ResourceId id = ResourceId::None;
    int count = 0;

    // From "201,100". What can't be read is logged and stays 0.
    static UIItemData Parse(TextView entry);

    friend bool operator==(const UIItemData&, const UIItemData&) = default;
};

}  // namespace core
