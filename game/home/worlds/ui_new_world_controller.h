// The way into a world of restaurants that is not open yet: count the keys, unlock it, download its first restaurant,
// go there. Unlocking it brings an hour of unlimited lives.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/models/restaurant_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

struct UINewWorldView : View {
    VIEW(UINewWorldView, "Prefabs/UI/Common/UINewWorld")
    Bound<Image> picture{this, "Root/Image/NewWorldImage"};
    Bound<LocalizeTextMeshUi> name{this, "Root/Image/TitleNewWorldName"};
    Bound<Node> keys{this, "Root/Image/KeyNumText"};
    Bound<LocalizeTextMeshUi> keyCount{keys, "Number2"};
    Bound<Button> find{this, "Root/FindButton"};
    Bound<Button> unlock{this, "Root/UnlockButton"};
    Bound<Button> download{this, "Root/DownloadButton"};
    Bound<Button> go{this, "Root/GoButton"};
    Bound<Button> close{this, "Root/close"};
    Bound<Slider> downloading{this, "Root/Downloading"};
    Bound<LocalizeTextMeshUi> percentage{downloading, "FillArea/Number"};
};

class UINewWorldController : public UIWindow, private RestaurantDownloadingListener {
    COMPONENT(UINewWorldController)
public:
    struct Data {
        int WantWorldId = -1;
        bool isGuide = false;  // then the train does the going
    };
    // It closes at once for a world that the tables lack.
    static void Open(int nextWorldId, bool isGuide);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& opening) override;
    void ShowOnly(Ref<Node> step);

    void OnBtnFindKey();
    void OnBtnUnlock();
    void OnBtnDownload();
    void OnBtnGo();

    void Prepare2Download(bool) override;
    void OnDownloading(float rate) override;
    void OnDownloadVersionFileFailed() override { ShowOnly(view.download.node); }
    void OnDownloadResFailed() override { ShowOnly(view.download.node); }
    void OnDownloadFinished() override { ShowOnly(view.go.node); }

    UINewWorldView view;
    Data data;
};

class RewardNWInfinityEnergyController : public UIWindow {
    COMPONENT(RewardNWInfinityEnergyController)
public:
    // Grants the hour, and tells of it.
    static void Open(const ItemChangeReasonArgs& reason);

private:
    void PrivateAwake() override;
};

}  // namespace home
