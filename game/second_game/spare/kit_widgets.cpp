/*
 * Independent behaviours for taps, drags and sprites. The one with a course over several calls is
 * NestedScrollRect, which picks the receiver when a drag begins and keeps it in taker until the
 * drag ends.
 */
#include "game/second_game/spare/kit_widgets.h"

#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/ui/clicks.h"

namespace second_game {

void BrenvikToggleButton::Created() {
    if (Ref<Button> button = node->Get<Button>()) OnClick(button, this, &BrenvikToggleButton::Flip, false);
}

// Sets the state without telling the listeners, so one of them may call it without starting a
// loop.
void BrenvikToggleButton::Init(bool on) {
    isOn = on;
    if (Ref<Node> look = node->Find("On")) look->SetActive(on);
    if (Ref<Node> look = node->Find("Off")) look->SetActive(!on);
}

void BrenvikToggleButton::Flip() {
    Init(!isOn);
    OnToggleValueChanged(isOn);
}

void NestedScrollRect::OnBeginDrag(const PointerEvent& event) {
    bool isSideways = std::abs(event.moved.x) > std::abs(event.moved.y);
    // In a horizontal list a move of (3, 10) goes to the outer view. The search starts at the
    // parent, since this node is a scroll view too; when none is found the drag stays here.
    taker = isSideways != horizontal && node->Parent() ? node->Parent()->GetAbove<ScrollView>() : nullptr;
    taker ? taker->OnBeginDrag(event) : ScrollView::OnBeginDrag(event);
}

void NestedScrollRect::OnEndDrag(const PointerEvent& event) {
    Ref<ScrollView> outer = std::exchange(taker, nullptr);
    outer ? outer->OnEndDrag(event) : ScrollView::OnEndDrag(event);
}

void SpriteByIndex::SetSpriteIndex(int index) {
    if (node->ChildCount() == 0) return ResetSprite();
    // With three children, -1 gives the first and 7 the last.
    node->Get<Image>()->overrideSprite = *node->Child(Clamp(index, 0, node->ChildCount() - 1))->Get<Image>()->sprite;
}

void UIClickDetector::Frame() {
    const PrimaryPointer& pointer = Input::Current().Pointer();
    if (!pointer.wentDown || !ClickCallBack) return;
    // A press on a child counts only if this node is among the hits as well.
    bool isInside = std::ranges::count(HitsAt(pointer.position), Ref<Node>(node)) > 0;
    ClickCallBack(isInside);
}

}  // namespace second_game
