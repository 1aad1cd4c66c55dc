// An item as it stands in the town: its template, its motions, the shine while it is chosen, and where it is touched.
#pragma once

#include "engine/base/function.h"
#include "game/deco/deco_touch.h"
#include "game/deco/scene/deco_graphic.h"

namespace engine {
class PolygonCollider;
}

namespace deco {

class AttachComponent;
class DecoItem;

class DecoItemGraphic : public DecoGraphic {
public:
    explicit DecoItemGraphic(DecoItem& item) : item(item) {}

    Ref<Node> TipTransform, CameraTipTransform;  // where it has them
    Ref<Node> Area109Item;                       // its root, if it stands on the harbour's node

    // In its event's folder, or else in its area's.
    Text TEMPLATE_PATH() const override;

    void Show();
    void Hide();
    void MarkGray(bool gray);
    // A hop when it is switched on.
    void RefreshSelectEffect(bool isShow);
    // A pulsing shine.
    void ShowSelectStatus(bool isShow);
    // On the drawing itself, not just in its box.
    DecoItemTouchResult TouchTest(Vec2 screenPos) const;

    void PlayAnimation(TextView name);
    void PlayTabAnimation();
    void PlayPreviewAnimation();
    // Springs up from a cloud of dust: as the first look that its place is shown with, after some hammering.
    void PlayReveal(bool isFirst);
    void PlayConfirmAnimation();
    // Hides it afterwards.
    void PlayRemoveAnimation(Function<void()> onAnimationFinish);
    void PlayArea109NodeAnimation(Function<void()> onAnimationFinish);

private:
    void OnLoad() override;
    void OnUnload() override;
    void SetUpAnimator();
    void HideMountainHead() const;
    bool HasSharedMotions() const;
    std::optional<float> ClipSeconds(TextView clip) const;
    void PlayEffect(const char* path) const;
    bool Pulse();
    void Shine(float brightness);
    AttachComponent& Attached();

    DecoItem& item;
    Ref<PolygonCollider> collider;
    bool isShowSelectEffect = false;
    float escapeTime = 0;  // of the pulse
    int showings = 0;      // tells a removal that the item has come back since
};

}  // namespace deco
