/*
 * Runs the window that shows what a purchase brought. Open either shows it or queues the purchase
 * behind the window that is already up. Opening stores the data and lets LoadUI fill the view,
 * which the variants override. The button sends the gems flying, closes the window and then runs
 * the callback, through which a queued purchase gets its turn.
 */
#include "game/store/shop/shop_purchase_controller.h"

#include "game/core/events/resource_events.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/bars/top_ui_controller.h"
#include "game/store/product_kinds.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/shop/store_giftbag_item_controller.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/res_util.h"
#include "game/ui/rewards/effect_manager.h"
#include "game/ui/ui_manager.h"

namespace store {

constexpr float GemFlightSeconds = 1.2f;

static void TellOfGems(int changed) {
    EventDispatcher::Instance().DispatchEvent(DiamondChangedEventd(UserDataMoudule::GetRes(ResourceId::Gem), changed));
}

void shopPurchaseController::Open(const TableShop& shopConfig, int amount, Function<void()> callback) {
    Ref<shopPurchaseController> open = UIManager::GetOpenedWindow<shopPurchaseController>();
    if (open && open->IsWindowOpened()) {
        // The new callback wraps the earlier one, which keeps the order. With A open and B and C
        // waiting, the button runs A's own callback, opens B, and then C finds B open and queues
        // behind it. Only the row's address is kept, so the row must live until then.
        open->Callback = [=, earlier = open->Callback, row = &shopConfig] {
            earlier();
            Open(*row, amount, callback);
        };
        return;
    }
    UIManager::OpenWindow<shopPurchaseController>("UIStore/shopPurchase", Data{&shopConfig, amount})->Callback =
        std::move(callback);
}

void shopPurchaseController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.button, &shopPurchaseController::OnButtonClick);
}

void shopPurchaseController::OnOpenWindow(const UIWindowData& data) {
    shown = data.Get<Data>();
    AudioLogicManager::Instance().PlaySound("sfx_purchase_success");
    LoadUI();
}

void shopPurchaseController::LoadUI() {
    ShowStoreSprite(view.icon, shown.shopConfig->icon);
    view.text->SetText(Utils::FormatNumber(shown.amount));
}

void shopPurchase2Controller::LoadUI() {
    const TableBundle* bundle = BundleOf(*shown.shopConfig);
    // Without its bundle the window keeps what the prefab holds.
    if (!bundle) return;
    ShowStoreSprite(view.icon, bundle->icon);
    List<UIItemData> rewards = StringUtils::StringToRewardDatas(bundle->bundleItemList);
    // The first reward goes into the large text and the rest into the list, so a bundle of one
    // leaves both untouched.
    if (rewards.size() < 2) return;
    view.text->SetText(Utils::FormatNumber(rewards[0].count));
    ListFurtherRewards(rewards, view.content, false);
}

void shopPurchaseController::OnButtonClick() {
    // Taken out before the window closes, and run last: a queued Open must find this window gone,
    // or it would chain itself to a callback that has already been taken.
    Function<void()> next = std::exchange(Callback, {});
    FlyGems();
    Disappear();
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    next();
}

// To the nearest bar: the shop's, or that above a level window.
void shopPurchaseController::FlyGems() {
    int gems = FirstAmount(*shown.shopConfig);
    if (StoreUIController::GetUI()) {
        ResUtil::FlyToResBar(ResHostUI::Shop, ResourceId::Gem, gems, view.icon.node);
        // The gems were credited earlier, so the event carries the current total.
        return TellOfGems(0);
    }
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    Ref<TopUIController> top = TopUIController::InsUi();
    if (!top) return TellOfGems(0);
    // Here the event waits for the flight to end, 1.2 seconds later; without a top bar it goes out
    // at once.
    EffectManager::Instance().FlyDiamonds(view.icon.node->Position().XY(), top->DiamondIcon()->node->Position().XY(),
                                          GemFlightSeconds, gems, [] { TellOfGems(1); });
}

}  // namespace store
