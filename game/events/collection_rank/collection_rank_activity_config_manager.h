// The config of the collection ranking, in which the player collects items against robots.
#pragma once

#include "engine/base/record.h"
#include "game/core/singletons.h"

namespace events::collection_rank {

struct CollectionRankActivityConfig {
    Text ActivityAssetName;
    int PlayerMinLevel{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int CollectionType{};  // 1 is smiles
    Text CollectionParam = "0.5";
    Text QuestBox;     // by task, with "#" between
    Text QuestNum;     // likewise
    Text QuestReward;  // by task, with ";" between
    Text RankReward1;
    Text RankReward2;
    Text RankReward3;
    Text RankReward11;  // of ranks 4 to 10

    Computed fromHere;
    float CollectionSmileRatio{};  // the patience that a served customer must have left to smile
};

struct RobotConfig {
    int Id{};
    Text Firstname;
    Text Lastname;
};

// Its texts are ranges to draw from: two numbers with "," between.
struct RobotBehaviorConfig {
    int Id{};      // its place in the table, from 1
    int Number{};  // of robots that behave so
    int Max{};     // score in a day
    Text Default;  // the score to start with
    // The gain in each hour of the day.
    Text Time0, Time1, Time2, Time3, Time4, Time5, Time6, Time7, Time8, Time9, Time10, Time11;
    Text Time12, Time13, Time14, Time15, Time16, Time17, Time18, Time19, Time20, Time21, Time22, Time23;
};

class CollectionRankActivityConfigManager : public Singleton<CollectionRankActivityConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row; null and an error in the log if there is none.
    const CollectionRankActivityConfig* GetCollectionRankConfig() const;

    List<CollectionRankActivityConfig> CollectionRankActivityConfigs;
    List<RobotConfig> CollectionRankRobotConfigs;
    List<RobotBehaviorConfig> CollectionRankRobotBehaviorConfigs;
};

}  // namespace events::collection_rank
