// The loading screen, from the launch until the first playable state stands. It is no window: windows lie above it.
//
//     UILoadingController::Show([this] { return UILoadingController::LoadingData{built}; });
//     UILoadingController::SetStep(UILoadingController::LoadingStep::InitScene);
//     UILoadingController::Hide(true);
//
// Each step has its part of the bar, and the bar never goes back.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace account {

struct UILoadingView : View {
    VIEW(UILoadingView, "Prefabs/UI/UILoading")
    Bound<Slider> bar{this, "Slider"};
    Bound<LocalizeTextMeshUi> caption{this, "Slider/progressinfo"};
    Bound<LocalizeTextMeshUi> userId{this, "UIDGroup/UIDText"};
};

// "User ID: …", by which support finds the player.
Text UserIdText();

class UILoadingController : public Component {
    COMPONENT(UILoadingController)
public:
    enum class LoadingStep { Launching, DownloadRes, InitScene };
    struct LoadingData {
        float progress = 0;  // within the step, 0 to 1
        Text extraInfo{};    // stands behind the caption
    };

    // The source is asked fifty times a second. A screen that shows already only takes the new source.
    static void Show(Function<LoadingData()> progressUpdater);
    // Nothing happens without a screen.
    static void SetStep(LoadingStep step);
    static void Hide(bool unloadBg = true);
    static bool IsShown() { return bool(Live()); }

    void Created() override;
    void FixedFrame() override;

private:
    static Ref<UILoadingController>& Live();
    void ShowCaption(TextView key, int percent, const Text& extraInfo);

    UILoadingView view;
    Function<LoadingData()> progressUpdater;
    LoadingStep currentStep = LoadingStep::Launching;
    float stepFrom = 0, stepTo = 1, targetProgress = 0;
};

}  // namespace account
