/*
 * Runs the window that sells a big food during a level. Init() pauses the game, and both the close
 * button and the back action go through OnClickClose(), which resumes it before the window
 * disappears. A purchase ends the same way.
 */
#include "game/cooking/screens/big_magic_pudding_store_controller.h"

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/store/store_ui_controller.h"

namespace cooking {

void BigMagicPuddingStoreController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &BigMagicPuddingStoreController::OnClickClose);
    BindEvent(view.buy, &BigMagicPuddingStoreController::OnClickBuy);
}

void BigMagicPuddingStoreController::Init(Ref<cooking::LevelCollection> lc) {
    LevelCollection = lc;
    // Without a price the buy button is hidden, and the 0 written below is not seen.
    std::optional<int> price = GameHelper::GetBoostPriceInGame(*lc, BoostTypeEnum::BigFood);
    view.buy.node->SetActive(price.has_value());
    view.price->SetText(ToText(price.value_or(0)));
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
}

void BigMagicPuddingStoreController::OnClickBuy() {
    // When the purchase fails the store opens instead, while this window stays and the level
    // remains paused.
    if (!BuyBoostInLevel(*LevelCollection, BoostTypeEnum::BigFood)) return store::StoreUIController::Open({});
    LevelCollection->GameUICtr->RefreshFoodBoostUI();
    OnClickClose();
}

void BigMagicPuddingStoreController::OnClickClose() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameResume);
    Disappear();
}

bool BigMagicPuddingStoreController::OnBack() {
    OnClickClose();
    return true;
}

}  // namespace cooking
