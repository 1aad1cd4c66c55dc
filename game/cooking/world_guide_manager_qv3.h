// The tutorial over the home and the level window, one step at a time. Its mask lets no touch through, so a step brings
// what a press on its target does:
//
//     guide.TryShowGuide({.step = GuideStepEnum::E_HourlyBonus, .target = jar, .callbackInside = claim});
//
// A step that nobody presses ends by itself.
#pragma once

#include "engine/base/enum.h"
#include "game/guide/guide_widgets.h"

namespace cooking {

// clang-format off
ENUM(GuideStepEnum,
     E_None = -1,
     E_SuperBoost = 1, E_BoostStore, E_HourlyBonus, E_InstantBoost, E_DoubleProfit, E_AddComboTime, E_AutoServe,
     E_ReUnlockLv, E_CollectFrag,
     E_Select_1011 = 1011, E_Select_1021 = 1021, E_Select_1031 = 1031,
     E_UpgradeCookerOrFood = 101061, E_UpgradeCookerOrFoodAfterFailed = 111061,
     E_Gallery = 111081, E_GalleryAfterLottery, E_Gallery1stRepeatedCard, E_GalleryAchievementCard,
     E_UnlockNewRestaurant, E_GalleryNextAchievementCard,
     E_LastKey2NewWorldUnlock = 111099, E_NewWorldUnlock, E_NewWorld1stRestaurant)
// clang-format on

struct WorldGuideDataQV3 {
    GuideStepEnum step{};
    Ref<Node> target;
    Function<void()> callbackInside, callbackOutside;
    Function<void()> postCallback;  // when a press inside has ended it
    int tutorialId = -1;            // the row of what the guide says
    bool showMask = true, showArrow = true;
    bool forceGuide = true;  // a touch outside keeps the step
    bool isSave = true;      // a touch inside, or its time, finishes it for good
    float radiusOffset = 0;
    bool hasCircle = false;
    int subStep = 0;
    float maxWaitTime = 30;
    bool canTouchAnywhere2FinishCurrentSubStep = false;  // it needs no target and no action then
    float radiusScale = 0.5f;                            // of the target's longer side
    bool isTransparent = false;
    bool arrowPointFromLeft2Right = false;
    Text data1;  // for analytics
};

class WorldGuideManagerQV3 : public Object {
public:
    bool IsRunning = false;
    // It steps aside for a window that comes over its target, and waits.
    bool HoldsPlayer() const { return IsRunning && !widgets.IsAside(); }
    WorldGuideDataQV3 WorldGuideData;  // of the step that is shown, or was last
    bool On_E_BoostStore = false;      // the store's, for its free boost

    // False, and nothing is shown, while another step is, or when this one is finished.
    bool TryShowGuide(WorldGuideDataQV3 data);
    // As a touch on its target does.
    void PressTarget() { OnTouchMaskEvent(GameGuideTouchMaskEnum::Within); }
    // No action runs, nothing is saved.
    void HideGuide();
    // Brings the mask and the last words back, to bridge the gap to a next step.
    void ShowMaskAndNpcSay();

    GuideStepEnum CurrentStep() const { return IsRunning ? WorldGuideData.step : GuideStepEnum(); }
    bool IsFinished(GuideStepEnum step) const;
    void SaveStep(GuideStepEnum step);

    void Update();

private:
    void CreateWidgets();
    void ShowWidgets();
    void InitArrow() const;
    bool GivesWay();
    void OnTouchMaskEvent(GameGuideTouchMaskEnum result);

    GuideWidgets widgets;
    Ref<GuideTouchAnywhere> touchAnywhere;
    float secondsLeft = 0;
    bool isBridging = false;
};

}  // namespace cooking
