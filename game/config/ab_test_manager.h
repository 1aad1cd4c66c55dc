// The A/B tests that the server has put the player in. Each test's group lies in the save (StorageCommon::Abtests),
// its configuration on the device. A test that is no longer listed keeps both.
#pragma once

#include "game/core/singletons.h"

namespace config {

class ABTestManager : public Singleton<ABTestManager> {
public:
    static constexpr const char* ABTEST_CONFIG_PREFIX = "ABTEST_";

    // Asks the server, and ends with an ABTestRequestFinishEvent.
    void Init();
    // "" for a test without one.
    Text GetConfig(TextView key) const;
};

}  // namespace config
