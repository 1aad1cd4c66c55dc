/*
 * Checks that four event windows show a dollar price while the store cannot start, and change to
 * the store's own text once it does. The same open window is read before and after the start, by
 * searching the labels of all UI windows for a currency text.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "engine/ui/label.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_type.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_store.h"

namespace events::event_prices_test {

bool IsAnyPriceIn(TextView currency) {
    for (const auto& [type, window] : UIManager::Instance().AllUIWindows())
        for (Ref<Label> label : window->node->AllBelow<Label>())
            if (Contains(label->text->View(), currency)) return true;
    return false;
}

TEST(AnEventsOpenWindow, TakesItsPricesFromThePlatformsStoreOnceThatHasStarted) {
    for (auto kind : {EActivityType::OPS_EVENT_TYPE_STEP_BUNDLE, EActivityType::OPS_EVENT_TYPE_UPGRADE_BUNDLE,
                      EActivityType::OPS_EVENT_TYPE_CHRISTMAS_BUNDLE, EActivityType::OPS_EVENT_TYPE_DECORATION_SHOP}) {
        EventGame game(kind, {.pastLevel = PastAllEventConditions, .around = [](TestGame& around) {
                                  around.store.startFailure = StoreStartFailure::PurchasingUnavailable;
                              }});
        game.Run(2, 0.05f);
        // The window may have opened by itself, so its button is tapped when no dollar price is on
        // show yet.
        if (!IsAnyPriceIn("$"))
            game.Tap(home::UIWorldMainController::Opened()->ActivityButtonListController->ButtonOf(kind)->Path());
        EXPECT_TRUE(IsAnyPriceIn("$")) << NameOf(kind).View();
        for (const TableShop& row : GameConfigManager::Instance().ShopConfigs)
            game.store.texts[row.product_id] = {"6,49 €", "", "", "EUR", 6.49};
        // The euro texts are in place before the failure is lifted, so the store has them when it
        // starts.
        game.store.startFailure.reset();
        game.Run(6, 0.1f);
        EXPECT_TRUE(IsAnyPriceIn("6,49 €") && !IsAnyPriceIn("$")) << NameOf(kind).View();
    }
}

}  // namespace events::event_prices_test
