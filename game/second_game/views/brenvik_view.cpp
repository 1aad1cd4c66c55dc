/*
 * Gives this game's views their common base, its popups their way of opening and closing, and
 * BrenvikUI its record of what is open. A view enters itself in the record on opening and leaves
 * it on closing, and Back searches it for the popup to close. Popups close in two ways:
 * HideWithSoundAndAnimation plays out first, while the close-all event shuts them at once and
 * suppresses what would follow.
 */
#include "game/second_game/views/brenvik_view.h"

#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "engine/ui/screen_points.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/views/host_canvas.h"
#include "game/ui/notice_controller.h"
#include "game/ui/scale_effect.h"

namespace second_game {

// --- views -----------------------------------------------------------------------------------------------------------

void BrenvikView::OnCreate() {
    BrenvikCanvas::Adopt(node);
    UIView::OnCreate();
}

void BrenvikView::OnOpen(const UIData& data) {
    UIView::OnOpen(data);
    if (!IsPage()) BrenvikQv6Layer::LiftIfCovered(node);
    BrenvikUI::NotifyShown(this);
}

void BrenvikView::OnClose() {
    BrenvikUI::NotifyHidden(this);
    UIView::OnClose();
}

void BrenvikView::OnRemove() {
    RemoveSubViewsCascade();
    UIView::OnRemove();
}

// Depth first, testing the top itself before its children, so of several matches the first in that
// order wins.
static Ref<Node> FirstBelow(Ref<Node> top, const auto& test) {
    if (test(top)) return top;
    for (int i = 0; i < top->ChildCount(); ++i)
        if (Ref<Node> found = FirstBelow(top->Child(i), test)) return found;
    return nullptr;
}

// Tries three ways in turn: the direct path, then any node below with that name, then the view's
// own name without its clone mark. An empty name means the view itself, and a miss is logged
// before null is returned.
Ref<Node> BrenvikView::FindByName(TextView nameOrPath, TextView parentName, const ComponentType* carrying) const {
    if (nameOrPath.empty()) return node;
    auto carries = [&](Ref<Node> any) {
        return any && (!carrying || std::ranges::any_of(any->Components(), carrying->includes));
    };
    // A node on the path that lacks the wanted component doesn't end the search. When a parent's
    // name is given, only the search below can check it, so this result is passed over.
    if (Ref<Node> child = node->Find(nameOrPath); parentName.empty() && carries(child)) return child;
    Ref<Node> named = FirstBelow(node, [&](Ref<Node> any) {
        return any->Name() == nameOrPath && (parentName.empty() || any->Parent()->Name() == parentName) && carries(any);
    });
    if (named) return named;
    if (StripClone(node->Name()) == nameOrPath && carries(node)) return node;
    DebugUtil::LogError("[BrenvikView] {0} 找不到节点或组件: '{1}' (类型 {2})", Type().name, nameOrPath,
                        carrying ? carrying->name : "Node");
    return nullptr;
}

Ref<Button> BrenvikView::BindButtonByName(TextView nameOrPath, Function<void()> call, bool playCommonSound) {
    return BindClick(BindByName<Button>(nameOrPath), std::move(call),
                     playCommonSound ? BrenvikResPath::SfxButtonTip : "");
}

void BrenvikView::PlayCommonButtonSound() { AudioTool::PlaySound(BrenvikResPath::SfxButtonTip); }

Ref<Sprite> BrenvikView::LoadSprite(TextView atlasName, TextView spriteName) {
    Ref<Sprite> sprite = ResTool::GetSprite(atlasName, spriteName);
    if (!sprite) DebugUtil::LogError("[BrenvikView] 取图失败 atlas={0} sprite={1}", atlasName, spriteName);
    return sprite;
}

// A missing sprite is logged by LoadSprite and then set all the same, which leaves the image
// empty.
void BrenvikView::SetSprite(Ref<Image> image, TextView atlasName, TextView spriteName) {
    if (image) image->sprite = LoadSprite(atlasName, spriteName);
}

// "Shop(Clone)" gives "Shop". One mark is cut, at the end only.
TextView BrenvikView::StripClone(TextView name) {
    constexpr TextView Mark = "(Clone)";
    return name.ends_with(Mark) ? name.substr(0, name.size() - Mark.size()) : name;
}

// --- popups ----------------------------------------------------------------------------------------------------------

constexpr float PopupSwell = 1.1f, PopupSettleSeconds = 0.08f;

TextView BrenvikPopupView::ShowSound() const { return BrenvikResPath::SfxWindow; }

// The catcher for outside taps, once made, sits in front as child 0 and moves the content to 1. A
// popup's content must therefore be its first child in the template.
Ref<Node> BrenvikPopupView::ContentRoot() const { return node->Child(clickEmptySpaceToClose ? 1 : 0); }

void BrenvikPopupView::OnCreate() {
    BrenvikView::OnCreate();
    if (AllowClickEmptySpaceToClose()) EnableClickEmptySpaceToClose();
}

void BrenvikPopupView::OnOpen(const UIData& data) {
    BrenvikView::OnOpen(data);
    EventBus::Register<EVENT_UI_CLOSE_ALL_POPUP>({this, &BrenvikPopupView::OnEventCloseAllPopup});
    if (!ShowSound().empty()) AudioTool::PlaySound(ShowSound());
    // A popup with an animator of its own gets no motion from here.
    if (!viewAnimator) PlayShowSequence();
}

// Grows from nothing to 1.1 of the resting size in 0.16 seconds, then settles back in 0.08.
void BrenvikPopupView::PlayShowSequence() {
    Ref<Node> content = ContentRoot();
    if (!content) return;
    // The sizes below are multiples of the resting one, so a content at zero could never grow. It
    // is put back to 1 first.
    if (content->LocalScale().Length() < 1e-5f) content->SetLocalScale(1);
    CommonUtils::PlayScaleEffect(content, [content](Vec3 resting) {
        content->SetLocalScale(0);
        return Sequence(content)
            .Append(ScaleTo(content, resting * PopupSwell, 2 * PopupSettleSeconds))
            .Append(ScaleTo(content, resting, PopupSettleSeconds));
    });
}

// Only the first call counts: a second tap, or Back during the motion, finds IsHiding set and does
// nothing. OnClose clears it, so the view can be hidden again after it is next opened.
void BrenvikPopupView::HideWithSoundAndAnimation() {
    if (IsClosing() || std::exchange(IsHiding, true)) return;
    if (!HideSound().empty()) AudioTool::PlaySound(HideSound());
    // Without content there is nothing to move, and an animator rules out the motion from here, so
    // both close directly.
    viewAnimator || !ContentRoot() ? Close() : PlayHideSequence();
}

// Swells to 1.1 and returns in 0.08 seconds each, and only then closes, so the view stays open for
// the 0.16 seconds between.
void BrenvikPopupView::PlayHideSequence() {
    CommonUtils::PlayScaleEffect(ContentRoot(), [this, content = ContentRoot()](Vec3 resting) {
        return Sequence(content)
            .Append(ScaleTo(content, resting * PopupSwell, PopupSettleSeconds))
            .Append(ScaleTo(content, resting, PopupSettleSeconds))
            .AppendCall(this, [this] { Close(); });
    });
}

void BrenvikPopupView::EnableClickEmptySpaceToClose() {
    if (clickEmptySpaceToClose) return clickEmptySpaceToClose->SetActive(true);
    Ref<Node> catcher = clickEmptySpaceToClose = Node::Create("ClickToClose", node);
    // First among the children means behind the content, so taps on the content don't reach it;
    // the anchors and offsets below stretch it over the whole popup.
    catcher->SetAsFirstSibling();
    catcher->SetAnchors({0, 0}, {1, 1});
    catcher->SetOffsets({}, {});
    catcher->Add<HitArea>();
    catcher->Add<Button>()->clicked.Add(this, &BrenvikPopupView::HideWithSoundAndAnimation);
    // The kit's cover would take those taps.
    if (Ref<Graphic> cover = BindItem<Graphic>("Cover")) cover->takesHits = false;
}

void BrenvikPopupView::DisableClickEmptySpaceToClose() {
    // Hidden but not destroyed, so ContentRoot still finds the content at index 1.
    if (clickEmptySpaceToClose) clickEmptySpaceToClose->SetActive(false);
    if (Ref<Graphic> cover = BindItem<Graphic>("Cover")) cover->takesHits = true;
}

void BrenvikPopupView::OnEventCloseAllPopup(const EVENT_UI_CLOSE_ALL_POPUP&) {
    // Set before closing, because OnRemove reads it to decide whether OnHideAnimationCompleted is
    // called.
    dismissedByStateExit = true;
    Close();
}

void BrenvikPopupView::OnClose() {
    IsHiding = false;
    EventBus::UnRegister<EVENT_UI_CLOSE_ALL_POPUP>({this, &BrenvikPopupView::OnEventCloseAllPopup});
    BrenvikView::OnClose();
}

void BrenvikPopupView::OnRemove() {
    // Comes before the base's OnRemove, so the subviews are still there for it.
    if (!dismissedByStateExit) Guarded("what follows a popup failed", [this] { OnHideAnimationCompleted(); });
    BrenvikView::OnRemove();
}

// --- the registry ----------------------------------------------------------------------------------------------------

TextView BrenvikUI::GetViewName(const UIView& view) {
    TextView path = view.OpenedPath();
    // "UI/Tips" gives "Tips". Without a slash rfind answers npos, which the 1 wraps to 0, and the
    // whole path is the name.
    return path.substr(path.rfind('/') + 1);
}

// Above the host's windows; of several popups the newest.
static Ref<BrenvikPopupView> PopupOnTop(const Map<Text, Ref<UIView>>& shown) {
    std::optional<int> top = BrenvikQv6Layer::TopQv6Order();
    Ref<BrenvikPopupView> popup;
    for (const auto& [name, view] : shown) {
        auto* each = dynamic_cast<BrenvikPopupView*>(view.Get());
        Ref<Canvas> lifted = each ? each->node->Get<Canvas>() : nullptr;
        // A popup that wasn't lifted has no canvas of its own and counts with the order of the
        // canvas it stands on.
        int order = lifted ? *lifted->order : BrenvikHostCanvas::SortingOrder;
        // With a top of 50, a popup at 40 is passed over, and one at 60 is taken and becomes the
        // new top. An empty top is less than any order, so without one no popup is ruled out.
        // Equal orders pass as well.
        if (!each || order < top) continue;
        popup = each;
        top = order;
    }
    return popup;
}

// A locked Back is swallowed whole. The host gets it only when no popup lies on top.
void BrenvikUI::Back() {
    if (NoticeController::IsLockSystemBack()) return;
    if (Ref<BrenvikPopupView> popup = PopupOnTop(Instance().openedViews)) return popup->HideWithSoundAndAnimation();
    UIManager::Instance().Back();
}

// Tests the target's centre alone: if the first hit there belongs to something else, the target
// counts as covered, even if its edges are free.
bool BrenvikUI::CanClick(Ref<Node> target) {
    if (!target || !target->IsActiveInHierarchy()) return false;
    Scratch<Ref<Node>> hits = HitsAt(WorldToScreen(target->WorldCentre(), UICamera()));
    return !hits.empty() && hits[0]->IsBelow(target.Get());
}

void BrenvikUI::NotifyShown(Ref<UIView> view) {
    // Views are kept by name, so a second one of the same name takes the place of the first. One
    // without a name isn't recorded, but is still announced.
    if (TextView name = GetViewName(*view); !name.empty()) Instance().openedViews[name] = view;
    Instance().OnShowView(view);
}

void BrenvikUI::NotifyHidden(Ref<UIView> view) {
    // The entry may belong to a newer view of the same name by now, and that one must stay.
    if (FindView(GetViewName(*view)) == view) Instance().openedViews.erase(GetViewName(*view));
    Instance().OnHideView(view);
}

}  // namespace second_game
