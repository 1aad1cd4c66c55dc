// What the step-by-step tutorials are drawn with, beside their mask. They place, show and report; no rule is theirs.
#pragma once

#include "engine/assets/view.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/guide/guide_mask.h"

namespace guide {

void PlayGuideSound();

// A hand that bobs beside a ring.
class GuideArrow : public Component {
    COMPONENT(GuideArrow)
public:
    void Show();
    void Hide();
    bool IsShow() const { return node->IsActive(); }
    void SetCircleVisible(bool visible) { view.circle->SetActive(visible); }
    // Against the clock.
    void TurnFinger(float degrees) { view.hand->SetLocalEuler({0, 0, degrees}); }

    // Both show it. The hand comes from the lower right, or else from the lower left; near the screen's edge, from
    // where there is room.
    void PointTo(Vec2 pos, float radius, bool arrowPointFromLeft2Right);
    void WorldPointTo(Vec3 pos, float radius, bool arrowPointFromLeft2Right);

    void Created() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Guide/GuideArrow")
        Bound<Node> hand{this, "Image"};
        Bound<Node> circle{this, "Circle"};
        Bound<Node> spot{this, "Spot"};
    };

    Parts view;
    Tween bob;
};

// The guide's face, and what she says.
class GuideNpcSay : public Component {
    COMPONENT(GuideNpcSay)
public:
    void Show();
    void Hide() { node->SetActive(false); }
    bool IsShow() const { return node->IsActive(); }

    // At a point of its parent, as far as it stays on the screen there.
    void NpcSay(TextView key, Vec2 canvasPoint, bool animate);
    void NpcSayOnPosition(TextView key, Vec3 worldPoint, float scale);

    void Created() override;

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Guide/GuideNpc*")
        Bound<Node> bubble{this, "UIGuideNPC"};
        Bound<LocalizeTextMeshUi> text{this, "UIGuideNPC/BgImage/Text"};
        Bound<Image> avatar{this, "UIGuideNPC/BgImage/NPCAvater/AvatarImage"};
    };

    void Say(TextView key);

    Parts view;
};

// Whether a window lies over the one that holds this node, or else over the full-screen one. Guides' own don't count.
bool IsCovered(const Node& node);

// Takes a press anywhere as one in the hole.
class GuideTouchAnywhere : public Component, public PressHandler {
    COMPONENT(GuideTouchAnywhere)
public:
    Ref<Node> Target;  // for steps that name none
    GuidePress OnTouchMaskEvent;

    void SetActive(bool isOn) { node->SetActive(isOn); }
    void Hide() { SetActive(false); }

    void Fields(FieldList& f) override { f("target", Target); }
    void OnDown(const PointerEvent&) override { OnTouchMaskEvent(GameGuideTouchMaskEnum::Within, {}); }
};

// A hidden copy of a template in "Prefabs/UI/Guide/", over all windows.
Ref<Node> CreateGuideWidget(TextView name);

// The three that every such tutorial has a set of. They are made when a tutorial first runs: most runs have none.
struct GuideWidgets {
    Ref<GuideMask> mask;
    Ref<GuideNpcSay> npc;
    Ref<GuideArrow> arrow;

    void CreateOnce(GuidePress onPress);
    void Hide();
    // Out of the way of a window that lies over what they point at, and back. A new step may have shown some again.
    void StepAside(bool isCovered);
    bool IsAside() const { return !aside.empty(); }

private:
    List<Ref<Node>> aside;
};

// The first two of a table's numbers; (0, 0) without them.
inline Vec2 PointOfRow(const List<int>& pos) { return pos.size() < 2 ? Vec2() : Vec2(float(pos[0]), float(pos[1])); }

}  // namespace guide
