/*
 * Binds the lobby's top edge and keeps the player's head up to date. TopView::OnCreate attaches
 * the currency bar and the avatar entry to their nodes. The avatar entry subscribes to
 * BrenvikAvatar when it opens and unsubscribes when it closes, and redraws from AvatarSystem in
 * between.
 */
#include "game/second_game/lobby/top_view.h"

#include "game/core/debug_util.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/views/brenvik_view.h"
#include "game/second_game/windows/profile.h"
#include "game/second_game/windows/settings.h"

namespace second_game {

void AvatarEntryView::OnCreate() {
    UIElement::OnCreate();
    BindButtonEvent("", BrenvikChooseHeadIconController::Open);
}

void AvatarEntryView::OnOpen(const UIData& data) {
    UIElement::OnOpen(data);
    // Comes before the drawing below, so that the head and its red point already reflect the
    // refreshed unlocks.
    AvatarSystem::RefreshUnlocked();
    BrenvikAvatar::Instance().OnAvatarChanged.Add(this, &AvatarEntryView::RefreshAvatar);
    BrenvikAvatar::Instance().OnRedPointChanged.Add(this, &AvatarEntryView::RefreshRedPoint);
    RefreshAvatar();
}

// Mirrors OnOpen: both subscriptions are dropped by owner, so reopening doesn't stack a second
// pair of handlers.
void AvatarEntryView::OnClose() {
    BrenvikAvatar::Instance().OnAvatarChanged.RemoveAll(this);
    BrenvikAvatar::Instance().OnRedPointChanged.RemoveAll(this);
    UIElement::OnClose();
}

// Filling a head hides its red point.
void AvatarEntryView::RefreshAvatar() {
    AvatarSystem::FillPlayerHeadItem(node);
    RefreshRedPoint();
}

void AvatarEntryView::RefreshRedPoint() {
    if (Ref<Node> redPoint = BindItem("Root/RedTip")) redPoint->SetActive(AvatarSystem::HasRedPoint());
}

void CurrencyBar::OnCreate() {
    UIElement::OnCreate();
    // A slot that can't be bound is logged and stays null; the rest of the bar still works, and
    // users of the slot must check it.
    Qv6Live = BindElement<Qv6LifeSlot>("Live_qv6");
    if (!Qv6Live) DebugUtil::LogError("[Brenvik] 大厅顶栏找不到 Live_qv6");
    Qv6Coin = BindElement<Qv6CoinSlot>("Coin_qv6");
    if (!Qv6Coin) DebugUtil::LogError("[Brenvik] 大厅顶栏找不到 Coin_qv6");
}

void TopView::OnCreate() {
    UIElement::OnCreate();
    BindButtonEvent("Root/SetBtn", [] {
        BrenvikView::PlayCommonButtonSound();
        BrenvikSetController::Open();
    });
    // The type needs its namespace here, because inside TopView the plain name means the member.
    CurrencyBar = BindElement<second_game::CurrencyBar>("Root");
    avatarEntryView = BindElement<AvatarEntryView>("HeadItem");
}

}  // namespace second_game
