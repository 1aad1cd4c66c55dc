// One restaurant in the strip: its icon or its lock, its challenge's medal, and the download of what it lacks.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/assets/download_info.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/models/restaurant_model.h"

namespace home {

class LevelMapIconCell : public Component {
    COMPONENT(LevelMapIconCell)
public:
    static constexpr const char* Path = "Prefabs/UI/Cooking/LevelProperty/MapLevelIconCell";

    Ref<RestaurantModel> Restaurant;
    int MapId = 0, AreaId = 0;

    // Once, before all else. The strip may be folded, in which case Created would come too late.
    void Init(Ref<RestaurantModel> restaurant);
    void RefreshUI(Ref<RestaurantModel> restaurant, bool isSelected);
    // A locked one says for a moment what opens it.
    void ShowLock();
    void HideLock();
    // Nothing can be touched until all have ended.
    void UpdateDownloadStatus(List<SharedDownload> downloadTaskList) { Start(WatchDownloads(downloadTaskList)); }

private:
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/Cooking/LevelProperty/MapLevelIconCell")
        Bound<Button> button{this, ""};
        Bound<Node> selected{this, "chooseImage"};
        Bound<Node> unlocked{this, "MapLevelStart"};
        Bound<Image> icon{unlocked, "Icon"};
        Bound<LocalizeTextMeshUi> name{unlocked, "TextBg/MapIDText"};
        Bound<Node> locked{this, "MapLevelNonactivated"};
        Bound<Image> paleIcon{locked, "Icon"};
        Bound<Image> lockIcon{locked, "Lock"};
        Bound<Node> lockTip{locked, "TabImage"};
        Bound<Image> badge{this, "MapLevelIcon"};
        Bound<Button> download{this, "DownloadState"};
        Bound<Slider> downloadSlider{download, "DownloadSlider"};
        Bound<Node> downloadIcon{download, "DownloadIcon"};
        Bound<LocalizeTextMeshUi> progress{downloadSlider, "ProgressText"};
    };

    void ShowDownloadButton(bool isNeeded);
    void ShowChallengeBadge();
    void OnClickDownload();
    Routine WatchDownloads(List<SharedDownload> downloads);
    Routine ShowLockTip();

    CellView view;
    RunningRoutine lockTip;
};

}  // namespace home
