// The list of towns, behind the home screen's map button, and the notice that there is a new one.
#pragma once

#include "engine/ui/image.h"
#include "game/assets/download_info.h"
#include "game/config/tables/deco_tables.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace home {

class MapListController : public UIWindowController {
    COMPONENT(MapListController)
public:
    static constexpr const char* CELL_TEMPLATE_PATH = "Prefabs/UI/UIWorld/MapListCell";
    static void Open();

private:
    struct ListView : View {
        VIEW(ListView, "Prefabs/UI/UIWorld/MapList")
        Bound<Node> cells{this, "MapList/MidGroup/Scroll View/Viewport/Content"};
        Bound<Button> close{this, "MapList/bt/CloseButton"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;

    ListView view;
};

// A town that is shown, can be entered, or must be downloaded first.
class MapListCell : public Component {
    COMPONENT(MapListCell)
public:
    // Null for the last one, which is still being built.
    void Init(const TableWorlds* worldConfig);
    void Created() override;

private:
    struct Look : View {
        Bound<LocalizeTextMeshUi> title{this, "TitleGroup/Title"};
        Bound<Image> icon{this, "Icon"};
    };
    struct CellView : View {
        VIEW(CellView, "Prefabs/UI/UIWorld/MapListCell")
        Nested<Look> current{this, "OperatingGroup"};
        Nested<Look> enterable{this, "GoGroup"};
        Nested<Look> missing{this, "DownloadGroup"};
        Bound<Node> underDevelopment{this, "UnderdevelopmentGroup"};
        Bound<Button> go{enterable, "GoButton"};
        Bound<Button> download{missing, "DownloadButton"};
        Bound<LocalizeTextMeshUi> downloadLabel{download, "Label"};
    };

    void ShowTown();
    void OnGotoButtonClick();
    void OnDownloadButtonClick();
    void OnDownloadFinish(bool success);
    Routine ShowProgress(List<SharedDownload> downloads);

    CellView view;
    const TableWorlds* world = nullptr;
};

class UINewWorldNoticeController : public UIWindowController {
    COMPONENT(UINewWorldNoticeController)
public:
    static void Open();

private:
    void PrivateAwake() override { BindEvent("Root/Button", &UINewWorldNoticeController::Disappear); }
};

}  // namespace home
