// Asks the server which groups the player is in, and for their configurations.
#pragma once

#include "game/core/hook.h"
#include "game/net/messages/remote_config.h"

namespace config {

// For analytics.
namespace UserGroupNews {

inline Hook<void(const Text& key, uint32_t group)> GroupAssigned;
inline Hook<void(const Text& error)> RequestFailed;
// The groups of this run by key; the map lasts, and grows with later answers.
inline Hook<void(const Map<Text, Text>&)> GroupsKept;

}  // namespace UserGroupNews

class UserGroupConfigManager : public Singleton<UserGroupConfigManager> {
public:
    // The answer is null without success.
    using Answered = Function<void(bool success, const SGetSegmentationConfig* answer)>;

    void Request(const List<Text>& configNames, Answered callback, bool onlyGroupConfig = false);
    // For other groups than the player's. Without any, nothing is sent and nobody is called.
    void Request(const Map<Text, uint32_t>& configs, Answered callback, bool onlyGroupConfig = false);
};

}  // namespace config
