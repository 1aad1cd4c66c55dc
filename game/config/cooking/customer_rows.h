// Customers: who they are, how they move and sound, how long they wait.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct NPCConfig {
    Text Name;
    int Type{};   // 0 comes to everybody, 1 is bought for gems, 2 for money
    int Price{};  // the gems, or the store item
    Text Title;
};

struct ActionConfig {
    Text AnimationId;  // as the game asks for it
    Text Animation;    // as the figure knows it
    bool BMirror{};
    bool Loop{};
};

struct NpcSoundConfig {
    int Id{};
    Text Name;
    Text OrderSound;  // "sound,limit", or empty
    Text AngrySound;

    Text OrderSoundMp3() const;
    int OrderSoundLimit() const;
    Text AngrySoundMp3() const;
    int AngrySoundLimit() const;
};

struct CustomerTypeConfig {
    int CutomerId{};
    List<float> DecPatienceSpeed;  // when happy, upset, angry
    List<float> PatientSteps;      // shares of full patience where the mood changes, ascending
    float CustomerWalkSpeed{};
    int ServingPatience{};  // regained with each dish
};

struct NPCAttrConfig {
    int worldId{};
    int mapId{};
    Text NPCName;
    float NPCZoom{};
};

struct CustomerQueryResult {
    int foodId{};
    int requireCount{};
    float minPatience{};
};

}  // namespace config
