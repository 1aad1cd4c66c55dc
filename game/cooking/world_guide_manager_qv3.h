// The tutorial over the home and the level window, one step at a time. It knows which steps are finished, but has
// nothing to show one with yet.
#pragma once

#include "engine/scene/node.h"
#include "game/core/hook.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace cooking {

enum class GuideStepEnum {
    E_None = -1,
    E_SuperBoost = 1,
    E_HourlyBonus = 3,
    E_InstantBoost = 4,
    E_DoubleProfit = 5,
    E_AutoServe = 7,
    E_ReUnlockLv = 8,
    E_CollectFrag = 9,
    E_Select_1011 = 1011,
    E_Select_1021 = 1021,
    E_Select_1031 = 1031,
    E_UpgradeCookerOrFood = 101061,
    E_UpgradeCookerOrFoodAfterFailed = 111061,
    E_UnlockNewRestaurant = 111085,
};

struct WorldGuideDataQV3 {
    GuideStepEnum step{};
    Ref<Node> target;
    Function<void()> callbackInside, callbackOutside, postCallback;
    int tutorialId = -1;  // the row of what the guide says
    bool showMask = true, showArrow = true;
    bool forceGuide = true;  // a touch outside keeps the step
    bool isSave = true;      // a touch inside finishes it for good
    bool hasCircle = false;
    int subStep = 0;
    bool canTouchAnywhere2FinishCurrentSubStep = false;
    bool isTransparent = false;
    Text data1;
};

inline Hook<bool(const WorldGuideDataQV3&)> ShowGuideStep{NotYet};

class WorldGuideManagerQV3 : public Object {
public:
    bool IsRunning = false;

    // False, and nothing is shown, while another step is, or when this one is finished.
    bool TryShowGuide(const WorldGuideDataQV3& data) {
        return data.target && data.callbackInside && !IsRunning && !IsFinished(data.step) && ShowGuideStep(data);
    }
    bool IsFinished(GuideStepEnum step) const { return GetStorage<StorageCook>().GuiderStepArray.Contains(int(step)); }
    void SaveStep(GuideStepEnum step) {
        if (!IsFinished(step)) GetStorage<StorageCook>().GuiderStepArray.Add(int(step));
    }
    // Brings the mask and the last words back, to bridge the gap to a next step.
    void ShowMaskAndNpcSay() {}

    void Update() {}
};

}  // namespace cooking
