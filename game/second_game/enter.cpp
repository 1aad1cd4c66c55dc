// How the second game is tied into the rooms below it. Nothing of it is made or read before the player comes here.
#include "game/framework/start_hooks.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/bridge/bridge_installer.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/store/shop_recharge_system.h"
#include "game/second_game/views/entry_badge.h"
#include "game/store/store_ui_model.h"
#include "game/ui/home_screen.h"

namespace second_game {

void EnterFeature() {
    StartHooks::LaunchRoute.Enter([](const FsmParamDecoration& loginParam, bool wasNewInstall) {
        BrenvikEntryModel::LaunchRoute(loginParam, wasNewInstall);
    });
    HomeHooks::Instance().Opened.Add(&HomeHooks::Instance(),
                                     [] { BrenvikEntryButton::AttachTo(HomeScreen::Opened()->node); });
    BrenvikAdConfig::Install();

    StartHooks::ToStoreProductId.Enter(
        [](const Text& id, int kind) { return Brenvik::GameConfigManager::ToStoreProductId(id, kind != 0); });
    // A payment that broke off here may be taken up in the restaurants, in a run that never comes to this side.
    StoreUIModel::ExternalPurchaseHandler.Enter([](const Text& productId, bool isVerify) {
        BrenvikBridgeInstaller::InstallDelivery();
        return ShopRechargeSystem::Instance().TryHandlePurchase(productId, isVerify);
    });
}

}  // namespace second_game
