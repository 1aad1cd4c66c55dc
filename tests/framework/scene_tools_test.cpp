/*
 * Tries the helpers that clone, place, collect, wrap and repaint scene nodes, along with the
 * shuffle that depends on the frame. Each test starts a TestGame before it creates nodes, then
 * reads the outcome from transforms, materials, components or the game's log. Where an effect
 * depends on the frame, the test calls Tick between the two observations.
 */
#include <gmock/gmock.h>

#include "engine/world/mesh_renderer.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/framework/engine_extension.h"
#include "game/framework/spare/collectors.h"
#include "game/framework/spare/rect_transform_extension.h"
#include "game/framework/spare/renderer_wrapper.h"
#include "game/framework/spare/ui_scene_object_wrapper.h"
#include "tests/support/test_game.h"

namespace framework::scene_tools_test {

TEST(SceneObjectFactory, AClonesPlaceInTheWorldIsThatOfItsOriginal) {
    TestGame game;
    Ref<Node> cup = SceneObjectFactory::Create("Cup"), shelf = Node::Create("Shelf");
    cup->SetLocalPosition({3, 4});
    shelf->SetLocalPosition({10, 0});
    EXPECT_EQ(SceneObjectFactory::Clone(cup)->Parent(), game.Find("SceneObjectFactoryRoot"));
    // The clone stays at (3, 4) in the world. Under a shelf at (10, 0) its local place is
    // therefore 3 - 10 = -7 and 4 - 0 = 4.
    EXPECT_EQ(SceneObjectFactory::Clone(cup, shelf)->LocalPosition(), Vec3(-7, 4));
}

TEST(RectTransformExtension, BothKindsOfMarginLeadToTheSamePlace) {
    TestGame game;
    Ref<Node> parent = Node::Create("Window");
    parent->SetSize({300, 200});
    using enum AnchorType;
    // Places are measured from centre to centre. For LEFT_TOP, x is -150 + 10 + 50 = -90 and y is
    // 100 - 20 - 25 = 55: half the parent, less the margin, less half the box. On an axis where
    // the anchor is centred the margin has no effect, so MIDDLE stays at (0, 0).
    const std::pair<AnchorType, Vec3> cases[] = {
        {LEFT_TOP, {-90, 55}},     {TOP, {0, 55}},     {RIGHT_TOP, {90, 55}},
        {LEFT, {-90, 0}},          {MIDDLE, {0, 0}},   {RIGHT, {90, 0}},
        {LEFT_BOTTOM, {-90, -55}}, {BOTTOM, {0, -55}}, {RIGHT_BOTTOM, {90, -55}}};
    for (auto [type, place] : cases)
        for (auto set : {&RectTransformExtension::SetMargin, &RectTransformExtension::SetAnchorWithMargin}) {
            Ref<Node> box = Node::Create("Box", parent);
            box->SetSize({100, 50});
            set(box, type, {10, 20});
            EXPECT_EQ(box->LocalPosition(), place) << int(type);
        }
}

TEST(Shuffles, TheFramesOwnRepeatsWithinAFrame) {
    TestGame game;
    auto shuffled = [] {
        List<int> cards{1, 2, 3, 4, 5, 6, 7, 8};
        Algorithm::ShuffleInPlace(cards);
        return cards;
    };
    // Both calls before the tick start from the same list in the same frame and must give the same
    // order. The tick is what changes it.
    List<int> first = shuffled();
    EXPECT_EQ(shuffled(), first);
    game.Tick();
    EXPECT_NE(shuffled(), first);
}

TEST(Collectors, TakeTheFirstOfANodeAndOfAName) {
    TestGame game;
    Ref<Node> body = Node::Create("Body"), hand = Node::Create("Hand", body), other = Node::Create("Hand", body);
    Ref<Renderer> first = hand->Add<MeshRenderer>();
    // A second renderer on the same node, which the collector must leave out. The node is also
    // inactive, and its first renderer must be found all the same.
    hand->Add<MeshRenderer>();
    hand->SetActive(false);

    ComponentCollector collected(body);
    EXPECT_EQ(collected.Renderers, List{first});
    EXPECT_FALSE(ComponentCollector(other).FirstRenderer);
    // Two children are called Hand, and the bone map keeps the first it was given.
    EXPECT_EQ(BoneMap(collected.Transforms).GetBone("Hand"), hand);
    EXPECT_EQ(game.log.size(), 1u);
}

TEST(SceneObjectWrapper, AnswersNeutrallyOnceItsNodeIsGone) {
    TestGame game;
    NodeWrapper wrapper;
    wrapper.SetScale(2);
    wrapper.Dispose();
    game.Tick();
    // A call on a wrapper whose node is gone must do nothing. The getters then answer with a zero
    // position, a scale of one and an empty mark.
    wrapper.SetPosition({1, 2, 3}, Space::World);
    EXPECT_EQ(wrapper.GetPosition(Space::World), Vec3());
    EXPECT_EQ(wrapper.GetScale(Space::Self), Vec3(1, 1, 1));
    EXPECT_EQ(wrapper.GetNameMark(), "");
}

TEST(SceneObjectWrapper, RefusesScalesAndDirectionsOfNoSize) {
    TestGame game;
    NodeWrapper parent, child;
    parent.SetScale({2, 4, 1}, Space::Self);
    parent.AttachChild(child);
    // A world scale of 2 under a parent scaled (2, 4, 1) becomes the local scale (1, 0.5, 2). The
    // next two attempts must leave that as it is: one has a zero of its own, the other would have
    // to divide by the parent's zero z.
    child.SetScale({2, 2, 2}, Space::World);
    child.SetScale({1, 0, 1}, Space::Self);
    parent.SceneObject()->SetLocalScale({2, 4, 0});
    child.SetScale({3, 3, 3}, Space::World);
    EXPECT_EQ(child.GetScale(Space::Self), Vec3(1, 0.5f, 2));

    parent.SetAngleH(-30);
    // Straight up has no horizontal part and so no heading, which leaves the angle at -30. For (3,
    // 7, 4) the height is dropped, and (3, 4) divided by its length 5 gives (0.6, 0.8).
    parent.SetRotationH({0, 5, 0});
    EXPECT_NEAR(parent.GetAngleH(), -30, 0.01f);
    parent.SetRotationH({3, 7, 4});
    EXPECT_EQ(parent.GetForward(), Vec3(0.6f, 0, 0.8f));
}

// A type of its own, because the log line checked below must contain the name of the derived
// wrapper.
struct RewardCell : UISceneObjectWrapper {
    using UISceneObjectWrapper::UISceneObjectWrapper;
};

TEST(UISceneObjectWrapper, TheLastActionIsAButtonsOnlyOneAndMissingChildrenAreLoggedOnce) {
    TestGame game;
    RewardCell cell(Node::Create("Cell"));
    Node::Create("Claim", cell.SceneObject())->Add<Button>();
    List<int> heard;
    cell.BindButton("Claim", [&] { heard.push_back(1); });
    // Binding again replaces the first action, so one click is heard once, as 2.
    cell.BindButton("Claim", [&] { heard.push_back(2); })->clicked();
    EXPECT_EQ(heard, List{2});

    EXPECT_FALSE(cell.TryGetItem<Button>("Box/Claim"));
    EXPECT_FALSE(cell.GetItem<Button>("Box/Claim"));
    ASSERT_EQ(game.log.size(), 1u);
    EXPECT_THAT(game.log[0].ToString(), testing::HasSubstr("RewardCell,  key = Box/Claim"));
}

TEST(RendererWrapper, GivesEveryPartItsMaterialBack) {
    TestGame game;
    Ref<Renderer> house = Node::Create("House")->Add<MeshRenderer>();
    std::vector own{MakeMaterial("Sprites/Default"), MakeMaterial("World/Water")};
    house->SetMaterials(own);
    // The null entry must be passed over. The house has two material slots, and both must turn
    // grey and later get their own material back in the same order.
    RendererWrapper wrapper({nullptr, house});

    Ref<Material> grey = MakeMaterial("Color/FixColor");
    wrapper.SetMaterial(grey);
    EXPECT_EQ(house->Materials(), std::vector(2, grey));
    wrapper.ResetMaterial();
    EXPECT_EQ(house->Materials(), own);
}

}  // namespace framework::scene_tools_test
