/*
 * Reads a bank's piggies and spending groups from JSON and finds rows in them for the model, which
 * keeps only ids in its record.
 */
#include "game/events/piggy_bank/piggy_bank_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::piggy_bank {

RECORD(PiggyBankActivityConfig)

bool PiggyBankActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& bank) {
        auto newGroups = bank.Rows<UserGroupConfig>("usergroup");
        // The getters hand out pointers into this list, so none should be held across a new
        // reading.
        piggies = bank.Rows<PiggyBankActivityConfig>(ConfigConst::C_ActivityTableName);
        if (!newGroups.empty()) groups = newGroups;
        AddEventTexts(bank);
    });
}

const PiggyBankActivityConfig* PiggyBankActivityConfigManager::GetFreePiggyBankActivityConfig() const {
    // A row with a Deep of 0 counts as free too, whatever follows it.
    auto free = std::ranges::find_if(piggies, &PiggyBankActivityConfig::IsFreePiggy);
    return free == piggies.end() ? nullptr : &*free;
}

const PiggyBankActivityConfig* PiggyBankActivityConfigManager::GetPiggyBankActivityConfig(int piggyId) const {
    return FirstRowOf(piggies, &PiggyBankActivityConfig::PiggyId, piggyId);
}

const UserGroupConfig* PiggyBankActivityConfigManager::GetUserGroupConfig(int chosenId) const {
    // A chosen id keeps its group even when the player's spending has changed since.
    return chosenId != 0 ? FirstRowOf(groups, &UserGroupConfig::Id, chosenId) : MatchSpendingGroup(groups);
}

}  // namespace events::piggy_bank
