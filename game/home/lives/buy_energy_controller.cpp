/*
 * Runs the window where lives are refilled, asked for from friends or bought in a bundle.
 * PrivateAwake wires the buttons and settles once whether the bundle is shown, and Frame keeps the
 * countdown and the bar current. The refill and the close button end in SwellAndClose, which plays
 * the closing motion before the window disappears. The bundle itself is left to
 * BuyEnergyBundleModel.
 */
#include "game/home/lives/buy_energy_controller.h"

#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/ads/offers/promotion_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_main.h"
#include "game/home/lives/buy_energy_bundle_model.h"
#include "game/progress/energy_model.h"
#include "game/store/price_label.h"
#include "game/store/store_ui_controller.h"
#include "game/store/store_utils.h"
#include "game/ui/animation_utils.h"
#include "game/ui/res_util.h"

namespace home {

// The bundle's entries from 1 have a cell each; the one after them is the special one.
constexpr int BundleCells = 4;

void BuyEnergyController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.ask, [this] { OpenFriends(FriendsTab::Gift); });
    BindEvent(view.give, [this] { OpenFriends(FriendsTab::Friend); });
    BindEvent(view.refill, &BuyEnergyController::OnRefill);
    BindEvent(view.close, &BuyEnergyController::OnCloseClick);
    BindEvent(view.buyBundle, &BuyEnergyController::OnBuyBundle);
    // Asked before ShowBundle, which relies on there being a config. The answer picks the
    // animation as well, since the window has a different layout with the bundle.
    bool hasBundle = BuyEnergyBundleModel::Instance().GetOpenState();
    view.bundle->SetActive(hasBundle);
    view.animator->Play(hasBundle ? "BuyEnergy_popup" : "BuyEnergy_normal");
    if (hasBundle) ShowBundle();
}

void BuyEnergyController::OnOpenWindow(const UIWindowData&) {
    CommonUtils::TweenOpen(view.panel, {});
    view.refillPrice->SetText(ToText(GameConfigManager::Instance().GlobalConfig.EnergyGemPrice));
    PlayClickSound();
}

void BuyEnergyController::ShowBundle() {
    BuyEnergyBundleModel& bundle = BuyEnergyBundleModel::Instance();
    const BuyEnergyBundleConfig& row = *bundle.GetConfig();
    PriceLabel::Show(view.bundlePrice, row.ShopItemId);
    // This is entry 5, so the list needs at least six entries. Entry 0 is not drawn here, though
    // PopRewardUIWindow passes on the whole list.
    view.specialQuantity->SetText(Utils::FormatNumber(row.RewardItemCountList[BundleCells + 1]));
    view.discount->SetText(row.Discount);
    for (int i = 1; i <= BundleCells; ++i) {
        // The cells are named from PropCell1, which is why the loop starts at 1 and the same
        // number serves both the cell and the lists.
        Ref<Node> cell = GetItem(Format("PropCell{0}", i), view.props);
        GetItem<Image>("Icon", cell)->sprite = ResUtil::GetIcon(ResourceId(row.RewardItemList[i]));
        GetItem<LocalizeTextMeshUi>("QuantityText", cell)->SetText(Utils::FormatNumber(row.RewardItemCountList[i]));
    }
    // Reported only from here, so a window without the bundle does not count as a showing.
    bundle.ReportShown();
}

void BuyEnergyController::Frame() {
    const EnergyModel& lives = EnergyModel::Instance();
    // In milliseconds. Full lives have no next one to wait for, so the wait is zero and the bar
    // below stands full.
    int64_t wait = lives.IsEnergyFull() ? 0 : lives.LeftAutoAddEnergyTime();
    view.timeLeft.node->SetActive(!lives.IsEnergyFull());
    view.timeLeft->SetText(Utils::ClockText(wait / SecondMs));
    // EnergyRefillTime is in seconds. With 1800 of them and 450000 ms left, this is 1 - 450000 /
    // 1800000 = 0.75. The float factor keeps the division from being cut to a whole number.
    view.progress->SetFillAmount(1 - wait / (GameConfigManager::Instance().GlobalConfig.EnergyRefillTime * 1000.0f));
}

void BuyEnergyController::OpenFriends(FriendsTab tab) {
    TextView source = MyMain::myGame().IsInDecoration() ? "level" : "lobby";
    // The friends' pages need a bound Facebook account; without one the player is sent to the
    // login instead, with the same source.
    if (!AccountManager::Instance().HasBindFacebook()) return Doors::SocialLoginFirst(source);
    Doors::Friends(tab, source);
}

void BuyEnergyController::OnRefill() {
    if (EnergyModel::Instance().IsEnergyFull()) return;
    // A failed payment leads to the store and leaves this window open, so the player can try again
    // afterwards.
    if (EnergyModel::Instance().BuyEnergyWithDiamond()) return SwellAndClose();
    StoreUIController::Open({});
}

void BuyEnergyController::OnBuyBundle() {
    // Being offline is caught before the purchase is started, and the player is told why nothing
    // happens.
    if (Outside<HostDevice>().Reach() != Reachability::None) return BuyEnergyBundleModel::Instance().Buy();
    CommonUtils::TellThatStoreIsOffline();
}

void BuyEnergyController::OnCloseClick() {
    SwellAndClose();
    // Only the close button leads here, so a promotion is tried for a player who leaves still
    // without lives, not after a refill.
    if (EnergyModel::Instance().IsEnergyEmpty()) PromotionManager::TryPopPromotion(false);
}

void BuyEnergyController::SwellAndClose() {
    // The callback holds this, so the tween is tied to the window's life.
    CommonUtils::TweenClose(view.panel, [this] { Disappear(); }).OwnedBy(this);
}

}  // namespace home
