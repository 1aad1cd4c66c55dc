// Red points tell the player that something waits. They form a tree by their dotted keys: a feature sets its leaf, and
// every node above shows the sum. The keys are listed in game/framework/red_point_cfg_model.cpp.
//
//     RedPointCenter::Instance().Set("menu.dailybonus", 1);       // "menu" lights up too
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace framework {

struct RedPointConfig {
    Text Key;
    int Value = 0;
    int Index = 0;  // by which a RedPointEvent names it
    RedPointConfig* Parent = nullptr;
    Map<Text, RedPointConfig*> Children;
    bool Leaf = true;
    bool IsSumValue = true;  // false: it is 1 while its children have any
};

class RedPointCenter : public Manager<RedPointCenter> {
    COMPONENT(RedPointCenter)
public:
    static constexpr const char* ContactUsRedPointKey = "menu.set.contact_us";
    static constexpr const char* DailyBonusRedPointKey = "menu.dailybonus";

    // Builds the tree, once.
    void Init();

    // For leaves only; any other key is logged. A RedPointEvent is raised at once for each node above that changes, and
    // for the leaf at the end of the frame.
    void Set(TextView key, int value);
    // 0 for an unknown key.
    int Get(TextView key) const;
    // Null for an unknown key.
    RedPointConfig* FindKey(TextView key) { return redPointCfgs.Find(key); }

private:
    RedPointConfig* NearestAncestor(TextView key);

    Map<Text, RedPointConfig> redPointCfgs;
};

}  // namespace framework
