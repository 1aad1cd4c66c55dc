// Plays a story as a talk between a left and a right speaker. A tap goes on to the next line; Skip and the back key end
// it. Every way out leads through StorySubSystem::ExitStory.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/services/story/story_speaker.h"
#include "game/ui/ui_window_controller.h"

namespace services {

class UIStoryController : public UIWindowController {
    COMPONENT(UIStoryController)
public:
    // False when the window can't be opened.
    static bool StartStory(const TableStory& config);
    // When it has left, `onExit` runs and the window closes. With true for an answer the screen beneath stays paused.
    static void ExitStory(Function<bool()> onExit);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::NormalTop; }
    bool OnBack() override;

    // The home screen, which hears the back key at other times, may not be open.
    void Enabled() override;
    void Disabled() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/UIStory/UIStory")
        Bound<Image> background{this, "Dialog/DialogBgImage"};
        Bound<Button> mask{this, "Dialog/MaskButton"};
        Bound<Node> top{this, "Dialog/TopGroup"};
        Bound<Node> topHidden{this, "Dialog/TopOriginalPosition"};
        Bound<Node> topShown{this, "Dialog/TopTargetlPosition"};
        Bound<Node> bottom{this, "Dialog/BottomGroup"};
        Bound<Node> bottomHidden{this, "Dialog/BottomOriginalPosition"};
        Bound<Node> bottomShown{this, "Dialog/BottomTargetlPosition"};
    };
    struct Side {
        Ref<Node> portrait, namePlate, box, goOnTip;
        Ref<LocalizeTextMeshUi> name, line;
        StorySpeaker speaker;

        void ShowWords(bool shown) const;
    };

    void PrivateAwake() override;
    void BindSide(Side& side, TextView which);
    void OnCloseWindow(bool destroy) override;

    Side& SideOf(const TableStory& step);
    void startStory(const TableStory& step);
    void ShowBackground(const Text& sprite);
    void MoveCovers(bool show);
    void tryNext();
    void Skip();
    void Finish(int skippedStep);
    Routine exitStory(Function<bool()> onExit);

    Parts view;
    Side left, right;
    const TableStory* firstStepConfig = nullptr;
    const TableStory* currentStoryConfig = nullptr;  // none once it leaves
    Tween clickFreezing;
    bool isEnded = false;
};

}  // namespace services
