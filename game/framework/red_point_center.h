// The tree of red points, by dotted keys. It has no keys yet.
#pragma once

#include "game/core/singletons.h"

namespace framework {

class RedPointCenter : public Singleton<RedPointCenter> {
public:
    // A key that the tree lacks is ignored.
    void Set(TextView /*key*/, int /*count*/) {}
};

}  // namespace framework
