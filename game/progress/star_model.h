// Stars are no currency in this game: their counter stays at 0, takes whatever it is given, and pays for nothing.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/assets/resources_manager.h"
#include "game/core/events/resource_events.h"

namespace progress {

class StarModel : public Singleton<StarModel> {
public:
    int StarNumber() const { return 0; }
    void SetStarNumber(int) {}
    bool AddStar(int, const ItemChangeReasonArgs&, bool /*disEvent*/) { return true; }
    bool CostStar(int, const ItemChangeReasonArgs&, bool /*disEvent*/) { return false; }

    void OnStarIncreased(int curNum, int addNum) {
        EventDispatcher::Instance().DispatchEvent(StarChangedEvent(curNum, addNum));
    }
    void OnStarDecreased(int curNum, int costNum) { OnStarIncreased(curNum, -costNum); }
    auto getStarSprite() const { return ResourcesManager::Instance().GetSpriteVariant("UICommonAtlas", "icon_gem"); }
};

}  // namespace progress
