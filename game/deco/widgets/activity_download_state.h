// Lies over a cell whose building belongs to a live event, as long as that event's files are not on the device. A tap
// fetches them; until they are there the cell takes no taps.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/task.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "game/assets/download_info.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace deco {

struct DownloadStateView : View {
    VIEW(DownloadStateView, "town/download_state")
    Bound<Button> button{this, ""};
    Bound<Node> icon{this, "DownloadIcon"};
    Bound<Slider> slider{this, "DownloadSlider"};  // what is still to come
    Bound<LocalizeTextMeshUi> text{slider, "ProgressText"};
};

class ActivityDownloadState : public Component {
    COMPONENT(ActivityDownloadState)
public:
    // Once. Its node may be hidden.
    void Init(Ref<Button> button);
    // Ends the display of an earlier download. NONE needs no files.
    void RefreshDownloadState(EActivityType type);
    Task<> UpdateDownloadStatus(List<SharedDownload> downloadTaskList);

private:
    void OnDownloadClick();
    void ShowNeed(bool needsDownload);
    void RefreshDownloadProgress(float progress);

    DownloadStateView view;
    Ref<Button> cellButton;
    EActivityType activityType{};
    int downloadSeq = 0;  // only the latest display goes on
};

}  // namespace deco
