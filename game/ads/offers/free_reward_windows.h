// The windows of the home screen's video button: what a video would bring, and what it has brought.
#pragma once

#include "engine/ui/image.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace ads {

class RVFreeRewardController : public UIWindowController {
    COMPONENT(RVFreeRewardController)
public:
    static constexpr VideoPosition Position = VideoPosition::VideoGemButton;
    static void Open() { UIManager::OpenWindow<RVFreeRewardController>("Cooking/Common/RVFreeReward"); }

private:
    struct FreeRewardView : View {
        VIEW(FreeRewardView, "Prefabs/UI/Cooking/Common/RVFreeReward")
        Bound<Image> icon{this, "notice/RewardGroup/Icon"};
        Bound<LocalizeTextMeshUi> amount{this, "notice/RewardGroup/AmountText"};
        Bound<Button> close{this, "notice/CloseButton"};
        Bound<Button> video{this, "notice/RVButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnVideoClick();

    FreeRewardView view;
};

class RVGetRewardController : public UIWindow {
    COMPONENT(RVGetRewardController)
public:
    // Draws the placement's reward and grants it, then shows it. Without a reward nothing opens.
    static void Open(VideoPosition position);
    bool OnBack() override;

private:
    struct GetRewardView : View {
        VIEW(GetRewardView, "Prefabs/UI/Cooking/Common/RVGetReward")
        Bound<Image> icon{this, "Root/MiddleGroup/Icon"};
        Bound<LocalizeTextMeshUi> amount{this, "Root/MiddleGroup/AmountText"};
        Bound<Button> goOn{this, "Root/MiddleGroup/ButtonGroup/ContinueButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnContinue();

    GetRewardView view;
    UIItemData reward;
};

}  // namespace ads
