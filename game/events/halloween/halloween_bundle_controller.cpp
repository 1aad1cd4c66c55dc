/*
 * Shows the event's bundles in the places the prefab has for them, and starts a purchase or a look
 * at the building from each. The purchase itself is left to the model, which calls
 * ClearCacheAndClose once it has gone through. Help and preview take this window into their cache
 * and so can bring it back.
 */
#include "game/events/halloween/halloween_bundle_controller.h"

#include "game/events/halloween/halloween_notices.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/store/price_label.h"
#include "game/ui/popup_manager.h"

namespace events::halloween {

Ref<HalloweenBundleController> HalloweenBundleController::Open() {
    return OpenOfHalloween<HalloweenBundleController>("HalloweenBundle");
}

void HalloweenBundleController::PrivateAwake() {
    BindEvent("Root/CloseButton", [this] { Close(); });
    BindEvent("Root/ExplainButton", [this] { HalloweenHelpController::Open()->PushCacheUI(this); });
    Ref<Node> places = FindObj("Root/BundleGroup");
    // The prefab sets the number of places: with three places and one bundle, the first is filled
    // and the other two are hidden.
    for (int index = 0; index < places->ChildCount(); ++index) {
        bool isSold = index < HalloweenModel::Bundles().size();
        places->Child(index)->SetActive(isSold);
        if (isSold) ShowBundle(places->Child(index), HalloweenModel::Bundles()[index]);
    }
    CountDown(Halloween());
}

void HalloweenBundleController::ShowBundle(Ref<Node> place, const HalloweenBundleConfig& bundle) {
    BundleView view;
    view.Bind(place);
    view.building->sprite = TownPrizes::BuildingIcon(bundle.RewardItemId);
    view.name->SetTerm(TownPrizes::BuildingName(bundle.RewardItemId));
    PriceLabel::Show(view.price, bundle.ShopId);
    view.flag->SetActive(!bundle.Discount.IsEmpty());
    view.discount->text = bundle.Discount;
    ShowRewards(view.rewards, ItemsOf(RewardSetOf(bundle.Rewards)));
    // Captures the id, not the bundle, since a newly read config replaces the rows that the
    // reference points into.
    BindEvent(view.preview, [this, buildingId = bundle.RewardItemId] { OnPreview(buildingId); });
    BindEvent(view.buy, [shopId = bundle.ShopId] { Halloween().Purchase(shopId); });
}

void HalloweenBundleController::OnPreview(int buildingId) {
    Ref preview = HalloweenPreviewBuildingController::Open(false);
    preview->ShowClosely({buildingId});
    preview->PushCacheUI(this);
}

// The cache is emptied first, because closing pops it and would bring the earlier window back.
void HalloweenBundleController::ClearCacheAndClose() {
    ClearTempCachedUI();
    Close();
}

void HalloweenBundleController::OnCloseWindow(bool) {
    PopTempCahcedUI();
    PopupManager::Instance().BreakPopupChecking();
}

}  // namespace events::halloween
