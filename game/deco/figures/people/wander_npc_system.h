// Owns the strollers. Every open point at which they begin lets out a small group, one after the other.
#pragma once

#include "game/deco/decoration_sub_system.h"
#include "game/deco/figures/figure_list.h"
#include "game/deco/figures/people/wander_npc.h"

namespace deco {

class WanderNpcSystem : public Singleton<WanderNpcSystem>, public IDecrationable {
public:
    const List<std::shared_ptr<WanderNpc>>& Wanderers() const { return wanderList.All(); }
    void WanderLeave(Ref<WanderNpc> wander) { wanderList.Remove(wander); }

    void Clear() override;
    void Update(float deltaTime) override;
    void UnloadGraphic() override;
    void ShowGraphic(bool isShow) override { wanderList.ShowGraphic(isShow); }

private:
    static constexpr float WANDER_CD_CACHE = 1;  // seconds between two looks at the points

    struct WanderGroup {
        Ref<DecoArea> area;
        int pointId, toCome;
        float secondsToNext = 0;
    };

    void trySpawnWanderNpc();
    void initWanderPointList();
    void AdvanceGroups(float deltaTime);
    void SpawnNextOf(const WanderGroup& group);

    FigureList<WanderNpc> wanderList;
    List<WanderGroup> groups;
    List<int> wanderPointIdList;
    float wanderCDCache = 0;
    int lastRandomNpcHairColorId = 0, lastRandomNpcBodyColorId = 0;
};

}  // namespace deco
