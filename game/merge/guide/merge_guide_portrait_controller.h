// One step of the merge guide on the screen: all is dimmed but a round hole, a hand shows what to do, the host says
// why.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/button.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/guide/tutorial_mask.h"
#include "game/merge/tables/merge_rows.h"
#include "game/ui/ui_window_controller.h"

namespace merge {

namespace KD4 {

// Its hole is round, closes in on its target, and is all that lets touches through.
class TutorialMask : public TutorialMaskBase {
    COMPONENT_NAMED(TutorialMask, "MergeTutorialMask")
public:
    void SetConfig(const MergeGuide& config, Ref<Node> target);
    float GetRadius() const { return radius; }
    bool IsRaycastLocationValid(Vec2 sp) const override;

private:
    void updateCenterAndRange(float shownRadius);

    Ref<Node> followed, hole;
    float radius = 0;
    bool blockAll = false;
};

}  // namespace KD4

struct MergeGuidePortraitView : View {
    VIEW(MergeGuidePortraitView, "Prefabs/UI/Activities/Merge*/MergeGuidePortrait")
    Bound<Node> npcTips{this, "UIGuideNPC"};
    Bound<LocalizeTextMeshUi> text{npcTips, "BgImage/Text"};
    Bound<Node> heads{npcTips, "BgImage/NPCAvater"};
    Bound<Node> arrow{this, "Arrow"};
    Bound<Node> stillHand{arrow, "hand"};
    Bound<Node> tappingHand{arrow, "vfx_guide"};
    Bound<Button> skip{this, "Corners/SkipButton"};
};

class MergeGuidePortraitController : public UIWindowController, public ClickHandler {
    COMPONENT(MergeGuidePortraitController)
public:
    static void Open(const MergeGuide& guideConfig);
    static void Close();
    static bool IsShowingGuide();

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Guide; }
    // The key does nothing while the player is being led.
    bool OnBack() override { return true; }
    void OnClick(const PointerEvent&) override;
    // It steps aside while another window lies over what it speaks of.
    void FixedFrame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool) override;
    void setNpc(Ref<Node> target);
    void setTarget(Ref<Node> target);
    Routine DoSelectLogic(List<Ref<Node>> moveTargets);
    Vec2 HandPlaceAt(Ref<Node> target) const;
    void OnSkipClicked();

    MergeGuidePortraitView view;
    Ref<KD4::TutorialMask> mask;
    Ref<Node> target;
    MergeGuide config;
};

}  // namespace merge
