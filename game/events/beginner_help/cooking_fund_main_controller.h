// The window of a new player's gifts: a road with a gift at each stop, and the big box at its end. Its names are older
// than the cooking fund, with which it has nothing to do.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/scroll_view.h"
#include "game/events/beginner_help/beginner_help_manager.h"
#include "game/events/shared/event_window.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::beginner_help {

// One stop on the road. It draws the state it is given and passes a claim to the manager with its
// own model.
class CookingFundGiftItem : public Component {
    COMPONENT(CookingFundGiftItem)
public:
    // Can be called again at any time; the window calls it when building the strip, and the cell
    // itself after a claim.
    void RefreshUI(const BeginnerHelpStateModel& shown);

    void Created() override;

private:
    struct GiftView : View {
        VIEW(GiftView, "Prefabs/UI/CookingFund/CookingFundGiftItem")
        Bound<Node> card{this, "Card"};
        // A final gift shows the box; others show the first reward, or nothing if they have none.
        Bound<Node> gift{card, "Paper/GiftIcon"}, box{card, "Paper/SpecialBG"};
        Bound<Label> level{this, "GiftLevel/GiftLevelText"};
        Bound<Button> claim{this, "GiftPlayBtn"};
    };

    void OnClaim();

    GiftView view;
    // A copy, so its State is only as fresh as the last RefreshUI.
    BeginnerHelpStateModel model;
};

// Window and host of the gem bar in one: as host it tells where gems fly to, and is told when they
// start and when the count ends.
class CookingFundMainController : public UIWindowController, public IResBarHost {
    COMPONENT(CookingFundMainController)
public:
    static void Open();
    static void PlayOpenBoxEffect();

    ResHostUI HostKind() const override { return ResHostUI::BeginnerHelp; }
    // The target of the flight; null for a resource without a bar here.
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }
    // Both calls lock the window, and only the end of the number animation unlocks it, so it can't
    // close under flying gems.
    void FlyFromBegin() override { canClicked = false; }
    void FlyToBegin() override { canClicked = false; }
    void OnNumberAnimationEnd() override { canClicked = true; }

    bool OnBack() override;

private:
    struct RoadView : View {
        VIEW(RoadView, "Prefabs/UI/CookingFund/CookingFundMain")
        Bound<Node> gems{this, "Root/DiamondNum"}, panel{this, "Root/FundPanel"};
        Bound<Label> time{panel, "Time/TimeText"};
        Bound<Button> play{panel, "PlayBtn"}, help{panel, "HelpBtn"}, close{panel, "CloseBtn"};
        Bound<Animator> bubble{panel, "DialogueGroup"};
        // The preview sits inside the bubble and so appears and vanishes with it, though it is
        // filled just once.
        Bound<Node> preview{bubble, "Content"}, boxEffect{panel, "ep_UI_Bar01"}, middle{panel, "MiddleGroup"};
        Bound<Label> highestLevel{middle, "MiddleTitleImg/MiddleTitleText"};
        Bound<ScrollView> road{middle, "Scroll View"};
        Bound<Node> viewport{road, "Viewport"};
        Bound<Node> strip{viewport, "Content"};
        // A child of the strip, so it scrolls along with the gifts.
        Bound<Node> fill{strip, "Slider/Fill"};
        Bound<Button> lastGift{middle, "LastGift/GiftBoxButton"};
        Bound<Label> lastLevel{middle, "LastGift/GiftLevel/GiftLevelText"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    void BuildStrip();
    // The index counts gifts from 0; 0 seconds puts the road in place at once.
    void ScrollTo(int index, float seconds);
    void ScrollToNextGift(float seconds);
    // True for a tap, which also scrolls to the end; false for the preview on opening.
    void OnLastRewardClicked(bool isAutoScroll);
    Routine ShowBubble();
    Routine CountDown();
    void OnPlay();

    RoadView view;
    Ref<ResBar> gemBar;
    // Stays 0 until BuildStrip finds at least two gifts; scrolling takes the length of the road
    // from it.
    int cellCount = 0;
    bool canClicked = true;  // not while gems fly and are counted
    // Guards the last gift's button alone: off from a tap until the bubble closes, and for good
    // once the box is reached.
    bool isEnableClick = true;
};

class CookingFundHelpController : public EventHelpWindow {
    COMPONENT(CookingFundHelpController)
public:
    static void Open();
};

}  // namespace events::beginner_help
