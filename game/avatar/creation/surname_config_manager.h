// Names for a player who wants one drawn. Only English has any.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/core/singletons.h"

namespace avatar {

struct NameConfig {
    Text English;
};
using SurnameConfig = NameConfig;

struct RoleNamesConfig {
    List<SurnameConfig> surname;
    List<NameConfig> girlname, boyname;
};

class SurnameConfigManager : public Singleton<SurnameConfigManager> {
public:
    // The remote setting "surname" takes the place of the shipped document.
    void InitConfig();
    // None where there is no such list.
    Text RandomSurname() const;
    Text RandomName(int gender) const;
    // Always with its blank.
    Text RandomFullName(int gender) const;

private:
    RoleNamesConfig names;
};

// How figures move about. No table has them.
struct NPCMoveConfig {
    int ID = 0;
    List<int> moveSet, playerMoveSet;
};

struct NPCmoveHungConfig {
    int ID = 0;
    Text hungName;
    int backHung = 0, modelleading = 0;
    List<int> AnimationId;
    int eventType = 0;
    Text eventParameter1, eventParameter2, eventParameter3;
};

struct NPCplayerConfig {
    int ID = 0, startPosition = 0, overPosition = 0;
    Text animation;
    int playtime = 0, nextAnimationId = 0;
    Text foodHungPath, foodHungName;
};

}  // namespace avatar
