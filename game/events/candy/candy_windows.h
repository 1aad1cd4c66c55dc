// The candy at home: its button, the pumpkin patch with its six boxes, what a box holds, and the rules.
#pragma once

#include "engine/ui/slider.h"
#include "game/events/candy/halloween_candy_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_window.h"

namespace events::candy {

// There is no button while nothing can be visited: Create() then returns null, and IsShown()
// applies the same test to one that exists.
class HalloweenCandyButtonController : public EventButton {
    COMPONENT(HalloweenCandyButtonController)
public:
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Candy(); }
    bool IsShown() const override;
    Text TimeText() const override;
    // True for a box with enough candy, and also when only the final reward is left to claim.
    bool HasNews() const override { return Candy().HasClaimingBox(); }
    void OnTap() override;
};

// Shows the patch and plays what follows a claim, but claims nothing itself. Methods that return
// void draw or start at once; those that return Routine run over several frames and must be
// started with Start().
class HalloweenCandyCollectMainController : public EventWindow {
    COMPONENT(HalloweenCandyCollectMainController)
public:
    static void Open();

    // After a claim: the ghost waters the pumpkin, which grows; the pumpkin opens.
    void ShowBoxClaimed(int stageId);
    void ShowFinalRewardClaimed();

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/HalloweenCandy/HalloweenCandyCollectMain")
        Bound<Button> close{this, "Root/CloseButton"}, help{this, "Root/HelpButton"};
        // They take turns: claim replaces play while the final reward is due.
        Bound<Button> play{this, "Root/PlayButton"}, claim{this, "Root/GetButton"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"}, candies{this, "Root/CandyQuantityGroup/QuantityText"};
        Bound<Slider> water{this, "Root/GetWaterScheduleGroup"};
        // Looked up under water, so the path starts there and not at the window's root. The same
        // goes for sweets below.
        Bound<Label> waterText{water, "ScheduleText"};
        Bound<Animator> ghost{this, "Root/Pumpkin_Ghost/Ghost"}, pumpkin{this, "Root/Pumpkin_Ghost/Pumpkin"};
        Bound<Node> sweets{pumpkin, "Sweets"};
        Bound<Node> stages{this, "Root/Stages"};
    };
    struct BoxView : View {
        VIEW(BoxView, "candy/stage")
        Bound<Button> open{this, "UseCandyButton"}, picture{this, "Box"};
        Bound<Label> openText{open, "QuantityText"};
        Bound<Node> ahead{this, "UseCandyDisabledState"}, claimed{this, "UseCandyFinishState"};
        Bound<Label> aheadText{ahead, "QuantityText"};
        // Sits on the same node as picture, so the box that plays the clips is also the one to tap
        // for its tip.
        Bound<Animator> animator{this, "Box"};
        Bound<Node> closedBox{picture, "Closed"}, openBox{picture, "Opened"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    bool IsOver(ActivityEntity& event) const override;
    void EverySecond() override;

    void ResetClaimResetUi();
    void ShowWater(float water);
    void OnBoxPicture(int stageId);
    Routine OpenBox(int stageId);
    Routine ShowFirstOpening();
    Routine ToFinalBoxLevelUpAnim(int level);
    Routine FinalBoxOpenAnim();
    Routine AddWaterAnim(int addCount);

    MainView view;
    // The box of a stage is at stageId - 1.
    BoxView boxes[HalloweenCandyModel::StageCount];
    // Two handles, because after a claim the pumpkin and the water move at the same time, and each
    // must be stopped before its next run starts.
    RunningRoutine growing, pouring;
};

// Shows what a box holds; its button claims that.
class HalloweenCandyRewardController : public EventWindow {
    COMPONENT(HalloweenCandyRewardController)
public:
    // Stages count from 1, which leaves 0 free for the pumpkin's own reward.
    static constexpr int FinalBox = 0;

    static void Open(int stageId);

private:
    void PrivateAwake() override;
    // Open() calls it right after opening the window; OnGet() later claims whatever stageId was
    // set here.
    void SetData(int stage);
    void OnGet();

    int stageId = FinalBox;
};

class HalloweenCandyHelpController : public EventHelpWindow {
    COMPONENT(HalloweenCandyHelpController)
public:
    static void Open();
};

}  // namespace events::candy
