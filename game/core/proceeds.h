// One entry of a list of rewards.
#pragma once

#include "game/core/resource_id.h"

namespace core {

struct Proceeds {
    ResourceId m_ResourceId = ResourceId::None;
    int m_Amount = 0;

    friend bool operator==(const Proceeds&, const Proceeds&) = default;
};

}  // namespace core
