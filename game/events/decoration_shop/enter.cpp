// How the decoration shop is tied into the rooms below it.
#include "game/events/decoration_shop/decoration_shop_windows.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/store/product_kinds.h"
#include "game/ui/popup_manager.h"

namespace events::decoration_shop {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_DECORATION_SHOP;
// Ties the sale of a theme to the two functions entered for it below.
constexpr int DecorationShopBundle = 23;

// An empty set still means success: PurchasedSuccessfully has given the theme itself, so nothing
// is left to hand out. Only nullopt says that the sale wasn't granted.
static std::optional<RewardSet> GrantTheme(const Sale& sale) {
    return Shop().PurchasedSuccessfully(sale.note) ? std::optional(RewardSet()) : std::nullopt;
}

void EnterFeature() {
    ActivityModel::Enter<DecorationShopModel>({Kind}, &DecorationShopController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = DecorationShopButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenDecorationShop,
                        [](const HomeArrival&) { return PopResult::WindowIf(Shop().TryAutoOpen()); });
    // What the note function returns comes back as sale.note in GrantTheme, so writer and reader
    // must agree on its three parts.
    ProductKinds::Instance().Enter(
        DecorationShopBundle,
        {.grant = GrantTheme, .note = [](const TableShop&) { return Shop().NoteOfPurchase(); }, .hasOwnDisplay = true});
}

}  // namespace events::decoration_shop
