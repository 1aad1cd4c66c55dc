// The catalogue of the characters that customers can be, and the draw of the next one.
#pragma once

#include <optional>

#include "engine/base/map.h"
#include "game/config/cooking/customer_rows.h"
#include "game/core/singletons.h"

namespace cooking {

class LevelCollection;

struct AvatarJsonData {
    List<ActionConfig> JsonData;
    std::optional<NpcSoundConfig> SoundConfig;  // the characters of live events have none
    float Width = 0, Height = 0;
    float HeadMarginHeight = 0;  // it stands this much lower

    // The first row of that action, or null.
    const ActionConfig* FindAction(TextView animationId) const;
};

class AvatarConfig : public Singleton<AvatarConfig> {
public:
    // Once the customers' tables are read.
    static void Init();
    // These two raise an Error for a name that is not known. Null: the character has no such action.
    static const AvatarJsonData& GetConfig(TextView name);
    static const ActionConfig* GetAnimationConfig(TextView npcName, TextView animName);

    // Those who come to everybody, and those who are bought.
    static const List<Text>& FreeNPCNames() { return Instance().freeNames; }
    static const List<Text>& SpecialNPCNames() { return Instance().specialNames; }
    static const List<NPCConfig>& SpecialNPCConfig() { return Instance().specialRows; }

    // A character who brings the items of the event of that type's name.
    static void InitActivity(TextView activityType, const Text& avatarName);
    static bool IsCollectionAvatarName(TextView activityType, const Text& name);

    // Who the customer of this index is: first in a level one of the player's chosen ones, an event's character where
    // the level has planned one, else the next of a shuffled pool who is not on the black list, if there is any.
    static Text RandomGetName(const List<Text>& blackList, LevelCollection& levelCollection, int customerIndex);
    // For a new level.
    static void ResetRandomNames();

private:
    void RefillWhenEmpty(const List<Text>& selected);
    std::optional<Text> TakeCostume(const Text& activityType, LevelCollection& level, int customerIndex) const;

    Map<Text, AvatarJsonData> data;
    List<Text> freeNames, specialNames;
    List<NPCConfig> specialRows;
    Map<Text, List<Text>> activityAvatarNames;
    List<Text> randomNames;
    bool isShowFirstSpecialCustomer = false;
};

}  // namespace cooking
