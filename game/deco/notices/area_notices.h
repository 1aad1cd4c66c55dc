// Notices about an area of the town: how far its download is, and that it is finished. Open one, then give it its data.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/image.h"
#include "game/assets/legacy/asset_manager.h"
#include "game/config/tables/deco_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window.h"

namespace deco {

struct AreaDownloadView : View {
    VIEW(AreaDownloadView, "Prefabs/UI/UIWorld/NoticeDownloadArea")
    Bound<Button> download{this, "NoticeDownloadArea/BottomGroup/DownloadButton"};
    Bound<Button> confirm{this, "NoticeDownloadArea/BottomGroup/ConfirmButton"};
    Bound<Button> close{this, "NoticeDownloadArea/TopGroup/CloseButton"};
    Bound<LocalizeTextMeshUi> progress{this, "NoticeDownloadArea/MiddleGroup/ProgressText"};
};

// It only watches; it starts no download.
class NoticeDownloadAreaController : public UIWindow {
    COMPONENT(NoticeDownloadAreaController)
public:
    // The town keeps no such tasks, so whoever starts one tells where it is.
    Function<std::shared_ptr<GroupTask>(int areaId)> FindAreaGroupTask;

    static Ref<NoticeDownloadAreaController> Open();
    // The second callback follows the first if the download has finished.
    void SetData(int areaId, Function<void()> closeCallBack, Function<void()> completeCallBack, bool hasCloseButton);

    void Frame() override { RefreshProgress(); }

private:
    void PrivateAwake() override;
    void RefreshProgress();
    bool IsFinished() const;
    void OnClose();

    AreaDownloadView view;
    int areaId = 0;
    Function<void()> closed, completed;
};

struct AreaFinishedView : View {
    VIEW(AreaFinishedView, "Prefabs/UI/UIWorld/NoticeOldAreaFinished")
    Bound<LocalizeTextMeshUi> name{this, "NoticeOldAreaFinished/MiddleGroup/ContentGroup/TextGroup/RestaurantText"};
    Bound<Image> picture{this, "NoticeOldAreaFinished/MiddleGroup/DecorationImage"};
    Bound<Button> close{this, "NoticeOldAreaFinished/TopGroup/CloseButton"};
    Bound<Button> confirm{this, "NoticeOldAreaFinished/ButtonGroup/ComfirmButton"};
};

class NoticeOldAreaFinishedController : public UIWindow {
    COMPONENT(NoticeOldAreaFinishedController)
public:
    static Ref<NoticeOldAreaFinishedController> Open();
    void SetData(const TableAreas& areaConfig, Function<void()> closeCallBack);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Tips; }

private:
    void PrivateAwake() override;
    void OnClose();

    AreaFinishedView view;
    Function<void()> closed;
};

struct AreaPostcardView : View {
    VIEW(AreaPostcardView, "Prefabs/UI/UIWorld/NoticeOldAreaFinishedShare")
    Bound<Image> picture{this, "StealImage"};
    Bound<LocalizeTextMeshUi> name{picture, "TextGroup/RestaurantText"};
};

// The same news as a picture to share. Its template shows the first area.
class NoticeOldAreaFinishedShareController : public Component {
    COMPONENT(NoticeOldAreaFinishedShareController)
public:
    void SetData(int areaId, const Text& arenaName);
};

}  // namespace deco
