/*
 * Shows a notice whose title cross and main button both lead to the same handler, which plays the
 * disappearing animation and removes the window only when that has ended.
 */
#include "game/store/buy_defeated_notice_controller.h"

#include "game/ui/ui_manager.h"

namespace store {

void BuyDefeatedNoticeController::Open() { UIManager::OpenWindow<BuyDefeatedNoticeController>(Path); }

void BuyDefeatedNoticeController::PrivateAwake() {
    root = FindObj("Notice");
    BindEvent("MiddleGroup/Title/close", root, &BuyDefeatedNoticeController::OnCloseClick);
    BindEvent("MiddleGroup/ButtonObject/Button", root, &BuyDefeatedNoticeController::OnCloseClick);
}

void BuyDefeatedNoticeController::OnCloseClick() {
    PlayDisappearAnim([this] { Disappear(); });
}

}  // namespace store
