/*
 * Opens this game's settings window and its language window, and adds an account deletion button,
 * a restore button and the game's own avatar to the shared settings. Waking binds the two added
 * buttons once; opening starts listening for avatar changes and closing stops it, so the two must
 * stay paired. Language and support first close the settings and then lead on, while the profile
 * opens on top of them.
 */
#include "game/second_game/windows/settings.h"

#include "game/analytics/bi_util.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/profile.h"

namespace second_game {

using AvatarChanges = Brenvik::EventDispatcher<GameEvent::AvatarChangeEvent>;

static void ReportSeasideSupportOpened() {
    BiUtil::SendGameEvent(GameEventType::GameEventContactUs, "brenvik_setting");
}

void BrenvikSetController::Open() { BrenvikQv6Layer::Open<BrenvikSetController>("Tessart/BrenvikSet"); }

void BrenvikSetController::PrivateAwake() {
    CommonSetController::PrivateAwake();
    added.Bind(node);
    BindEvent(added.deleteAccount, [] { GamePlayBridge::Instance().OpenDeleteAccount(); });
    BindEvent(added.restore, &BrenvikSetController::OnRestoreClicked);
    // The bridge may have no function for restoring, and a tap would then have nothing to call.
    // This is asked once, at waking, so a function set later does not bring the button back.
    added.restore.node->SetActive(bool(GamePlayBridge::Instance().RestorePurchases));
}

void BrenvikSetController::OnOpenWindow(const UIWindowData& data) {
    CommonSetController::OnOpenWindow(data);
    AvatarChanges::AddListener({this, &BrenvikSetController::OnAvatarChanged});
}

void BrenvikSetController::OnCloseWindow(bool destroy) {
    // It must name the same object and method as the AddListener on opening, and it goes before
    // the base closes so that no avatar change redraws a closing window.
    AvatarChanges::RemoveListener({this, &BrenvikSetController::OnAvatarChanged});
    CommonSetController::OnCloseWindow(destroy);
}

void BrenvikSetController::OnHeadClicked() {
    // Hidden by hand, without waiting for the next RefreshHeadIcon, which keeps it hidden while
    // the profile is open.
    view.newHead->SetActive(false);
    BrenvikChooseHeadIconController::Open();
}

void BrenvikSetController::RefreshHeadIcon() {
    // When no sprite is found the head keeps the picture it has.
    if (Ref<Sprite> head = AvatarSystem::GetStaticItemSprite(AvatarSystem::AvatarId())) view.head->sprite = head;
    // The profile marks all as seen when it closes.
    bool isChoosing = bool(UIManager::GetOpenedWindow<BrenvikChooseHeadIconController>());
    view.newHead->SetActive(AvatarSystem::HasRedPoint() && !isChoosing);
}

void BrenvikSetController::OnLanguageClicked() {
    Disappear();
    BrenvikChooseLanguageController::Open();
}

void BrenvikSetController::OnContactUsClicked() {
    Disappear();
    ReportSeasideSupportOpened();
    GamePlayBridge::Instance().OpenSupport();
}

void BrenvikSetController::OnRestoreClicked() {
    GamePlayBridge::Instance().RestorePurchases(
        [](const Text& result) { BrenvikNoticePopup::ShowMessage(result, {}, BrenvikText::ButtonContinue()); });
}

void BrenvikChooseLanguageController::Open() {
    BrenvikQv6Layer::Open<BrenvikChooseLanguageController>("ChooseLanguage/ChooseLanguage");
}

}  // namespace second_game
