// The marker over an area that is not on the device yet: a button, which becomes a bar while the files come.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/task.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/deco/widgets/follow_target_base.h"

namespace deco {

struct AreaLoadingView : View {
    VIEW(AreaLoadingView, "Prefabs/UI/UIWorld/UIWorldAreaLoading")
    Bound<Button> downloadButton{this, "DownloadButton"};
    Bound<LocalizeTextMeshUi> downloadText{downloadButton, "BtnImage/Label"};
    Bound<Slider> slider{this, "ProgressSlider"};
    Bound<LocalizeTextMeshUi> loadingText{slider, "ProgressText"};
};

class UIAreaLoadingComponent : public FollowTargetBase {
    COMPONENT(UIAreaLoadingComponent)
public:
    void SetData(int newAreaId) { areaId = newAreaId; }
    void Show() { node->SetActive(true); }
    void Hide() { node->SetActive(false); }

    void Created() override;

private:
    void onLanguageChanged();
    void showDownloadButton(bool show);
    void updateProgress(float progress);
    void OnDownloadClicked();
    Task<> downloadAreaRes();
    void refreshAreaMask() const;

    AreaLoadingView view;
    int areaId = 0;
};

}  // namespace deco
