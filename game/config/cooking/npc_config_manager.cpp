/*
 * Fills the customers with their actions from one document and their sounds from another. The
 * customers must be read first, because sounds are picked by the names in their list. A missing
 * document is logged and leaves its lists and maps as they were.
 */
#include "game/config/cooking/npc_config_manager.h"

#include "game/config/config_document.h"
#include "game/config/cooking/find_row.h"
#include "game/core/debug_util.h"

namespace config {

void NPCConfigManager::InitConfigs() {
    ReadCustomers();
    ReadSounds();
}

void NPCConfigManager::ReadCustomers() {
    ConfigReading reading = ReadConfig("Configs/Cooking/NPCConfig/npc", "npc", [this](const ConfigDocument& document) {
        NPCConfigs = document.Rows<NPCConfig>("npcconfig");
        if (NPCConfigs.empty()) throw Error("\"npcconfig\" has no row");
        NPCActionConfigsMap.clear();
        // Each customer has an action table of its own, named after the customer, in the same
        // document.
        for (const NPCConfig& customer : NPCConfigs)
            NPCActionConfigsMap[customer.Name] = document.Rows<ActionConfig>(customer.Name);
    });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load npc config error!");
}

void NPCConfigManager::ReadSounds() {
    ConfigReading reading =
        ReadConfig("Configs/Cooking/NPCConfig/npcsound", "npcsound", [this](const ConfigDocument& document) {
            List<NpcSoundConfig> sounds = document.Rows<NpcSoundConfig>("sound");
            NpcSoundConfigsMap.clear();
            for (const NPCConfig& customer : NPCConfigs)
                if (const NpcSoundConfig* sound = FindRow(sounds, &NpcSoundConfig::Name, customer.Name))
                    NpcSoundConfigsMap[customer.Name] = *sound;
        });
    if (reading == ConfigReading::Missing) DebugUtil::LogError("Load npcsound config error!");
}

}  // namespace config
