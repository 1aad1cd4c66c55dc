// What a level asks the config of an event whose items are brought by customers.
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "game/rooms.h"

namespace config {

struct ActivityLevelProbabilityConfig {
    List<int> LevelIDRange;   // the first and the last level; a last one of -1 sets no bound
    float Probability{};      // the share of customers who bring items
    List<int> Expectation;    // the least and the most that one of them brings
    float TimeCoefficient{};  // seconds a customer, in timed levels
};

class ActivityConfigInterface {
public:
    virtual std::optional<ActivityLevelProbabilityConfig> GetActivityLevelProbabilityConfig(int levelId) const = 0;

protected:
    ~ActivityConfigInterface() = default;
};

}  // namespace config
