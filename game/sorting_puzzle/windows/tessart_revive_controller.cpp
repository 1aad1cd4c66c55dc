/*
 * Stops a level that has run out of room and offers to go on for coins or a video. OnOpenWindow
 * pauses the active PlayOne and fills in texts, price and buttons; OnCloseWindow resumes whichever
 * is active then. OnCoins and OnVideo end in the level's ReviveOverSpace, and OnLeave stops the
 * level as lost. The level is fetched anew by each of them, since it may be gone.
 */
#include "game/sorting_puzzle/windows/tessart_revive_controller.h"

#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/sorting_puzzle/control/tessart_boosters.h"

namespace sorting_puzzle {
namespace {

constexpr int OutOfSpace = 2;  // why a level is stopped

void ReportRelive(BrenvikEvent step, int price, int nth) {
    BrenvikBi::SendGameEvent(step, ToText(price), ToText(nth), "space", "main");
}

}  // namespace

void TessartReviveController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &TessartReviveController::OnLeave);
    BindEvent(view.byCoins, &TessartReviveController::OnCoins);
    BindEvent(view.byVideo, &TessartReviveController::OnVideo);
}

void TessartReviveController::OnOpenWindow(const UIWindowData& data) {
    isDone = isAdBusy = false;
    LetHastyTapsPass(this);
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    if (!level) {
        DebugUtil::Log("[Tessart] 复活界面打开时 PlayOne 已不在，直接关闭");
        Finish();
        return;
    }
    level->Pause();
    // Changes the title, the text and the icon only: both buttons make the same call in either
    // case.
    bool isOrderSlot = data.Get<Data>().OrderSlot;
    view.title->text = BrenvikText::Localize(isOrderSlot ? "Brenvik_Tessart_NoMoveTitle" : "Brenvik_UI_level_desc_26");
    view.description->text =
        BrenvikText::Localize(isOrderSlot ? "Brenvik_Tessart_UnlockSlotDesc" : "Brenvik_Tessart_ReviveDesc");
    view.icon->sprite =
        ResTool::GetSprite(TessartBoosters::IconAtlas, isOrderSlot ? "tsr_booster_lock" : "tsr_booster_icon_belt");
    view.price->text = Utils::FormatNumber(level->GetReviveOverSpacePrice());
    // Without a sprite the image keeps the one it has.
    if (Ref<Sprite> coin = ItemSprite(BrenvikItem::Coin)) view.priceIcon->sprite = coin;
    view.byVideo.node->SetActive(level->IsAdsEnabled(level->ReviveAdType()));
    // Reports the revives so far, while OnCoins counts the one being bought: before the first,
    // this sends 0 and a press sends 1.
    ReportRelive(BrenvikEvent::GameEventRelivePop, level->GetReviveOverSpacePrice(), level->ReviveOverSpaceCounter());
}

void TessartReviveController::OnCloseWindow(bool) {
    if (Ref<PlayOne> level = PlayOne::GetCurrentActive()) level->Resume();
}

void TessartReviveController::OnLeave() {
    if (Finish() && PlayOne::GetCurrentActive()) PlayOne::GetCurrentActive()->Stop(false, OutOfSpace);
}

void TessartReviveController::OnCoins() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    if (!TakesOrders() || !level) return;
    // Read before the revive, so that the press and its success are reported with the same price
    // and number.
    int price = level->GetReviveOverSpacePrice(), nth = level->ReviveOverSpaceCounter() + 1;
    ReportRelive(BrenvikEvent::GameEventRelive, price, nth);
    // A count equal to the price is enough. With less, the shop opens and this window stays, as
    // Finish() hasn't been called. Nothing is taken here: the coins are only compared.
    if (BrenvikItem::GetCount(BrenvikItem::Coin) < price)
        return GamePlayBridge::Instance().PopupShop(price, "space_relive");
    Finish();
    if (level->ReviveOverSpace(PlayOneReviveMode::Coin)) ReportRelive(BrenvikEvent::GameEventReliveSuccess, price, nth);
}

void TessartReviveController::OnVideo() {
    Ref<PlayOne> level = PlayOne::GetCurrentActive();
    if (!TakesOrders() || !level || !HasVideo(level->ReviveAdType())) return;
    isAdBusy = true;
    Ref<TessartReviveController> self = this;
    GamePlayBridge::Instance().TryShowRv(level->ReviveAdType(), [self, level](bool watched, const Text&) {
        // The window is free again however the video ended, so after a broken one the player can
        // still choose.
        if (self) self->isAdBusy = false;
        // The revive needs the window and the level to be still there, and Finish() to agree, so a
        // window that is already done can't revive.
        if (watched && self && level && self->Finish()) level->ReviveOverSpace(PlayOneReviveMode::Ad);
    });
}

}  // namespace sorting_puzzle
