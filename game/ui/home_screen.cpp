/*
 * Finds the open home screen among the manager's windows and offers static calls that can be made
 * whether or not it is open. Floating notices turn a screen point into a world point, then share
 * one routine: it takes a pooled label, places it, lets it rise and fade, and gives it back to the
 * pool.
 */
#include "game/ui/home_screen.h"

#include "engine/draw/display.h"
#include "engine/motion/animator.h"
#include "engine/ui/group.h"
#include "engine/ui/input.h"
#include "engine/ui/screen_points.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/ui/ui_root.h"

namespace ui {

namespace {

constexpr const char* FloatingNoticePath = "Prefabs/UI/UIWorld/WorldMapUnlockDescribeNotice";
constexpr float NoticeRise = 70, NoticeRiseSeconds = 1.5f, NoticeFadeSeconds = 1;
constexpr float AttentionDelay = 0.1f;
constexpr const char* AttentionState = "UIWorldMain_RightGroup";

Vec3 WorldPointUnder(Vec2 screenPoint) {
    UIRoot& root = UIRoot::Instance();
    // A point that misses the root's plane becomes the world's origin.
    return ScreenToWorld(screenPoint, *root.mRoot, root.mUICamera).value_or(Vec3());
}

}  // namespace

Ref<HomeScreen> HomeScreen::Opened() {
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows()) {
        // Found by a cast, not by its type in the map, because the window is of a class derived
        // from this one. An entry may also be empty.
        HomeScreen* home = window ? As<HomeScreen>(window.Get()) : nullptr;
        if (home && home->IsWindowOpened()) return home;
    }
    return nullptr;
}

bool HomeScreen::IsCanCliciked() {
    Ref<HomeScreen> home = Opened();
    return !home || home->IsCanClicked();
}

void HomeScreen::PlayAnimation(MainUIAnimationType animationType) {
    Ref<HomeScreen> home = Opened();
    // Without an open home screen, or without an animator for that button, nothing is played.
    if (Ref<Animator> animator = home ? home->AttentionAnimator(animationType) : nullptr)
        CallAfter(animator, AttentionDelay, [animator] { animator->Play(AttentionState); });
}

void HomeScreen::ShowFloatingNoticeAtScreenCenter(const Text& notice, Ref<Node> parent) {
    ShowFloatingNoticeAtPos(notice, WorldPointUnder(Display::Current().Size() / 2), parent);
}

void HomeScreen::ShowFloatingNoticeAtTouchPos(const Text& notice, Ref<Node> parent) {
    ShowFloatingNoticeAtPos(notice, WorldPointUnder(Input::Current().Pointer().position), parent);
}

void HomeScreen::ShowFloatingNoticeAtPos(const Text& notice, Vec3 worldPos, Ref<Node> parent) {
    Ref<HomeScreen> home = Opened();
    if (!home) return;
    Ref<Node> floating = SceneObjectPoolManager::Instance().SpawnSceneObject(FloatingNoticePath);
    floating->SetParent(parent ? parent : Ref(home->node), Keep::Nothing);
    // Set after the parent, so that the label ends at this world point whatever the parent's
    // place. The depth given by the caller is dropped.
    floating->SetPosition({worldPos.x, worldPos.y, 0});
    floating->Find("Bg/DescribeText")->Get<LocalizeTextMeshUi>()->SetTerm(notice);
    // A label from the pool may still have the alpha of 0 at which its last fade ended.
    floating->GetOrAdd<Group>()->alpha = 1;
    // A window that closes beneath it takes it along.
    Ref loan = floating->Get<SpawnedObjectInfo>();
    // The steps follow one another: it rises 70 units in 1.5 seconds, then fades for 1 second, so
    // the label is back in the pool after 2.5 seconds.
    Sequence(floating)
        .Append(MoveAnchoredYTo(floating, floating->AnchoredPosition().y + NoticeRise, NoticeRiseSeconds))
        .Append(FadeTo(floating, 0, NoticeFadeSeconds))
        .OnComplete(loan, [loan, floating] {
            // A label that is going down with its parent must not return to the pool, or a later
            // notice would be handed a dead node.
            if (!loan->IsDoomed()) SceneObjectPoolManager::Instance().RecycleSceneObject(floating);
        });
}

}  // namespace ui
