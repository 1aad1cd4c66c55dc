// The customers, with their actions and sounds by name. Filled once at launch.
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/customer_rows.h"
#include "game/core/singletons.h"

namespace config {

class NPCConfigManager : public Singleton<NPCConfigManager> {
public:
    void InitConfigs();

    List<NPCConfig> NPCConfigs;
    Map<Text, List<ActionConfig>> NPCActionConfigsMap;
    Map<Text, NpcSoundConfig> NpcSoundConfigsMap;  // a customer without sounds has no entry

private:
    void ReadCustomers();
    void ReadSounds();
};

}  // namespace config
