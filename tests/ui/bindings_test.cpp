#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/ui/bindings/dress_up_views.h"
#include "game/ui/bindings/win_streak_views.h"
#include "tests/support/test_game.h"

namespace ui::bindings_test {

template <class SomeView>
Ref<Node> StubOf() {
    return ReadTemplate(Assets::Current(), StubTemplate(SomeView::TemplatePath), "stub");
}

TEST(Bindings, AWindowIsPutBackToItsOriginButNotTheViewsInIt) {
    TestGame game;
    Ref<Node> window = StubOf<DressUIView>(), coins = window->Find("Root/TopUI/HomeCoinNum");
    for (Ref<Node> node : {window, coins}) node->SetLocalPosition({5, 0});
    DressUIView view;
    EXPECT_TRUE(view.FindChildren(window, true));
    EXPECT_EQ(window->LocalPosition().x, 0);
    EXPECT_EQ(view.homeCoinNum->Root(), coins);
    EXPECT_EQ(coins->LocalPosition().x, 5);
}

TEST(Bindings, ACentredViewIsAlwaysPutBack) {
    TestGame game;
    Ref<Node> hat = StubOf<WinStreakLevelHatView>();
    hat->SetLocalPosition({5, 0});
    EXPECT_TRUE(WinStreakLevelHatView().FindChildren(hat));
    EXPECT_EQ(hat->LocalPosition().x, 0);
}

TEST(Bindings, AScrollViewsPartsAreFoundByTheirNames) {
    TestGame game;
    Ref<Node> window = StubOf<DressUIView>();
    DressUIView view;
    view.FindChildren(window, false);
    EXPECT_EQ(view.suitCellScrollView.viewport.node, window->Find("Root/MainUI/SuitCellScrollView/Viewport"));
    EXPECT_EQ(view.suitCellScrollView.content->Path(), view.suitCellScrollView->node->Path() + "/Viewport/Content");
}

}  // namespace ui::bindings_test
