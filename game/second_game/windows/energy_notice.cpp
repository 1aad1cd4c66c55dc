/*
 * Sells the player lives: all the missing ones for a single price in coins, or one for a video.
 * The host's window does the drawing and calls the overrides here for the price, the video button
 * and the taps. Both ways of paying end in GrantLives, which adds the lives and announces the new
 * count. While a video runs, busy blocks both buttons.
 */
#include "game/second_game/windows/energy_notice.h"

#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/windows/video_offer.h"

namespace second_game {

// Analytics knows it by its number alone.
constexpr auto RefillReason = BrenvikItem::Bag::ReasonCode(5);

// The price goes along as text for the record; a life from a video is entered with 0.
static void GrantLives(int count, int pricePaid) {
    BrenvikItem::Bag::AddItem(BrenvikItem::Life, count, RefillReason, ToText(pricePaid));
    BrenvikCurrency::NotifyCurrencyChanged(BrenvikItem::Life);
}

void BrenvikEnergyNoticeController::Open() {
    BrenvikQv6Layer::Open<BrenvikEnergyNoticeController>("UICommon/EnergyNotice");
}

int BrenvikEnergyNoticeController::Price() {
    return BrenvikAbSwitch::GetItemBuyPrice(BrenvikConfig::GameConfig().FindItem(BrenvikItem::Life));
}

void BrenvikEnergyNoticeController::PrivateAwake() {
    // Each price icon moves left by 12 and the text of lives beside it gives up 12 at its right
    // edge, so a longer price fits without the two meeting.
    constexpr Vec2 RoomForThirdDigit{12, 0};
    EnergyNoticeController::PrivateAwake();
    for (Ref<Node> icon : {view.shortRefillPrice.node->Parent(), view.longRefillPrice.node->Parent()}) {
        icon->Get<Image>()->sprite = ItemSprite(BrenvikItem::Coin);
        icon->SetAnchoredPosition(icon->AnchoredPosition() - RoomForThirdDigit);
    }
    for (Ref<Node> lives : {view.shortRefillText.node, view.longRefillText.node})
        lives->SetOffsets(lives->OffsetMin(), lives->OffsetMax() - RoomForThirdDigit);
}

bool BrenvikEnergyNoticeController::CanShowVideo() const { return HasVideosToday(AdType); }

void BrenvikEnergyNoticeController::OnBuyWithDiamondButtonClick() {
    if (busy || Price() <= 0) return;
    // Counted afresh at each tap, as lives may have changed while the window was open. With 5 at
    // most and 3 left it is 2; with none missing the window leaves and no coins are taken.
    int missing = BrenvikItem::GetMaxLive() - BrenvikItem::GetCurrentLive();
    if (missing < 1) return Disappear();
    // Taking the coins is itself the test for having enough. If it fails, no life is granted and
    // the store opens for the price.
    if (!BrenvikItem::Bag::CostItem(BrenvikItem::Coin, Price(), RefillReason, ToText(missing)))
        return BrenvikStoreUIController::Open(Price(), "buy_item", false);
    GrantLives(missing, Price());
    PlayDisappearAnim();
}

// The life is the player's also when the window has gone meanwhile.
void BrenvikEnergyNoticeController::OnRVButtonClick() {
    if (std::exchange(busy, true)) return;
    PlayVideoOrSayLoading(AdType, [window = Ref(this)](bool watched) {
        // Released whether or not the video was watched, so after a failed one the player can try
        // again or pay with coins.
        if (window) window->busy = false;
        if (!watched) return;
        GrantLives(1, 0);
        if (window) window->Disappear();
    });
}

}  // namespace second_game
