/*
 * Shows the gem and coin amounts that arrive by event, and plays an animation when one grows.
 * Created registers the bar as the latest, subscribes each handler and then dispatches the saved
 * amount with a change of 0, so the first number takes the same path as later ones.
 */
#include "game/progress/bars/top_ui_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "game/ui/clicks.h"
#include "game/ui/doors.h"

namespace progress {

namespace {

struct LatestTopBar : Singleton<LatestTopBar> {
    Ref<TopUIController> bar;
};

}  // namespace

// Answers the shared slot itself, which may hold null, so callers have to check it.
Ref<TopUIController>& TopUIController::InsUi() { return LatestTopBar::Instance().bar; }

void TopUIController::Created() {
    InsUi() = this;
    view.Bind(node);
    OnClick(view.moreGems, this, &TopUIController::OnDiamondButtonClick);
    ShowCoinOfWorld();

    EventDispatcher& bus = EventDispatcher::Instance();
    // Subscribing comes before dispatching, or this bar would miss its own first event.
    bus.AddEventListener(this, &TopUIController::RefreshDiamondNumChanged);
    bus.DispatchEvent(DiamondChangedEventd(UserDataMoudule::GetRes(ResourceId::Gem), 0));
    bus.AddEventListener(this, &TopUIController::RefreshCoinNumChanged);
    bus.DispatchEvent(CoinChangedEvent(UserDataMoudule::GetRes(ResourceId::Coin), 0));
}

void TopUIController::Destroyed() {
    if (LatestTopBar* latest = LatestTopBar::Existing()) latest->bar = nullptr;
}

void TopUIController::ShowCoinOfWorld() {
    // Read once, at creation: a later change of world doesn't alter the icon of a bar that exists.
    // For a world without a row the icon stays as the view has it.
    int worldId = progress::ClientMgr::Instance().CurrWorldId;
    if (const WorldConfig* world = WorldConfigManager::Instance().GetWorldConfig(worldId))
        view.coinIcon->sprite =
            ResourcesManager::Instance().GetSpriteVariant("UIIconAllAtlas", world->LevelTopCoinImage);
}

void TopUIController::RefreshDiamondNumChanged(const DiamondChangedEventd& change) {
    // Spending and the opening event, whose change is 0, only set the text.
    if (change.ChangedNumber > 0) {
        view.gems->Play("MainUI_Top_diamond");
        AudioLogicManager::Instance().PlaySound("sfx_gain_diamond");
    }
    view.gemText->SetText(ToText(change.CurrentNumber));
}

void TopUIController::RefreshCoinNumChanged(const CoinChangedEvent& change) {
    // An event with DisEvent unset leaves both the number and the animation alone.
    if (!change.DisEvent) return;
    if (change.ChangedNumber > 0) view.coins->Play("MainUI_Top_coin");
    view.coinText->SetText(ToText(change.CurrentNumber));
}

void TopUIController::OnDiamondButtonClick() { Doors::Store({}); }

}  // namespace progress
