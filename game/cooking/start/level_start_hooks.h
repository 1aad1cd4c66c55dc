// Where live events join the start of a level:
//
//     LevelStartHooks::Instance().PanelBuilt.Add(this, &WinStreakActivityModel::CreateHat);
//
// The boosts that they give come from in_level_events.h.
#pragma once

#include "engine/scene/node.h"
#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"
#include "game/framework/tiny_game_fsm_param.h"

namespace cooking {

struct LevelStartHooks : Singleton<LevelStartHooks> {
    // Once for each level window, with the node beside Play on which a streak shows its hat.
    Callbacks<Ref<Node>> PanelBuilt;
    // The player starts this level, and can pay for it.
    Callbacks<int> Entered;
};

// What a level is started with: the chosen boosts, then those of the win streak and the mystery box. One may come
// twice.
List<BoostTypeEnum> WithEventBoosts(List<BoostTypeEnum> chosen);
// While the collection ranking is open, a level of an ordinary restaurant is played for it.
void PlayForCollectionRank(TinyGameFsmParam& level);
// Whether a streak gives that boost in this restaurant.
bool IsBoostFreeByEvent(BoostTypeEnum boost, int mapId);

}  // namespace cooking
