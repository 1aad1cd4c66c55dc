/*
 * Builds the mask, speech bubble and hand of a tutorial under the guide root, and places them.
 * CreateOnce makes the set hidden, and placing a widget also shows it. StepAside takes the visible
 * ones away while another window covers their target and remembers them for the way back, and Hide
 * forgets that memory. IsCovered works out from the sorting orders of the open windows whether a
 * node is covered.
 */
#include "game/guide/guide_widgets.h"

#include "engine/assets/template.h"
#include "engine/ui/canvas.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/guide/guide_hooks.h"
#include "game/ui/animation_utils.h"
#include "game/ui/layout_utils.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"

namespace guide {

constexpr Vec2 HandBob{30, -50};
constexpr float HandBobSeconds = 0.6f, HandFromCentre = 0.4f;  // of the radius
constexpr float HandAtMostFromCentre = 30;                     // or it would miss a flat button
constexpr float HandNeedsRoom = 150;
constexpr float SpeechScaleOnTablets = 0.75f, SpeechFromEdge = 20;

void PlayGuideSound() { AudioLogicManager::Instance().PlaySound("sxf_ui_common_guide"); }

// --- the hand --------------------------------------------------------------------------------------------------------

void GuideArrow::Created() {
    view.Bind(node);
    SetCircleVisible(false);
}

void GuideArrow::Show() {
    node->SetActive(true);
    bob.Kill();
    // The scale mirrors the swing along with the hand: (30, -50) becomes (-30, -50) for a hand on
    // the left, so it still moves away from the spot.
    Vec2 away = HandBob * view.hand->LocalScale().XY();
    bob = MoveLocalTo(view.hand, view.hand->LocalPosition().XY() + away, HandBobSeconds)
              .Ease(Ease::Linear)
              .Loops(Endless, Loop::BackAndForth);
}

void GuideArrow::Hide() {
    bob.Kill();
    node->SetActive(false);
}

void GuideArrow::PointTo(Vec2 pos, float radius, bool arrowPointFromLeft2Right) {
    Vec2 corner = node->Parent()->Size() / 2;
    // Points count from the parent's centre. In a parent of 1080 by 1920, the point (450, -900)
    // lies beyond 540 - 150 = 390 and below 150 - 960 = -810, so both sides flip. With a radius of
    // 60 the hand then sits 24 to the left and 24 above, at (426, -876).
    Vec2 side{arrowPointFromLeft2Right || pos.x > corner.x - HandNeedsRoom ? -1.0f : 1.0f,
              pos.y < HandNeedsRoom - corner.y ? -1.0f : 1.0f};
    view.spot->SetLocalPosition(pos);
    view.circle->SetLocalPosition(pos);
    view.circle->SetSize({2 * radius, 2 * radius});
    view.hand->SetLocalScale({side.x, side.y, 1});
    view.hand->SetLocalPosition(pos + Vec2(side.x, -side.y) * std::min(HandFromCentre * radius, HandAtMostFromCentre));
    // Comes last, because the bob starts from the position and scale that the hand has at that
    // moment.
    Show();
}

void GuideArrow::WorldPointTo(Vec3 pos, float radius, bool arrowPointFromLeft2Right) {
    PointTo(node->FromWorld().Point(pos).XY(), radius, arrowPointFromLeft2Right);
}

// --- the speech bubble -----------------------------------------------------------------------------------------------

void GuideNpcSay::Created() { view.Bind(node); }

void GuideNpcSay::Show() {
    node->SetActive(true);
    // Asked at each showing, as the answer can change while the widget lives on.
    view.avatar->overrideSprite = GuideHooks::SummerDayAvatar();
}

void GuideNpcSay::Say(TextView key) {
    Show();
    view.text->SetText(LocalizationManager::Instance().GetLocalizedString(key));
}

void GuideNpcSay::NpcSay(TextView key, Vec2 canvasPoint, bool animate) {
    Say(key);
    // Half of the space left around the bubble. In a parent of 1080 by 1920, a bubble of 800 by
    // 300 at scale 1 leaves (140, 810), so with the edge of 20 a wish for (300, -900) ends at
    // (120, -790).
    Vec2 room = (node->Parent()->Size() - view.bubble->Size() * node->LocalScale().x) / 2;
    auto within = [](float wanted, float limit) { return std::max(std::min(wanted, limit), -limit); };
    node->SetLocalPosition(
        {within(canvasPoint.x, room.x - SpeechFromEdge), within(canvasPoint.y, room.y - SpeechFromEdge), 0});
    if (animate) CommonUtils::TweenOpen(view.bubble, {});
}

void GuideNpcSay::NpcSayOnPosition(TextView key, Vec3 worldPoint, float scale) {
    Say(key);
    node->SetPosition(worldPoint);
    // The scale stays on the node, and a later NpcSay reckons its limits with it.
    node->SetLocalScale({scale, scale, 1});
}

// --- windows that come by themselves ---------------------------------------------------------------------------------

bool IsCovered(const Node& node) {
    auto isShown = [](Ref<UIWindow> window) {
        return window && window->IsWindowOpened() && window->node->IsActive() &&
               window->WindowLayer() != UIWindowLayer::Guide;
    };
    auto orderOf = [](Ref<UIWindow> window) { return *window->WindowCanvas->order; };
    const UIManager::Windows& windows = UIManager::Instance().AllUIWindows();
    Ref<UIWindow> holder;
    // A window that contains the node wins over a full-screen one, which is taken only while no
    // holder has been found.
    for (const auto& [type, window] : windows)
        if (isShown(window) &&
            (node.IsBelow(window->node) || (!holder && window->WindowType() == UIWindowType::FullScreen)))
            holder = window;
    // The few that lie even above the guides cover those themselves.
    int guides = UIRoot::Instance().mGuideRoot->Get<Canvas>()->order;
    // With a holder at order 100 and guides at 500, a window at 200 covers the node, but one at
    // 100 or 600 doesn't. Without a holder nothing does.
    return holder && std::ranges::any_of(windows, [&](const auto& entry) {
               return isShown(entry.value) && orderOf(entry.value) > orderOf(holder) && orderOf(entry.value) < guides;
           });
}

// --- a set -----------------------------------------------------------------------------------------------------------

Ref<Node> CreateGuideWidget(TextView name) {
    Text path = Format("Prefabs/UI/Guide/{0}", name);
    Ref<Template> look = ResourcesManager::Instance().LoadResource<Template>(path);
    if (!look) throw Error("the guide's " + path + " is missing");
    Ref<Node> widget = look->Create(UIRoot::Instance().mGuideRoot);
    widget->SetActive(false);
    return widget;
}

void GuideWidgets::CreateOnce(GuidePress onPress) {
    // The mask stands for the whole set, here and in StepAside and Hide. A handler passed in a
    // later call is dropped.
    if (mask) return;
    mask = CreateGuideWidget("GuideMask")->Get<GuideMask>();
    npc = CreateGuideWidget("GuideNpc")->Get<GuideNpcSay>();
    arrow = CreateGuideWidget("GuideArrow")->Get<GuideArrow>();
    mask->OnTouchMaskEvent = std::move(onPress);
    npc->node->SetLocalScale(CommonUtils::IsLE_16_10() ? SpeechScaleOnTablets : 1);
}

void GuideWidgets::StepAside(bool isCovered) {
    if (!mask) return;
    if (!isCovered) {
        // The list is emptied as it is read, so further calls while uncovered show nothing again.
        for (Ref<Node> widget : std::exchange(aside, {})) widget->SetActive(true);
        return;
    }
    for (Ref<Node> widget : {mask->node, npc->node, arrow->node}) {
        // Skipping hidden widgets keeps those that a step has hidden from coming back. It also
        // makes repeated calls while covered cheap: they add only what a new step has shown since.
        if (!widget->IsActive()) continue;
        widget->SetActive(false);
        aside.push_back(widget);
    }
}

void GuideWidgets::Hide() {
    if (!mask) return;
    // Otherwise the next StepAside(false) would bring back widgets of a tutorial that was hidden
    // while covered.
    aside.clear();
    mask->Hide();
    npc->Hide();
    arrow->Hide();
}

}  // namespace guide
