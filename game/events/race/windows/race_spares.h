// Windows and widgets of the race that no flow opens or makes.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "game/events/race/windows/race_notices.h"
#include "game/events/shared/leave_warning.h"

namespace events::race {

// A second announcement, whose close button leads to the track too.
class ExpressCompeteIllustratetUIController : public ExpressCompeteNoticeController {
    COMPONENT(ExpressCompeteIllustratetUIController)
public:
    static Ref<ExpressCompeteIllustratetUIController> OpenNoticeUI();
    bool OnBack() override;
};

// A picture and a button that closes it.
class RacePosterWindow : public UIWindowController {
    void PrivateAwake() override;
};
class ExpressCompeteStartUIController : public RacePosterWindow {
    COMPONENT(ExpressCompeteStartUIController)
};
class ExpressCompeteGuideUIController : public RacePosterWindow {
    COMPONENT(ExpressCompeteGuideUIController)
};

// Shows the items that it is opened with, a List<UIItemData>, and grants nothing.
class ExpressCompeteGetRewardController : public UIWindowController {
    COMPONENT(ExpressCompeteGetRewardController)
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
};

class ExpressCompeteCandyDiscontinueWarningController : public LeaveWarningWindow {
    COMPONENT(ExpressCompeteCandyDiscontinueWarningController)
public:
    // False unless the race is open.
    static bool Open(const FailWarning& warning);

private:
    void ShowStake() override;
};

// Counts a level's points, on a <level_screen.event_counter>.
class ExpressCompeteGameUIController : public Component {
    COMPONENT(ExpressCompeteGameUIController)
public:
    void SetLevelCollection(const LevelCollection& lc);
};

// An icon that appears.
class ExpressCompeteFlyController : public Component {
    COMPONENT(ExpressCompeteFlyController)
public:
    void PlyEffectAppear();
    void StopEffect() { node->Get<Animator>()->SetEnabled(false); }
    void SetImage(Ref<Sprite> sprite) { node->Find("Icon")->Get<Image>()->sprite = sprite; }
};

// The race's doors in one place.
struct ExpressCompete2021ActivityController {
    // After the race, only for who had joined it.
    static Ref<Node> CreateButton(Ref<Node> parent);
    static void OpenNoticeUI() { ExpressCompeteIllustratetUIController::OpenNoticeUI(); }
    static void OpenMainUI();
    static void ClaimCurrTurnReward() { Race().GetScoreReward(); }
    static bool CanGetAnyScoreReward() { return Race().TryGetScoreRewardID() > 0; }
};

}  // namespace events::race
