/*
 * Checks UI helpers that choose what a player sees or opens, along with hiding the world and
 * showing the memory inspector. Each test builds its own game, calls a static or singleton entry
 * point, and reads the outcome from nodes, labels, the fake device or the log.
 */
#include "game/ui/global.h"

#include <gmock/gmock.h>

#include "engine/ui/rich_label.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/debug/inspector/in_game_mem_inspector.h"
#include "game/deco/deco_manager.h"
#include "game/deco/scene_root.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace ui::global_test {

TEST(Global, ShowsTheChildThatSuitsTheScreen) {
    TestGame game;
    Ref<Node> window = Node::Create("Window"), pad = Node::Create("Pad", window), phone = Node::Create("Phone", window);
    // The second size swaps the roles, so the child hidden in the first round must be switched on
    // again.
    for (auto [size, shown, hidden] : {std::tuple(Vec2{1536, 2048}, pad, phone), {{1080, 2340}, phone, pad}}) {
        Display::Current().Report(size);
        EXPECT_EQ(ui::Global::GetParObjByPlatform(window, "Pad", "Phone"), shown);
        EXPECT_TRUE(shown->IsActive());
        EXPECT_FALSE(hidden->IsActive());
    }
}

TEST(Global, OpensTheStorePageOnlyWhereOneIsSet) {
    TestGame game;
    ui::Global::OpenAppStore();
    EXPECT_EQ(game.device.openedAddresses, List<Text>{"https://example.com/store/android"});

    game.assets.Put("Configs/GlobalAndDecoration/global_config_string.json", "[]");
    // The emptied config is picked up by restarting. The device keeps its list, so a size of 1
    // means no second page was opened.
    game.Restart();
    ui::Global::OpenAppStore();
    EXPECT_EQ(game.device.openedAddresses.size(), 1);
    EXPECT_EQ(game.log.back(), "google play store url is empty.");
}

TEST(Global, TakesWhatPlainLabelsSayForTheirKeys) {
    RunningGame game;
    Ref<Node> window = Node::Create("Window");
    Ref<Label> plain = Node::Create("Plain", window)->Add<Label>(),
               rich = Node::Create("Rich", window)->Add<RichLabel>();
    // The plain label must become OK despite the spaces around its key and its inactive node; the
    // rich one keeps its text unchanged.
    for (Ref<Label> label : {plain, rich}) label->text = " UI_button_ok ";
    plain->node->SetActive(false);
    ui::Global::SetLocal(window);
    EXPECT_EQ(*plain->text, "OK");
    EXPECT_EQ(*rich->text, " UI_button_ok ");
}

TEST(SceneRoot, HidesTheWorldIfThereIsOne) {
    RunningGame game;
    // No world is set yet, so this call has nothing to hide and must simply return.
    deco::SceneRoot::Instance().Show(false);
    deco::DecoWorld world({.id = 1, .areaIds = {}});
    world.Graphic.sceneObject = Node::Create("World");
    MyMain::myGame().DecorationMgr->CurrentWorld = &world;
    deco::SceneRoot::Instance().Show(false);
    EXPECT_FALSE(world.SceneObject()->IsActive());
}

TEST(InGameMemInspector, HasOneViewWhileItIsOn) {
    TestGame game;
    // Asking twice for the same state must neither add a second view nor fail over a missing one.
    for (bool on : {true, true, false, false, true}) {
        debug::InGameMemInspector::SetOn(on);
        EXPECT_EQ(SceneObjectFactory::GetDefaultRoot()->ChildCount(), on ? 1 : 0);
    }
}

}  // namespace ui::global_test
