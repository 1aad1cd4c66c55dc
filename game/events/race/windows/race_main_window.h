// The track. Opening it moves the robots on, and claims the boxes that are due: those of the points at any time, that
// of the rank after the race.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/pointer.h"
#include "engine/ui/slider.h"
#include "game/events/race/race_model.h"
#include "game/events/race/windows/race_guide.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::race {

class ExpressCompeteRankingListMainUIController : public EventWindow, public IResBarHost {
    COMPONENT(ExpressCompeteRankingListMainUIController)
public:
    // The first time in a race the rules come before it.
    static void OpenMainUI();
    // Not while its boxes open: that would hide what they have held.
    bool OnBack() override { return TouchLock::IsHeld() || EventWindow::OnBack(); }

    void Frame() override { ExpressCompeteGuideController::Instance().GiveWay(); }

    ResHostUI HostKind() const override { return ResHostUI::ExpressCompeteMainUI; }
    Ref<Node> GetResTransform(ResourceId) override { return view.close.node; }
    Ref<Node> flyParentTransform() override { return node; }

private:
    struct GiftView : View {
        Bound<Button> button{this, ""};
        Bound<Animator> animator{this, ""};
        Bound<Node> box{this, "BoxGroup/Box"}, tick{this, "BoxGroup/CheckImage"};
        Bound<Label> need{box, "__NumText"};
        Bound<Node> tipPlace{this, "BoxGroup/__TipBoxPosition"};

        void ShowOpened() const;
    };
    struct TrackView : View {
        VIEW(TrackView, "Prefabs/UI/Activities/ExpressCompete/ExpressCompeteRankingListMainUI")
        Bound<Button> close{this, "Root/ButtonGroup/CloseButton"}, help{this, "Root/ButtonGroup/HelpButton"};
        Bound<Node> guide{this, "Root/GuideGroup"}, shown{this, "Root/ShowGroup"};
        Bound<Node> lanes{shown, "__RankContent"}, noNetwork{shown, "__NoNetworkGroup"}, over{shown, "__NotTimeText"};
        Bound<Label> timer{shown, "TimeGroup/__TimeText"};
        Bound<Node> schedule{shown, "ScheduleGroup"}, buttons{shown, "ButtomdGroup"};
        Bound<Slider> slider{schedule, "__ProgressSlider"};
        Bound<Button> ok{buttons, "OKButton"};
        Nested<GiftView> gifts[4] = {{schedule, "GiftGroup/GiftCell1"},
                                     {schedule, "GiftGroup/GiftCell2"},
                                     {schedule, "GiftGroup/GiftCell3"},
                                     {schedule, "GiftGroup/GiftCell4"}};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void EverySecond() override { view.timer->text = Race().GetLeftTimeStr(); }
    bool IsOver(ActivityEntity&) const override { return Race().CurrentState() != currentActivityState; }

    Routine ExplainOnceItStandsStill();
    void ShowLanes();
    void ShowGifts();
    Routine PlayAnimationGitfBox(int rewardId, List<UIItemData> granted);
    void TryGetRankReward();

    TrackView view;
    ActivityState currentActivityState{};
    Map<int, const GiftView*> closedGifts;  // by the id of their reward
};

}  // namespace events::race
