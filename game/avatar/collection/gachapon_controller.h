// The capsule machine: free once a day, then for its coins. What it gives is granted before anything moves.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/avatar/collection/gacha_lottery.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/bars/res_bar_host.h"
#include "game/ui/ui_window_controller.h"

namespace avatar {

class GachaponController : public UIWindowController, public IResBarHost {
    COMPONENT(GachaponController)
public:
    // For developers: each press draws so often, and with DEBUG_SPIN only logs a tally.
    struct DebugSpins : Singleton<DebugSpins> {
        bool DEBUG_SPIN = false;
        int DEBUG_SPIN_COUNT = 1;
    };

    static void Open();
    // While the collection lies on top.
    void HideTemp() { node->SetActive(false); }
    void ReShow() { node->SetActive(true); }
    bool OnBack() override;
    void Enabled() override;

    ResHostUI HostKind() const override { return ResHostUI::Gacha; }
    // Models, which are no resource, fly to the collection.
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }

private:
    struct MachineView : View {
        VIEW(MachineView, "Prefabs/UI/Gachapon/Gachapon")
        Bound<Animator> animator{this, ""};
        Bound<Node> coins{this, "Root/GachaponNum"};
        Bound<Node> coinIcon{coins, "BgImage/Image"};
        Bound<Image> capsules[2]{{this, "Root/BGAnim/OutPos/Icon"}, {this, "Mask/ball"}};
        Bound<Button> spin{this, "Root/StartUpButton"};
        Bound<LocalizeTextMeshUi, Label> price{spin, "CastText"};
        Bound<LocalizeTextMeshUi> tip{this, "Root/TipText"};
        Bound<Button> collection{this, "Root/FoodModelButton"};
        Bound<Node> redPoint{collection, "TaskFinishState"};
        Bound<Node> collectionIcon{collection, "IconImage"};
        Bound<Button> back{this, "Root/BackButton"};
        Bound<Button> help{this, "Root/HelpButton"};
    };
    enum class Status { Idle, Animating };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;
    void RefreshPrice();
    void OnSpin();
    Routine ShowSpin(GachaLottery::SpinResult result);
    void OnCollection();
    void OnClose();

    MachineView view;
    GachaLottery lottery;
    Status status = Status::Idle;
    bool isShownFree = false;
    Colour priceColour;
    Map<ResourceId, int> pendingRewards;  // fly to the home screen's bars when it closes
};

}  // namespace avatar
