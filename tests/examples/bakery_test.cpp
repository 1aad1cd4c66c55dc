// An example to copy: the model is tested without a scene, the window by tapping it.
#include <gtest/gtest.h>

#include "engine/base/json.h"
#include "game/ui/ui_manager.h"
#include "tests/examples/bakery_window.h"
#include "tests/support/test_game.h"

namespace examples {

// The save is declared before the bakery because the bakery keeps a reference to it.
class BakeryTest : public testing::Test {
protected:
    TestGame game;
    StorageBakery save = FromJson<StorageBakery>(R"({"stock":1,"coins":990})");
    Bakery bakery{FromJson<PastryRow>(R"({"price":30,"serveMs":500})"), save};

    // Works only while the window is open, as the path starts from its node.
    static Text InWindow(TextView path) {
        return ui::UIManager::GetOpenedWindow<BakeryWindow>()->node->Path() + "/" + path;
    }
};

TEST_F(BakeryTest, OneGuestIsServedAtATimeAndTheSaleIsSaved) {
    uint64_t savedVersion = saveChanges.version;
    // Stock is still 1 during the first sale; isServing is what turns the second away with 0.
    Task<int> first = bakery.Sell(), second = bakery.Sell();
    game.Run(1);
    EXPECT_EQ(first.Result(), 30);
    EXPECT_EQ(second.Result(), 0);
    EXPECT_EQ(ToJson(save), R"({"stock":0,"coins":1020})");
    EXPECT_GT(saveChanges.version, savedVersion);
}

TEST_F(BakeryTest, ATapSellsAndTheWindowShowsIt) {
    BakeryWindow::Open(&bakery);
    game.Run(0.5f);
    game.Tap(InWindow("Root/Sell"));
    // One second is past the 500 ms of serving but within the 0.8 seconds that the earned label
    // stays up.
    game.Run(1);
    EXPECT_EQ(game.TextOf(InWindow("Root/Coins/Text")), "1,020");
    EXPECT_EQ(game.TextOf(InWindow("Root/Earned")), "+30");
    EXPECT_FALSE(game.Find(InWindow("Root/Sell"))->Get<Button>()->IsUsable());
    EXPECT_TRUE(game.errors.empty());
}

TEST_F(BakeryTest, TheGuestPaysThoughTheWindowHasClosed) {
    BakeryWindow::Open(&bakery);
    game.Run(0.5f);
    game.Tap(InWindow("Root/Sell"));
    // Closes the window before serving is done. That ends the window's routine, but not the sale
    // it was waiting for.
    game.Tap(InWindow("Root/CloseButton"));
    game.Run(1);
    EXPECT_FALSE(ui::UIManager::GetOpenedWindow<BakeryWindow>());
    EXPECT_EQ(bakery.Coins(), 1020);
    EXPECT_TRUE(game.errors.empty());
}

}  // namespace examples
