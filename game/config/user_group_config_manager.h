// Asks the server which groups the player is in, and for their configurations. It reports nothing to analytics yet.
#pragma once

#include "game/core/singletons.h"
#include "game/net/messages/remote_config.h"

namespace config {

class UserGroupConfigManager : public Singleton<UserGroupConfigManager> {
public:
    // The answer is null without success.
    using Answered = Function<void(bool success, const SGetSegmentationConfig* answer)>;

    void Request(const List<Text>& configNames, Answered callback, bool onlyGroupConfig = false);
    // For other groups than the player's. Without any, nothing is sent and nobody is called.
    void Request(const Map<Text, uint32_t>& configs, Answered callback, bool onlyGroupConfig = false);
};

}  // namespace config
