// The bridge to the host's lives and its store.
#include "engine/base/calendar.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/analytics/player_properties_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_manager.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/bridge/iap_tool.h"
#include "game/second_game/bridge/state_brenvik_home.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/shop_recharge_system.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/windows/buy_prop_notice.h"

namespace second_game {

void BrenvikBridgeInstaller::InstallShopAndItems() {
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    bridge.PopupShop = [](int needCoin, const Text& from) { BrenvikStoreUIController::Open(needCoin, from, false); };
    bridge.PopupBuyItem = [](const Brenvik::Item* item, Function<void(bool)> onBought, bool showRv, eAdvertiseRe ad) {
        BrenvikBuyPropNoticeController::Open({.Item = item, .OnBought = onBought, .ShowRv = showRv, .AdType = ad});
    };
}

// --- lives -----------------------------------------------------------------------------------------------------------

ItemChangeReasonArgs BrenvikBridgeInstaller::ReasonArgs(const Text& reason) {
    using enum ItemChangeReason;
    // The first name that begins the reason decides the kind: "iap_pack" gives Iap, while
    // "level_win" matches none and falls to PlayLevel. The whole reason is kept behind the
    // "brenvik:" prefix, so the finer cause is not lost.
    constexpr std::pair<TextView, ItemChangeReason> Kinds[] = {
        {"iap", Iap}, {"Ads", Ads}, {"Buy", BuyEnergy}, {"UserInit", CreateProfile}, {"Debug", Debug}};
    auto kind = std::ranges::find_if(Kinds, [&](const auto& each) { return StartsWith(reason, each.first); });
    return {kind != std::end(Kinds) ? kind->second : PlayLevel, "brenvik:" + reason};
}

void BrenvikBridgeInstaller::InstallCurrency() {
    EnergyModel& lives = EnergyModel::Instance();
    // The model is made ready before any hook can read from it.
    lives.OnGameResReady();
    BrenvikCurrency& hooks = BrenvikCurrency::Instance();
    // The hooks hold a reference to the singleton itself, not to the local name, so they may
    // outlive this method.
    hooks.GetLife = [&lives] { return lives.EnergyNumber(); };
    hooks.GetMaxLife = [&lives] { return lives.MaxEnergy(); };
    hooks.AddLife = [&lives](int count, const Text& reason) { lives.AddEnergy(count, ReasonArgs(reason)); };
    hooks.CostLife = [&lives](int count, const Text& reason) { return lives.CostEnergy(count, ReasonArgs(reason)); };
    hooks.GetNextLifeRecoverLeftMs = [&lives] { return lives.LeftAutoAddEnergyTime(); };
    hooks.GetInfiniteLifeLeftMs = [&lives] { return lives.EnergyUnlimitedLeftTime(); };
    // Callers count in seconds and the model in milliseconds: 60 goes on as 60,000.
    hooks.AddInfiniteLife = [&lives](int seconds, const Text& reason) {
        lives.SetEnergyUnlimitedTime(seconds * SecondMs, ReasonArgs(reason));
    };
    // Lives also change on the host's side, without passing through these hooks. Listening to the
    // model's own event lets this side hear of those changes too.
    EventDispatcher::Instance().AddEventListener(EventEnum::ENERGY_CHANGED, &hooks,
                                                 [] { BrenvikCurrency::NotifyCurrencyChanged(BrenvikItem::Life); });
}

// --- purchases -------------------------------------------------------------------------------------------------------

static bool IsRemoveAd() { return GetStorage<StorageCurrency>().RemoveAd; }

// The server sorts payers into other groups, once it has heard of the purchase.
static void RefreshUserGroupAfterPurchase() {
    constexpr float ServerSeconds = 3;
    // The upload goes first and the groups are asked for only after the delay; asked at once, the
    // server could still answer with the old ones.
    PlayerPropertiesManager::Instance().ManualUpload();
    DelayTool::Instance().Delay(ServerSeconds, BrenvikHostRuntime::RefreshUserGroups, true);
}

// Only the removal of ads comes back, not what else was in its pack.
static Text RestoreRemoveAds(const List<Text>& productIds) {
    if (IsRemoveAd()) return BrenvikText::RestoreSuccess();
    const Text* pack = std::ranges::find_if(productIds, ShopRechargeSystem::IsRemoveAdProduct);
    // An empty list alone does not prove that nothing is owned, as the store may never have
    // answered. Only with an answer is the player told that there is nothing to restore.
    if (pack == productIds.end())
        return IAPTool::KnowsWhatIsOwned() ? BrenvikText::RestoreNothing() : BrenvikText::CannotConnectStore();
    DebugUtil::Log("[Brenvik 商城] 恢复购买：{0} 恢复去广告（不发礼包物品）", *pack);
    // Calls the removal hook directly instead of TryHandlePurchase, which is why just the flag is
    // set and no goods are given.
    ShopRechargeSystem::Instance().OnRemoveAdPurchased();
    EventDispatcherExtension::Invoke(GameEvent::RemoveAdsSuccessEvent());  // the lobby's button still sells it
    return BrenvikText::RestoreSuccess();
}

// Answers at once when the ads are already removed or the store is not ready; otherwise the answer
// comes when the store calls back. `restoreStartTime` is set only while a request is under way.
void BrenvikBridgeInstaller::RestorePurchases(Function<void(const Text&)> onResult) {
    constexpr double RestoreTimeout = 30;
    if (IsRemoveAd()) return onResult(BrenvikText::PurchaseRemoveAdSuccess());
    double now = Engine::Current().clock.realTime;
    // A second call during a request returns without calling its `onResult`. The limit keeps a
    // request that is never answered from blocking later ones: begun at 100, it turns away a call
    // at 120 but not one at 131.
    if (restoreStartTime && now - *restoreStartTime < RestoreTimeout) return;
    if (!IAPTool::IapIsInit()) return onResult(BrenvikText::CannotConnectStore());
    // Set only after the store was found ready, so a refused attempt does not make the next one
    // wait.
    restoreStartTime = now;
    IAPTool::RestorePurchases([this, onResult](const List<Text>& productIds) {
        // Cleared before the answer is given, so `onResult` may itself start another restore.
        restoreStartTime.reset();
        onResult(RestoreRemoveAds(productIds));
    });
}

void BrenvikBridgeInstaller::InstallIap() {
    // IAPTool::Purchase calls this before it tells the buyer, and passes the result on to the
    // store. The groups are refreshed even when the claim fails.
    IAPTool::Instance().OnPurchaseFinish = [](const Text& productId) {
        bool isClaimed = ShopRechargeSystem::Instance().TryHandlePurchase(productId, false);
        RefreshUserGroupAfterPurchase();
        return isClaimed;
    };
    // One flag in the host's save serves all: it is written here, and read through IsRemoveAd by
    // the ads and by the restore.
    ShopRechargeSystem::Instance().OnRemoveAdPurchased = [] { GetStorage<StorageCurrency>().RemoveAd = true; };
    AdvertiseModel::Instance().IsRemoveAdProvider = IsRemoveAd;
    GamePlayBridge::Instance().RestorePurchases = [](Function<void(const Text&)> onResult) {
        Instance().RestorePurchases(onResult);
    };
}

}  // namespace second_game
