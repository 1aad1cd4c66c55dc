/*
 * Tests the root that the windows hang from: choosing templates by screen, preparing new windows,
 * blocking touch, keeping bubbles on the screen, the loading mask and finding atlases. A test
 * makes its own game first, as UIRoot::Instance belongs to the running one. Pictures themselves
 * are checked in one test on a small screen, and the last test covers the greying of images.
 */
#include "game/ui/ui_root.h"

#include <gtest/gtest.h>

#include "engine/draw/atlas.h"
#include "engine/ui/group.h"
#include "engine/ui/label.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/ui/spare/ui_utility.h"
#include "game/ui/ui_msg_box_controller.h"
#include "tests/support/small_screen.h"

namespace ui::ui_root_test {

TEST(UIRoot, ATabletGetsItsOwnTemplateWhereThereIsOne) {
    for (auto [screen, expected] :
         {std::pair(Vec2{2048, 1536}, "Prefabs/UI/Map_Pad"), {{1920, 1080}, "Prefabs/UI/Map"}}) {
        // Made anew for each case, since the screen's size is given when the game is built. 2048 x
        // 1536 is 4:3 and counts as a tablet, 1920 x 1080 is 16:9 and does not.
        TestGame game(screen);
        for (Text name : {"Map", "Map_Pad", "Shop"})
            game.assets.Put("Prefabs/UI/" + name + ".xml", "<template><node/></template>");
        Text path;
        // There is no Shop_Pad, so the tablet must fall back to the plain template without an
        // error.
        EXPECT_TRUE(UIRoot::Instance().LoadTemplate("Shop"));
        EXPECT_TRUE(UIRoot::Instance().LoadTemplate("Map", &path));
        EXPECT_EQ(path, expected);
        EXPECT_TRUE(game.errors.empty());
    }
}

TEST(UIRoot, ANewWindowHasItsCanvasesRaisedAndItsPlainKeysLookedUp) {
    TestGame game;
    LocaleConfigManager::Instance().LoadBakLocale();
    game.assets.Put("Prefabs/UI/Sign.xml", R"(<template><node><button name="BtnClose"/>
        <node name="Top" active="false"><Canvas order="1"/><Label text=" UI_button_no "/></node></node></template>)");
    // The template's canvas has order 1 and is raised by 10 for the first window and by 20 for the
    // next: 11, then 21. The node is inactive and its key has spaces around it, and both are dealt
    // with all the same.
    for (int order : {11, 21}) {
        auto window = UIManager::OpenWindow<UIInDevelopingController>("Sign");
        EXPECT_EQ(*window->GetItem<Canvas>("Top")->order, order);
        EXPECT_EQ(*window->GetItem<Label>("Top")->text, "No");
        window->Disappear();
    }
}

using UIRootOnScreen = SmallScreenTest;

TEST_F(UIRootOnScreen, ItsCameraDrawsTheWindows) {
    game.assets.Put("Prefabs/UI/Sign.xml", R"(<template><node fill="0"><Surface face="#FF0000"/>
        <node name="BtnClose"/></node></template>)");
    UIManager::OpenWindow<UIInDevelopingController>("Sign");
    game.Tick();
    EXPECT_EQ(At(30, 20), "900");
}

TEST(UIRoot, TouchCanBeSwitchedOffOrBlocked) {
    TestGame game;
    UIRoot& root = UIRoot::Instance();
    Ref<UIWindow> window = UIManager::OPEN_WINDOW_WITH_PATH("UIInDeveloping");
    // The window closes at a touch in the middle of the screen, which leaves the reference null.
    // Since the last call does close it, the earlier failures are due to the switch and the block.
    auto tapCloses = [&] {
        game.Tap(Vec2{667, 375});
        return !window;
    };
    root.EnableTouch(false);
    EXPECT_FALSE(tapCloses());
    root.EnableTouch(true);
    root.AddTouchBlock();
    EXPECT_FALSE(tapCloses());
    root.RemoveTouchBlock();
    EXPECT_TRUE(tapCloses());
}

TEST(UIRoot, ABubbleIsKeptOnTheScreen) {
    TestGame game;
    UIRoot& root = UIRoot::Instance();
    Ref<Node> bubble = Node::Create("Bubble", root.mRoot), safe = Node::Create("Safe", root.mRoot);
    bubble->SetSize({200, 100});
    safe->SetSize({1234, 750});
    safe->SetLocalPosition({50, 0});
    // The root is 1334 x 750 and the bubble 200 x 100, so its middle may go to 667 - 100 = 567 and
    // 375 - 50 = 325. The narrower area starts at 50 - 617 = -567, which gives -467 on the left;
    // 560 fits on the right and is not moved.
    const std::tuple<Vec2, Ref<Node>, Vec2> cases[] = {{{0, 0}, nullptr, {0, 0}},
                                                       {{600, -400}, nullptr, {567, -325}},
                                                       {{-600, 400}, safe, {-467, 325}},
                                                       {{560, 0}, safe, {560, 0}}};
    for (auto [from, area, to] : cases) {
        bubble->SetLocalPosition(from);
        // The result tells whether the bubble had to be moved.
        EXPECT_EQ(root.FitUIPos(bubble, area), from != to);
        EXPECT_NEAR(bubble->LocalPosition().x, to.x, 0.01f);
        EXPECT_NEAR(bubble->LocalPosition().y, to.y, 0.01f);
    }
}

TEST(UIRoot, TheLoadingMaskCoversTheScreenAndLiftsInAPausedGame) {
    TestGame game;
    UIRoot& root = UIRoot::Instance();
    Engine::Current().clock.timeScale = 0;
    root.CreateMaskLoading();
    root.ShowMaskLoading(1.5f);
    Ref<Node> mask = root.mRootCanvas->node->Children().back();
    // The mask is asked to stay for 1.5 s: it is opaque after 1 s and lifted after 2 s, although
    // the game's own time stands still.
    for (float alpha : {1, 0}) {
        game.Run(1, 0.1f);
        EXPECT_EQ(GroupAlpha(*mask), alpha);
    }
    EXPECT_EQ(mask->Size(), root.mRoot->Size());
    EXPECT_EQ(root.GetMaskColor().a, 0);
    EXPECT_TRUE(game.errors.empty());
}

TEST(UIRoot, AnAtlasIsFoundByItsName) {
    TestGame game;
    UIRoot& root = UIRoot::Instance();
    auto ask = [&](TextView name) {
        // Tells three outcomes apart: no callback at all, a callback with a null atlas, and one
        // with an atlas.
        std::optional<Ref<Atlas>> delivered;
        root.OnLoadAtlas(name, [&](Ref<Atlas> atlas) { delivered = atlas; });
        return delivered;
    };
    Ref<Atlas> common = ask("CommonGameAtlas").value();
    EXPECT_TRUE(common->Has("coin"));
    // For this name the callback is never called, whereas an unknown atlas is delivered as null
    // and its path reported.
    EXPECT_FALSE(ask("CommonGameAtlas.SD").has_value());
    EXPECT_FALSE(ask("Map99GameAtlas").value());
    EXPECT_NE(game.errors.at(0).View().find("cooking/Map99GameAtlas/Map99GameAtlas"), TextView::npos);
    // Once set, this answers for the name that failed before, and sprites loaded by a path through
    // that atlas get it too.
    root.AtlasOverride = [&](TextView) { return common; };
    EXPECT_EQ(ask("Map99GameAtlas").value(), common);
    EXPECT_EQ(Assets::Current().Load<Sprite>("Map99GameAtlas/coin"), common->Find("coin")) << "as a template asks";
}

TEST(UIUtility, AnImageIsGreyedAndGivenItsColoursBack) {
    TestGame game;
    Ref<Image> image = Node::Create("Hat")->Add<Image>();
    // Greying twice must do no harm, and a single call with false must take the material away
    // again.
    for (bool grey : {true, true, false}) {
        UIUtility::SetImageGray(image, grey);
        EXPECT_EQ(bool(*image->material), grey);
    }
}

}  // namespace ui::ui_root_test
