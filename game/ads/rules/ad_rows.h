// The rows of the player's group, as the server has sent them or else as they are shipped. Each list is read when it is
// first asked for.
#pragma once

#include "game/config/tables/ad_tables.h"
#include "game/core/singletons.h"

namespace ads {

class RewardAdConfigManager : public Singleton<RewardAdConfigManager> {
public:
    RewardAdConfigManager() { UpdateConfig(); }
    void UpdateConfig();

    List<TableConfigRewardAd> AdConfigList;
    List<TableCountryIntervention> CountryInterventionList;
    List<TableBonus> BonusList;
};

class IntersitialAdConfigManager : public Singleton<IntersitialAdConfigManager> {
public:
    IntersitialAdConfigManager() { UpdateConfig(); }
    void UpdateConfig();

    List<TableIntersitialAdConfig> AdConfigList;
};

}  // namespace ads
