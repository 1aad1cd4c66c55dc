// The screen with a progress bar and tips, "Scenes/LoadingScene". It fetches the files and atlases that a state needs,
// and then changes to it:
//
//     screen->SetLoadingParm(FsmParamTransition(FsmStateType::Decoration, param));
//     screen->Start(screen->CheckNextSceneResourceVersion());
#pragma once

#include "engine/base/map.h"
#include "engine/scene/routine.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/events/base_event.h"
#include "game/framework/fsm_state.h"

namespace launch {

class LoadingController : public Component {
    COMPONENT(LoadingController)
public:
    // Milestones of the bar, in per cent.
    static constexpr float APP_VERSION_CHECK_OVER = 10;
    static constexpr float RES_DOWNLOAD_OVER = 70;
    static constexpr float NEXT_SCENE_LOAD_OVER = 90;
    static constexpr float RES_PRELOAD_OVER = 100;

    Ref<LocalizeTextMeshUi> loadingText, loadingTips;
    Ref<Slider> slider;
    bool ClickedBackButton = false;  // the player is being asked whether to quit

    // Anything but an FsmParamTransition changes nothing.
    void SetLoadingParm(const AnyFsmParam& param);
    // Waits until it knows the next state. After a network error it ends, and the player is asked.
    Routine CheckNextSceneResourceVersion();
    bool CanOfflineEnterNextScene() const { return nextSceneType != FsmStateType::Decoration; }
    // Of files and their digests, those that the download folder lacks or holds in another form.
    static Map<Text, Text> FiterUpdateFiles(const Map<Text, Text>& files);

    void OnDownloadError(const BaseEvent&) { TipNetworkError(); }
    void OnChooseRetry();
    void OnChooseCancel();

    void Fields(FieldList& f) override;
    void Enabled() override;
    void FirstFrame() override;
    void Frame() override;
    void Disabled() override;

private:
    Routine Download(Map<Text, Text> files, bool* hasFailed);
    Routine PreloadAndEnter();
    List<Text> AtlasesOfNextScene() const;
    void TipNetworkError();
    void ShowNextTip();
    void EaseProgress();
    void OnBackKey();

    FsmStateType nextSceneType = FsmStateType::Non;
    AnyFsmParam nextFsmStateParam;
    float displayProgress = 0, toProgress = 0;
    double lastTipTime = 0;
};

// Empties a progress bar when it is switched off.
class SliderZero : public Component {
    COMPONENT(SliderZero)
public:
    Ref<engine::Slider> Slider;
    Ref<LocalizeTextMeshUi> ProgressText;

    void Fields(FieldList& f) override;
    void Disabled() override;
};

}  // namespace launch
