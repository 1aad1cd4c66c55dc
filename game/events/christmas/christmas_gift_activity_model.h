// The Christmas gift, an offer of decorations. It has its log, but is never offered yet.
#pragma once

#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace events {

class ChristmasGiftActivityModel : public Singleton<ChristmasGiftActivityModel> {
public:
    void Log(TextView message) const { DebugUtil::Log("圣诞嘉年华礼包 ： {0}", message); }
};

}  // namespace events
