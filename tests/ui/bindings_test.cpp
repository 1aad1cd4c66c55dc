/*
 * Binds views to nodes built from stub templates and checks which nodes they find and which they
 * move back to the origin. StubOf takes the path from the view type itself, so a test names only
 * the view.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "game/avatar/dress/dress_views.h"
#include "game/ui/bindings/award_views.h"
#include "game/ui/bindings/bound_scroll_view.h"
#include "tests/support/test_game.h"

// No window of the game has these views. Here they are compiled, and so the content check binds them to their
// templates.
#include "game/ui/bindings/gallery_card_views.h"
#include "game/ui/bindings/gallery_event_views.h"
#include "game/ui/bindings/gallery_spin_views.h"
#include "game/ui/bindings/gallery_views.h"
#include "game/ui/bindings/store_views.h"
#include "game/ui/bindings/thanksgiving_puzzle_views.h"

namespace ui::bindings_test {

template <class SomeView>
Ref<Node> StubOf() {
    return ReadTemplate(Assets::Current(), StubTemplate(SomeView::TemplatePath), "stub");
}

TEST(Bindings, AWindowIsPutBackToItsOriginButNotTheViewsInIt) {
    TestGame game;
    Ref<Node> window = StubOf<avatar::DressUIView>(), coins = window->Find("Root/TopUI/HomeCoinNum");
    for (Ref<Node> node : {window, coins}) node->SetLocalPosition({5, 0});
    avatar::DressUIView view;
    // Both nodes start at x = 5. With true as second argument the window goes back to 0, while the
    // coin bar, a view inside it, keeps its 5.
    EXPECT_TRUE(view.FindChildren(window, true));
    EXPECT_EQ(window->LocalPosition().x, 0);
    EXPECT_EQ(view.homeCoinNum->Root(), coins);
    EXPECT_EQ(coins->LocalPosition().x, 5);
}

TEST(Bindings, ACentredViewIsAlwaysPutBack) {
    TestGame game;
    Ref<Node> award = StubOf<PublicGetAwardView>();
    award->SetLocalPosition({5, 0});
    // The second argument is left out here, and the root is put back all the same.
    EXPECT_TRUE(PublicGetAwardView().FindChildren(award));
    EXPECT_EQ(award->LocalPosition().x, 0);
}

TEST(Bindings, AScrollViewsPartsAreFoundByTheirNames) {
    TestGame game;
    Ref<Node> window = ReadTemplate(Assets::Current(), "<template><node><list/></node></template>", "a list");
    // The list registers with its view through this, and so Bind reaches it. It is given the name
    // "List" alone and finds Viewport and Content below that node by itself.
    struct : View {
        BoundScrollView list{this, "List"};
    } view;
    view.Bind(window);
    EXPECT_EQ(view.list.viewport.node, window->Find("List/Viewport"));
    EXPECT_EQ(view.list.content.node, window->Find("List/Viewport/Content"));
}

}  // namespace ui::bindings_test
