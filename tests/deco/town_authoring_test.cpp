/*
 * Checks the components with which towns are laid out: depths and atlases of sprites, tile maps,
 * and figures that act in stories. Depth functions are called directly with numbers. The scene
 * tests put a small template into the assets, load it through AuthoredTown and read the nodes
 * after some time has run. Expected positions and times follow from the values in those templates,
 * so a change to one of them moves the results.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/spare/decoration_npc_component.h"
#include "game/deco/spare/decoration_property_component.h"
#include "game/deco/spare/decoration_story_executor_component.h"
#include "game/deco/spare/tile_map_component.h"
#include "tests/support/test_game.h"

namespace deco {
namespace {

using Depths = DecorationPropertyComponent;

struct AuthoredTown : TestGame {
    // Each name becomes an animation of one second in the actor skeleton. Both assets have to be
    // stored before the scene is created, because its figures refer to the actor.
    Ref<Node> Load(TextView nodes) {
        Text skeleton = "<skeleton><bone name='Body'/>";
        for (const char* name : {"Up_Walk", "Right_Walk", "Down_Idle", "Right_clap", "Down_clap"})
            skeleton = skeleton + Format("<animation name='{0}' seconds='1'/>", name);
        assets.Put("actor.xml", skeleton + "</skeleton>");
        assets.Put("scene.xml", Format("<template>{0}</template>", nodes));
        return CreateFromTemplate("scene", nullptr);
    }
};

TEST(TownDepths, FollowThePlace) {
    TestGame game;
    // The depth is the anchor's -500, plus the height above the anchor, 2.23456 - 1, plus the
    // offset 0.5. That makes -498.26544, rounded to three decimals. The point's own z of 9 plays
    // no part.
    EXPECT_FLOAT_EQ(Depths::ConvertBuildingPosition(0, {0, 1, -500}, {3, 2.23456f, 9}, 0.5f).z, -498.265f);
    EXPECT_FLOAT_EQ(Depths::ConvertSurfacePosition(102, {}, {}, 3).z, 1199.97f);
    // Rounds down, where cutting off the decimals would give 0.
    EXPECT_EQ(Depths::FloatZToIntZ(-0.0000001f), -1);
    // A difference of 0.0000005 counts as equal, while 0.00001 in the next line already decides
    // the order.
    EXPECT_EQ(Depths::CompareFloatZ(1, 1.0000005f), 0);
    EXPECT_EQ(Depths::CompareFloatZ(1, 1.00001f), -1);
    Text why;
    // Area 101 has a range, and -450 lies in it. Area 999 accepts even 5000.
    EXPECT_TRUE(Depths::CheckAreaZ(101, -450, why) && Depths::CheckAreaZ(999, 5000, why));
    EXPECT_FALSE(Depths::CheckAreaZ(101, -399, why));
    EXPECT_EQ(why, "z = -399, not in [-500, -400]");
    EXPECT_TRUE(game.errors.empty());
}

TEST(TownDepths, ChooseAndCountAtlases) {
    List<DecorationAtlasConfig> configs = {{.AreaId = 101, .MinZ = -500, .MaxZ = -460},
                                           {.AreaId = 101, .MinZ = -460, .MaxZ = -400, .Sprites = {"tree"}},
                                           {.AreaId = 102, .MinZ = -400, .MaxZ = 0, .Sprites = {"tree"}}};
    // Depths of -600 and -399 lie outside the ranges of area 101 and still get an answer. Index 1,
    // which lists the sprite, is in each result. Index 2 lists it too, but belongs to area 102.
    for (auto [z, wanted] : {std::pair{-600.0f, List<int>{0, 1}}, {-459.9f, {1}}, {-399, {1}}})
        EXPECT_EQ(Depths::CalculateAtlasNames(101, "tree", 0, configs, z), wanted) << z;

    DecorationAtlasWorld world;
    world.Surface.TileMapAtlasGroup.AtlasList.resize(3);
    world.AreaDict[1].InInitiaTileMapAtlasGroup.AtlasList.resize(3);
    DecorationAtlasGroup& group = world.AreaDict[2].SpriteRendererAtlasGroup;
    group.AtlasList.resize(4);
    // With no areas named, all of them count: 3 for the surface, 3 for area 1 and 4 for area 2.
    // The next call leaves out the surface and area 1, so 4 remain.
    EXPECT_EQ(world.CalculateAtlasCount(true, {}), 10);
    EXPECT_EQ(world.CalculateAtlasCount(false, {{1, false}, {2, true}}), 4);
    // Depth 7 is in two atlases, and the lower index wins.
    group.AtlasList[1].IntZSet = group.AtlasList[3].IntZSet = {7};
    for (auto [depth, wanted] : {std::pair{7, 1}, {8, -1}}) {
        // Starts at 0 so that the -1 for a depth that isn't found is seen to come from the call.
        int index = 0;
        EXPECT_EQ(DecorationAtlasGroup::TryFindAtlasIndex(group, depth, index), wanted >= 0);
        EXPECT_EQ(index, wanted);
    }
}

TEST(TownDepths, SortAMapAndKnowWhatShowsBeforeAnythingIsBuilt) {
    AuthoredTown game;
    // Each star stands for a renderer with a sprite. The one under Empty has no sprite and appears
    // in neither list.
    Ref<Node> map = game.Load(Replace(R"(<node name="Map"><node name="Surface" at="0 0 9">*</node><node name="Areas">
        <node name="101" at="0 0 8">*</node>
        <node name="102"><node name="Fence" at="0 0 7">*</node><node name="Empty"><SpriteRenderer/></node>
          <node name="102"><node name="5"><node name="50" at="0 0 6">*</node><node name="51" at="0 0 5">*</node></node>
        </node></node></node></node>)",
                                      "*", "<SpriteRenderer sprite='town/tree'/>"));
    DecorationConfigManager& tables = DecorationConfigManager::Instance();
    tables.nodeConfigs.emplace_back().id = 5;
    // Node 5 shows item 50 by default, so 51 is missing from the second list.
    tables.nodeConfigs[0].defaultItem = 50;
    Depths::Renderers all, defaults;
    Depths::GenerateSortSpriteRenderer(tables, *map, all, defaults);
    auto names = [](const Depths::Renderers& renderers) {
        Text line;
        for (Ref renderer : renderers) line = line + renderer->node->Name() + " ";
        return line;
    };
    // Sorted by rising z, from 5 for node 51 to 9 for the surface.
    EXPECT_EQ(names(all), "51 50 Fence 101 Surface ");
    // Besides 51, the surface and the renderer on area 101 itself are left out.
    EXPECT_EQ(names(defaults), "50 Fence ");
}

TEST(TownTiles, SnapToTheirGridAndArePaintedOnce) {
    TestGame game;
    Ref<Node> ground = Node::Create("Ground");
    Ref<TileMapComponent> tiles = ground->Add<TileMapComponent>();
    using enum TileMapCellLayout;
    // A key is the centre of the cell that holds the point, with two decimals. In the first case 0
    // 0 is a corner where diamonds meet, and it goes to the upper one, centred at 0 0.5.
    const struct {
        TileMapCellLayout layout;
        Vec2 cell, point;
        const char* key;
    } cases[] = {{Isometric, {2, 1}, {0, 0}, "0.00#0.50"},
                 {Isometric, {2, 1}, {1, 0.1f}, "1.00#0.00"},
                 {Isometric, {2, 2}, {0.5f, 0}, "1.00#0.00"},
                 {Isometric, {2, 2}, {-1.1f, -0.8f}, "-1.00#0.00"},
                 {Rectangle, {1, 1}, {-0.2f, 0.7f}, "-0.50#0.50"}};
    for (auto [layout, cell, point, key] : cases) {
        tiles->CellLayout = layout;
        tiles->CellSize = cell;
        EXPECT_EQ(tiles->GridPositionToGridKey(tiles->WorldPositionToGridPosition(point)), key);
    }

    // The cells below rely on the last case of the loop, which leaves the map with rectangles of 1
    // by 1. Points are given in the world, but keys count from the ground, so x = 10.2 falls into
    // the cell 0.50#0.50.
    ground->SetPosition({10, 0, 4});
    Ref<Sprite> tulip = Assets::Current().Load<Sprite>("town/tulip"),
                tree = Assets::Current().Load<Sprite>("town/tree");
    tiles->AddCell({10.2f, 0.7f}, tulip);
    // Falls into the same cell as the tulip and replaces it.
    tiles->AddCell({10.8f, 0.1f}, tree);
    tiles->AddCell({11.1f, 0.1f}, tree);
    // Another point of the cell that was painted at 11.1 0.1, so that tree is taken away again and
    // one cell is left.
    tiles->RemoveCell({11.9f, 0.9f});
    tiles->ShowPreviewCell({12.1f, 0}, tulip);
    // The preview snaps to the grid like a cell, but lies at z = -1 and is not among the cells of
    // the copy.
    EXPECT_EQ(ground->Find("previewCell")->Position(), Vec3(12.5f, 0.5f, -1));
    EXPECT_EQ(ground->Find("cell")->Position(), Vec3(10.5f, 0.5f, 4));
    Ref<TileMapComponent> copy = ground->Copy()->Get<TileMapComponent>();
    ASSERT_EQ(copy->Cells().size(), 1);
    EXPECT_EQ(copy->Cells()[0].gridKey + " " + copy->Cells()[0].spriteName, "0.50#0.50 tree");
}

// Mia walks to 2 0, idles for a second and goes on to 5 5. The camera begins at 1 1 and then moves
// to 4 1 in two seconds. The anchor's y and z are the base for her depth.
constexpr const char* AuthoredStory = R"(<node name="Content">
    <node name="Areas"><node name="100"><node name="BaseAnchor" at="0 -1 -700"/></node></node>
    <node name="Camera" tag="MainCamera" at="0 0 -10"><Camera/></node>
    <node name="Stories"><node name="One">
      <node name="Path">
        <node name="NpcPath">
          <node/><node at="2 0"/><node><DecorationStoryAction type="Idle" direction="Down" seconds="1"/></node>
          <node at="5 5"><DecorationStoryAction type="Fly" seconds="0"/></node>
        </node>
        <node name="CameraPath">
          <node at="1 1"><DecorationStoryCameraAction seconds="9" size="3"/></node>
          <node at="4 1"><DecorationStoryCameraAction type="Move" seconds="2"/></node>
        </node>
      </node>
      <node name="Mia"><Figure skeleton="actor"/><DecorationStoryExecutorComponent path="/Stories/One/Path"
        figure="."/></node>
    </node></node></node>)";

TEST(TownStory, LeadsFigureAndCameraAndHoldsForJoy) {
    AuthoredTown game;
    Ref<Node> town = game.Load(AuthoredStory);
    Ref<Node> mia = town->Find("Stories/One/Mia"), camera = town->Find("Camera");
    Ref story = mia->Get<DecorationStoryExecutorComponent>();
    int ends = 0;
    story->SetData(*town->Find("Areas/100"), story->Data(), camera->Get<Camera>(), [&] { ++ends; });
    game.Run(2);
    // After the second of waiting she has walked for one more, at one unit a second.
    EXPECT_NEAR(mia->Position().x, 1, 0.1) << "she has waited a second for the camera";
    // Halfway through the move of two seconds, from 1 to 4. The 9 seconds of the first camera node
    // don't hold it back.
    EXPECT_NEAR(camera->Position().x, 2.5, 0.2);
    // The anchor's -700 plus her height of 1 above its y of -1. At the end, at y = 5, the same sum
    // gives -694.
    EXPECT_EQ(mia->Position().z, -699);

    story->InsertHappyAnimation("clap", 2);
    game.Run(1.9f);
    // The clap holds her where she was and keeps the direction in which she walked.
    EXPECT_NEAR(mia->Position().x, 1, 0.1);
    EXPECT_EQ(story->Skeleton->Current()->name, "Right_clap");
    game.Run(1.5f);
    // The clap ended after 2 of these 3.4 seconds. One more took her to 2 0, and the rest falls
    // into the idle second.
    EXPECT_EQ(story->Skeleton->Current()->name, "Down_Idle");
    EXPECT_EQ(ends, 0);
    // Puts her at the end of her path at once. The callback is counted after the next second and
    // has come exactly once.
    story->QuickEnd();
    EXPECT_EQ(mia->Position(), Vec3(5, 5, -694));
    game.Run(1);
    EXPECT_EQ(ends, 1);
    // The camera ends on its last point and keeps its own z of -10.
    EXPECT_EQ(camera->Position(), Vec3(4, 1, -10));
    EXPECT_EQ(*camera->Get<Camera>()->halfHeight, 3);
}

TEST(TownStory, AFigureFacesItsWayTakesItsPropsAndReturnsFromJoy) {
    AuthoredTown game;
    Ref<Node> cast = game.Load(R"(<node>
        <node name="Flat"><Figure skeleton="actor"/><DecorationNpcComponent happy="clap" happySeconds="1"/></node>
        <node name="Model"><DecorationNpcComponent/><node name="SaoBa"/><node name="shouji_01"/>
          <node name="Body"><Animator><state name="walk"/><state name="phoning"/></Animator></node></node></node>)");
    using enum DecorationWalkDirection;
    // Bearings run clockwise from up in sectors of 45 degrees, and a border belongs to the sector
    // that follows: 22.5 is already RightUp, and 337.5 is Up again.
    for (auto [bearing, wanted] : {std::pair{22.5f, RightUp}, {163.3f, Down}, {270, Left}, {337.5f, Up}})
        EXPECT_EQ(DirectionOfBearing(bearing), wanted);

    Ref flat = cast->Find("Flat")->Get<DecorationNpcComponent>();
    flat->SetWalkPosition({1, 0});
    flat->BeHappy(5);
    // Looks at 1.9, 2.1 and 3.2 seconds. The clap starts between the first two and, being one
    // second long, is over by the third.
    for (auto [seconds, playing] : {std::pair{1.9f, "Right_Walk"}, {0.2f, "Right_clap"}, {1.1f, "Right_Walk"}}) {
        game.Run(seconds);
        EXPECT_EQ(flat->node->Get<Figure>()->Current()->name, playing);
    }

    Ref model = cast->Find("Model")->Get<DecorationNpcComponent>();
    model->PlayAnimationWithAngle("phoning", 350, true, 1, true);
    // The animation decides which prop is shown: phoning brings out shouji_01 and leaves SaoBa
    // hidden.
    EXPECT_TRUE(model->node->Find("shouji_01")->IsActive() && !model->node->Find("SaoBa")->IsActive());
    model->SetWalkPosition({1, 1});
    game.Tick(0.05f);
    // The way to 1 1 has a bearing of 45. From 350 over 0 that is a turn of 55 degrees, and half
    // of it, 27.5, leads to 17.5.
    EXPECT_NEAR(model->node->Euler().y, 17.5, 0.1) << "by the short way";
    // Walking ends the phoning, so its prop is put away.
    EXPECT_FALSE(model->node->Find("shouji_01")->IsActive());
}

}  // namespace
}  // namespace deco
