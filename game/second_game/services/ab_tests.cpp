/*
 * Looks up the player's test groups in what the environment holds. Containers keep a group once
 * found, while the switches ask each time.
 */
#include "game/second_game/services/ab_tests.h"

#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

void IAbContainer::Init(const Text& givenKey) {
    key = givenKey;
    Release();
    AbContainerCollector::Instance().Add(key, this);
}

Text IAbContainer::GetAbGroup() {
    // "-1" is returned but not stored, so a group that arrives later is still found.
    if (!key.IsEmpty() && group.IsNone()) group = BrenvikEnv::GetAbtests().Get(key);
    return key.IsEmpty() || group.IsNone() ? "-1" : group;
}

Text BrenvikAbSwitch::GetAbValue(TextView key) { return BrenvikEnv::GetAbtests().Get(key, ""); }

int BrenvikAbSwitch::GetTargetAddPrice() {
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    return global ? global->TargetAddPrice : 0;
}

}  // namespace second_game
