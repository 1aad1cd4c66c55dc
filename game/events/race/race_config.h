// The config of the race: its points, its rewards, how its robots drive, and the steps of its guide.
#pragma once

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::race {

struct ExpressCompete2021ActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int Attenuation{};  // points for each win
};

struct ExpressCompete2021RewardConfig {
    enum Type { ForRank = 1, ForScore = 2 };

    int Id{};
    int RewardType{};
    int RewardLevel{};  // the rank, or the points
    List<int> RewardIdList;
    List<int> RewardCountList;

    // The pairs that both lists have.
    List<UIItemData> Items() const;
};

struct ExpressCompete2021NPCConfig {
    int Npc_id{};
    int Change_times{};              // a day has so many slots, and it scores once in each
    int Change_intervals{};          // seconds at both ends of a slot in which it doesn't
    List<int> Independent_variable;  // a gain is drawn from this range,
    float Dependent_variable{};      // and gets this share of the player's points an hour on top
    List<int> Default_point;         // the range of its first points
};

struct ExpressCompete2021RandomNPCConfig {
    Text RandomID;  // a robot's name
};

// Its nodes lie below the main window's "Root/GuideGroup".
struct ExpressCompete2021GuideConfig {
    int Id{};
    Text HandNodeName, HeadNodeName, MaskNodeName;
    int MaskType{};                  // 1 is a rectangle
    float MaskParm1{}, MaskParm2{};  // half its width and height
    bool ShowHand{};
    Text TextKey;
    float NpcScale{};
};

class ExpressCompete2021ActivityConfigManager : public Singleton<ExpressCompete2021ActivityConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // Each is the first row that fits, or null.
    const ExpressCompete2021ActivityConfig* GetActivityConfig() const;
    const ExpressCompete2021NPCConfig* GetNPCConfigByNPCID(int npcID) const;
    const ExpressCompete2021RewardConfig* RewardOfRank(int rank) const;

    List<ExpressCompete2021RewardConfig> ScoreRewards() const;

    List<ExpressCompete2021ActivityConfig> AcitivityConfigs;
    List<ExpressCompete2021RewardConfig> RewardListConfigs;
    List<ExpressCompete2021NPCConfig> ExpressComplete2021NPCConfigs;
    List<ExpressCompete2021GuideConfig> GuideConfigs;
    List<ExpressCompete2021RandomNPCConfig> ExpressComplete2021RandomNPCConfigs;
};

inline ExpressCompete2021ActivityConfigManager& RaceTables() {
    return ExpressCompete2021ActivityConfigManager::Instance();
}

}  // namespace events::race
