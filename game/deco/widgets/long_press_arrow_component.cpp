/*
 * Runs a pooled arrow that is placed at a screen point, fills over a fixed time and then hides
 * itself.
 */
#include "game/deco/widgets/long_press_arrow_component.h"

#include "engine/ui/image.h"
#include "engine/ui/screen_points.h"
#include "game/ui/ui_root.h"

namespace deco {

constexpr float ArrowFillSeconds = 0.5f;

void LongPressArrowComponent::Created() { fillArrowImage = node->Find("Arrow")->Get<Image>(); }

void LongPressArrowComponent::OnSpawn() { fillArrowImage->SetFillAmount(0); }

void LongPressArrowComponent::OnDespawn() {
    filling.Complete();
    fillArrowImage->SetFillAmount(0);
}

void LongPressArrowComponent::Show(Vec2 screenPos) {
    node->SetActive(true);
    const UIRoot& screen = UIRoot::Instance();
    // A point that can't be converted puts the arrow at its parent's origin.
    node->SetLocalPosition(ScreenToLocal(screenPos, *screen.mRoot, screen.mUICamera).value_or(Vec2()));
    // An earlier fill must end first, or it would go on writing to the same image and could hide
    // the arrow before the new one is full.
    filling.Kill();
    fillArrowImage->SetFillAmount(0);
    filling = FillTo(fillArrowImage, 1, ArrowFillSeconds).OnComplete(this, &LongPressArrowComponent::Hide);
}

void LongPressArrowComponent::Hide() { node->SetActive(false); }

}  // namespace deco
