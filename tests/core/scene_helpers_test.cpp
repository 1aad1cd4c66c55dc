/*
 * Checks small helpers for scenes: searching and moving nodes, followers, components that are
 * replaced, animations, mesh handles, angles, text files and time spans. The scene tests build a
 * few nodes by hand, tick the game where the work is done per frame, and then look at the nodes.
 * The angles and spans are plain calculations and need no game.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/motion/figure.h"
#include "game/core/scene/code_gen_view.h"
#include "game/core/scene/hierarchy.h"
#include "game/core/spare/component_bridge.h"
#include "game/core/spare/followers.h"
#include "game/core/spare/mesh_editor.h"
#include "game/core/spare/my_help.h"
#include "game/core/spare/skeleton_animation_change.h"
#include "tests/support/test_game.h"

namespace core::scene_helpers_test {

TEST(Hierarchy, WalksGoDepthFirstAndLeaveOutTheRoot) {
    TestGame game;
    Ref<Node> root = Node::Create("Dish");
    Ref<Node> deep = Node::Create("Dish", Node::Create("Tray", root));
    Ref<Node> deeper = Node::Create("Dish", deep), late = Node::Create("Dish", root);

    // The late node is nearer to the root, but the walk goes down through the tray first and so
    // meets deep before it. The root has the same name and must not be found.
    EXPECT_EQ(CommonUtils::FindTransform(root, "Dish"), deep);
    List<Ref<Node>> found;
    SceneObjectVisitor::FindChildren(root, "Dish", found);
    EXPECT_EQ(found, (List{deep, deeper, late}));
}

TEST(Hierarchy, AMovedNodeKeepsItsWorldPlaceItsLocalPlaceOrNeither) {
    TestGame game;
    Ref<Node> shelf = Node::Create("Shelf"), cup = Node::Create("Cup");
    shelf->SetLocalPosition({10, 0});
    cup->SetLocalPosition({3, 0});

    CommonUtils::AddChildTo(nullptr, cup);
    // Without a parent the cup stands at 3 in the world. Keeping that place under a shelf at 10
    // makes its local place 3 - 10 = -7.
    TransformExtension::ChangeParent(cup, shelf, false);
    EXPECT_EQ(cup->LocalPosition(), Vec3(-7, 0));
    // Here false keeps the local place: the tray stands at the origin, so the cup moves to -7 in
    // the world.
    CommonUtils::AddChild(Node::Create("Tray"), cup, false);
    EXPECT_EQ(cup->Position(), Vec3(-7, 0));
    // Keeps neither place: the cup goes to the shelf's own origin, at 10.
    CommonUtils::AddChildTo(shelf, cup);
    EXPECT_EQ(cup->Position(), Vec3(10, 0));
}

TEST(CodeGenView, MovesItsRootOnlyWhenAskedTo) {
    TestGame game;
    Ref<Node> root = Node::Create("Bar");
    root->SetLocalPosition({5, 0});
    CodeGenView view;
    for (auto [reset, x] : {std::pair(false, 5), {true, 0}}) {
        view.FindChildren(root, reset);
        EXPECT_EQ(view.Root()->LocalPosition().x, x);
    }
}

TEST(Followers, AWatcherHidesOnceItsFollowerHasBroughtItNear) {
    TestGame game;
    Ref<Node> finger = Node::Create("Finger"), arrow = Node::Create("Arrow");
    arrow->Add<PositionFollower>()->reference = finger;
    arrow->Add<DistanceWatcher>()->reference = Node::Create("Goal");
    for (auto [distance, isShown] : {std::pair(1.5f, true), {1, false}}) {
        finger->SetPosition({distance, 0});
        // One tick has to do both jobs in order: the follower brings the arrow to the finger, then
        // the watcher measures the way to the goal at the origin. At 1.5 the arrow stays, at
        // exactly 1 it hides.
        game.Tick();
        EXPECT_EQ(arrow->IsActive(), isShown);
    }
}

class FollowerBridge : public ComponentBridge {
    COMPONENT(FollowerBridge)
    Ref<Component> AddTargetComponent() override { return node->Add<PositionFollower>(); }
};

TEST(ComponentBridge, AllOfANodeMakeWayForTheirTargets) {
    TestGame game;
    Ref<Node> node = Node::Create("Patched");
    // The node sleeps while it is put together, so that no bridge acts before both are present and
    // one is disabled.
    node->SetActive(false);
    node->Add<ComponentBridge>();
    node->Add<FollowerBridge>()->SetEnabled(false);
    node->SetActive(true);
    game.Tick();

    EXPECT_TRUE(node->IsActiveInHierarchy());
    // Both bridges have removed themselves, the disabled one too, and only the follower remains.
    // It takes over the disabled state of its bridge.
    ASSERT_EQ(node->Components().size(), 1u);
    EXPECT_FALSE(node->Get<PositionFollower>()->IsEnabled());
}

TEST(SkeletonAnimationChange, FollowsItsIndexWhereTheSkeletonHasOne) {
    TestGame game;
    Ref<Figure> figure = CreateFromTemplate("kitchen/guest", game.AddCanvas())->GetBelow<Figure>();
    Ref<SkeletonAnimationChange> change = figure->node->Add<SkeletonAnimationChange>();
    EXPECT_EQ(figure->Current()->name, "stand");
    // Index 1 is the greeting. The skeleton has no animation at -1 or 99, so the greeting goes on.
    for (int index : {1, -1, 99}) {
        change->AnimationIndex_Int = index;
        game.Tick();
        EXPECT_EQ(figure->Current()->name, "greet");
    }
}

TEST(MeshEditor, FindsTheFirstOfTheNearestHandlesAndDropsAllWhenHidden) {
    TestGame game;
    Ref<MeshEditor> editor = Node::Create("Roof")->Add<MeshEditor>();
    // The depth of 9 must not count, or no handle would lie within 5. The handles at 1 and -1 are
    // equally near, and the earlier child wins.
    for (float x : {3.0f, 1.0f, -1.0f}) Node::Create("Handle", editor->node)->SetPosition({x, 0, 9});
    EXPECT_EQ(editor->NearVertex({}, 5), editor->node->Child(1));
    // The reach is exclusive: a handle at distance 1 is not within 1.
    EXPECT_FALSE(editor->NearVertex({}, 1));

    editor->node->SetActive(false);
    // The handles go at once, without waiting for a tick.
    EXPECT_EQ(editor->node->ChildCount(), 0);
}

TEST(MyHelp, AnglesOnTheGround) {
    // The first angle is measured from the z axis towards x, and straight along z it is 360, not
    // 0. The second is measured from the x axis towards z and goes from -90 upwards, so (-1, 0,
    // -1) gives 225 instead of -135.
    const struct {
        Vec3 to;
        float fromZ, fromX;
    } cases[] = {{{1, 0, 1}, 45, 45}, {{1, 0, -1}, 135, -45}, {{-1, 0, -1}, 225, 225}, {{-1, 0, 1}, 315, 135},
                 {{1, 0, 0}, 90, 0},  {{-1, 0, 0}, 270, 180}, {{0, 0, -1}, 180, -90},  {{0, 0, 1}, 360, 90}};
    for (auto [to, fromZ, fromX] : cases) {
        EXPECT_NEAR(myHelp::GetAngleY({}, to), fromZ, 0.01f);
        EXPECT_NEAR(myHelp::GetAngle({}, to), fromX, 0.01f);
    }
}

TEST(MyHelp, FilesStayInsideTheirFolder) {
    TestGame game;
    // The file is found again under a name in lower case, and reading joins its lines without the
    // breaks.
    myHelp::CreateFile("persistent/versions", "Version.TXT", "1.\r\n2");
    EXPECT_EQ(myHelp::ReadTxt("persistent/versions/version.txt"), "1.2");
    // A name that leads out of the folder is refused with an Error instead of being written
    // elsewhere.
    EXPECT_THROW(myHelp::CreateFile("persistent/versions", "../save", "lost"), Error);

    myHelp::DelectDir("persistent/versions");
    EXPECT_THROW(myHelp::ReadTxt("persistent/versions/version.txt"), Error);
}

TEST(MyHelp, SpansCountDaysAsHoursAndDropSeconds) {
    // One day and two hours are 24 + 2 = 26 hours. Seconds are cut off, not rounded, so 59 of them
    // are still 00:00.
    EXPECT_EQ(myHelp::TimeSpanToString(DayMs + 2 * HourMs + 5 * MinuteMs), "26:05");
    EXPECT_EQ(myHelp::TimeSpanToString(59 * SecondMs), "00:00");
}

}  // namespace core::scene_helpers_test
