// The windows before and after a level of the continuous pass. Each shows the way along its five stages.
#pragma once

#include "engine/ui/slider.h"
#include "game/cooking/start/level_boost_row.h"
#include "game/cooking/start/level_play_button.h"
#include "game/cooking/start/level_targets.h"
#include "game/events/continuous_pass/home_windows.h"

namespace cooking {
class LevelCollection;
}

namespace events::continuous_pass {

// On a <continuous_pass.chain>.
class StageChain : public Component {
    COMPONENT(StageChain)
public:
    void Show(int index);
    // After a second the climber goes there from where he stands.
    Routine MoveTo(int index);

    void Created() override;

private:
    struct ChainView : View {
        VIEW(ChainView, "continuous_pass/chain")
        Bound<Slider> slider{this, "Slider"};
        Bound<Node> dots{slider, "DotGroup"};
        Bound<Button, Animator> box{this, "BoxIcon"};
    } view;
};

class ContinuousPassStartController : public EventWindow {
    COMPONENT(ContinuousPassStartController)
public:
    static void Open();

private:
    struct StartView : View {
        VIEW(StartView, "Prefabs/UI/Activities/ContinuousPass/UIContinuousEmigratedStart")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
        Bound<Label> title{this, "Root/Title/Text"};
        Bound<StageChain> chain{this, "Root/SliderGroup"};
        Bound<Node> targets{this, "Root/GameModeGroup"}, boosts{this, "Root/UsePropsGroup"};
    } view;

    void PrivateAwake() override;
    void EverySecond() override { levelBoosts->RefreshTimers(); }

    std::shared_ptr<LevelStartModel> model;
    std::optional<LevelTargets> levelTargets;
    std::optional<LevelBoosts> levelBoosts;
    std::optional<LevelPlayButton> playButton;
};

// Its template is a <continuous_pass.result>, and it is opened with the level as a Ref.
class StageResultWindow : public UIWindowController {
protected:
    struct ResultView : View {
        VIEW(ResultView, "continuous_pass/result")
        Bound<StageChain> chain{this, "Root/SliderGroup"};
        Bound<Button> button{this, "Root/ContinueButton"};
    } view;

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    virtual void Begin() = 0;
    virtual void OnButton() { OnBack(); }

    Ref<LevelCollection> level;
};

class ContinuousPassSuccessController : public StageResultWindow {
    COMPONENT(ContinuousPassSuccessController)
    void Begin() override;
    bool OnBack() override;
};

class ContinuousPassFailedController : public StageResultWindow {
    COMPONENT(ContinuousPassFailedController)
    void Begin() override;
    bool OnBack() override;
};

// Sells another try at a level that was lost.
class ContinuousPassNoticeController : public StageResultWindow {
    COMPONENT(ContinuousPassNoticeController)
    void Begin() override;
    void OnButton() override;
    bool OnBack() override;
};

}  // namespace events::continuous_pass
