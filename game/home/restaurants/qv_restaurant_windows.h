// Three windows around the cards of restaurants. No screen opens the list or the download.
#pragma once

#include "game/home/restaurants/qv_restaurant_cell_controller.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// A card for each restaurant. Closing it ends all downloads.
class QvRestaurantListController : public UIWindow {
    COMPONENT(QvRestaurantListController)
public:
    static void Open();
    void RefreshCells();

private:
    struct ListView : View {
        VIEW(ListView, "Prefabs/UI/Cooking/Common/QvRestaurantList")
        Bound<Node> content{this, "Root/Scroll View/Viewport/Content"};
        Bound<Button> close{this, "Root/Close"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;

    ListView view;
    List<Ref<QvRestaurantCellController>> cells;
};

// Downloads one restaurant behind a bar. Closing it ends all downloads too.
class QvRestaurantDownloadController : public UIWindow, private RestaurantDownloadingListener {
    COMPONENT(QvRestaurantDownloadController)
public:
    static Ref<QvRestaurantDownloadController> Open();
    void Init(int mapId);

private:
    struct DownloadView : View {
        VIEW(DownloadView, "Prefabs/UI/Cooking/Common/QvRestaurantDownload")
        Bound<Node> downloading{this, "BaseBoard/Downloading"};
        Bound<Slider> progress{downloading, "Slider"};
        Bound<Node> downloaded{this, "BaseBoard/DownloadComplete"};
        Bound<Button> confirm{downloaded, "ButtonGroup/ConfirmButton"};
        Bound<Button> close{this, "BaseBoard/CloseButton"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;

    void Prepare2Download(bool) override;
    void OnDownloading(float rate) override { view.progress->SetValue(rate); }
    void OnDownloadVersionFileFailed() override { OnDownloadResFailed(); }
    void OnDownloadResFailed() override;
    void OnDownloadFinished() override;

    DownloadView view;
    std::optional<int> MapId;  // once a download has begun
    RunningRoutine download;
};

// A restaurant is locked: this shows the one before it, whose keys open it.
class UnlockFullKeyController : public UIWindow {
    COMPONENT(UnlockFullKeyController)
public:
    // Nothing opens for the first restaurant.
    static void Open(int mapId);

private:
    struct NoticeView : View {
        VIEW(NoticeView, "Prefabs/UI/Cooking/Common/UnlockFullKey")
        Bound<Node> card{this, "Unlock/BoardHole_Big/CardCell/QvRestaurantCell"};
        Bound<LocalizeTextMeshUi> text{this, "Unlock/Text"};
        Bound<Button> close{this, "Unlock/close"};
        Bound<Button> ok{this, "Unlock/Button"};
    };

    void PrivateAwake() override;
    void Init(const TableCooking_Room& before);

    NoticeView view;
    Ref<QvRestaurantCellController> card;
};

}  // namespace home
