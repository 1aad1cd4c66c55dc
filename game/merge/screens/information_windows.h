// The windows that explain an item: its line and what produces it; for a chest, what it holds.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/singletons.h"
#include "game/ui/ui_window_controller.h"

namespace merge {

// Opens the right one, and keeps one step back: closing an item's window that has replaced another brings that again.
class MergeInfoView : public Singleton<MergeInfoView> {
public:
    // False for an id without a row. `close` runs when the player closes it.
    bool OpenMergeInfo(int id, Function<void()> close = {});
    static void CloseAllMergeInfo();

private:
    int openMergeInfoId = -1;
};

// What both windows share.
class ItemWindow : public UIWindowController {
public:
    int mergeId() const { return itemId; }
    // Closes it as its button does.
    bool OnBack() override;

protected:
    int itemId = -1;
    Function<void()> CloseEvent;
};

class MergeInformationController : public ItemWindow {
    COMPONENT(MergeInformationController)
public:
    void SetInfomations(int id, Function<void()> close);
    bool OnBack() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Merge/MergeInformation")
        Bound<LocalizeTextMeshUi> title{this, "Root/ContentGroup/TitleText"};
        Bound<Node> list{this, "Root/ContentGroup/UnitList"};
        Bound<Node> line{list, "Viewport/Content"};
        Bound<Node> bottom{this, "Root/BottomGroup"};
        Bound<Node> producers{bottom, "Content"};
        Bound<Button> find{this, "Root/GetButton"};
        Bound<LocalizeTextMeshUi> noSource{this, "Root/Text"};
        Bound<Button> close{this, "Root/BGGroup/CloseButton"};
    };

    void PrivateAwake() override;
    void InitItems();
    void InitProduct();
    void LeaveOutBottom();
    void OnFindClick();

    Parts view;
};

class MergeInformationExplainController : public ItemWindow {
    COMPONENT(MergeInformationExplainController)
public:
    void SetInfomations(int id, Function<void()> close);

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Merge/MergeInformationExplain")
        Bound<LocalizeTextMeshUi> title{this, "Root/TitleText"};
        Bound<Node> line{this, "Root/TopGroup/Content"};
        Bound<Node> contents{this, "Root/Scroll View/Viewport/Content"};
        Bound<Button> close{this, "Root/CloseButton"};
    };

    void PrivateAwake() override;
    void Select(int id);

    Parts view;
};

}  // namespace merge
