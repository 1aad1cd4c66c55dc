// The town's tables, templates and texts agree with each other, and the levels pay for all of it.
#include "engine/base/numbers.h"
#include "engine/world/sprite_renderer.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/debug_building.h"
#include "game/deco/scene/wind.h"
#include "game/ui/quality_mgr.h"
#include "tests/deco/town_game.h"

namespace deco::town_content_test {

// Farther from its row's position than this, a thing would be seen before it is loaded.
constexpr float FarthestFromItsRow = 4;

// Checks each renderer and not just the root, because a picture can lie far from the node that
// carries it. The larger of the two distances counts, so the allowed region is a square. A failed
// ASSERT leaves only this function, and the calling test goes on with its next row.
void ExpectAround(const DecoItemPosConfig* row, Ref<Node> thing) {
    ASSERT_TRUE(row && thing);
    for (Ref<Renderer> renderer : thing->AllBelow<Renderer>(true)) {
        Vec2 away = renderer->node->Position().XY() - Vec2{row->x, row->y};
        EXPECT_LT(std::max(std::abs(away.x), std::abs(away.y)), FarthestFromItsRow) << row->itemId.View();
    }
}

TEST(Content, EveryItemOfTheTownStandsWhereItsRowSaysAndCanBeTouched) {
    TownGame game;
    const DecorationConfigManager& tables = DecorationConfigManager::Instance();
    for (int worldId : {1, 2}) {
        game.Town().SwitchWorld(worldId, true);
        game.Run(5, 0.05f);
        for (const DecoItemPosConfig& row : tables.GetWorldItemConfigList(worldId))
            ExpectAround(&row, game.Town().SpawnWorldItem(game.World(), row));
        for (const DecoItemPosConfig& row : tables.GetItemPosConfigList(worldId)) {
            Ref<DecoItem> item = game.Town().GetItem(*ParseInt(row.itemId));
            ASSERT_TRUE(item) << row.itemId.View();
            // Loads and shows the item by hand, since a place normally shows just one look and the
            // others would have nothing to measure.
            item->LoadGraphic(item->Node->SceneObject());
            item->Node->SceneObject()->SetActive(true);
            item->Show(false);
            ExpectAround(&row, item->SceneObject());
            Vec2 foot = item->SceneObject()->Position().XY();
            // The area has to accept the touch as well as the item, so both are asked.
            EXPECT_TRUE(item->Node->Area().TouchTest(game.PixelAt(foot))) << item->Id;
            auto isTouchedAt = [&](float height) {
                return item->TouchTest(game.PixelAt(foot + Vec2{0, height})).result;
            };
            // A drawing may have gaps, so one hit at any of three heights above the foot is
            // enough.
            EXPECT_TRUE(std::ranges::any_of(List{0.35f, 1.0f, 1.5f}, isTouchedAt)) << item->Id;
        }
    }
    // Equal counts show that no row was dropped when the town was built and that the two worlds
    // together have as many positions as there are items.
    EXPECT_EQ(DecoWorld::ItemLib().size(), tables.ItemConfigList.size());
    EXPECT_EQ(tables.GetItemPosConfigList(1).size() + tables.GetItemPosConfigList(2).size(),
              DecoWorld::ItemLib().size());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheTown, SwaysInTheWindButNotOnWeakPhones) {
    for (auto level : {ui::QualityMgr::QualityLevel::Low, ui::QualityMgr::QualityLevel::High}) {
        TownGame game;
        Ref<Wind> wind = game.World().SceneObject()->GetBelow<Wind>(true);
        // The level is set before the wind is started by hand, so that its first frame already
        // finds it.
        ui::QualityMgr::Instance().Level = level;
        wind->SetEnabled(true);
        wind->FirstFrame();
        game.Run(3);
        int leaning = std::ranges::count_if(wind->node->AllBelow<SpriteRenderer>(), [](Ref<SpriteRenderer> picture) {
            // A picture that leans is turned, which gives its right axis a part in y; an upright
            // one has none.
            return *picture->sprite && (*picture->sprite)->name == "tree" && picture->node->ToWorld().right.y != 0;
        });
        EXPECT_EQ(leaning > 0, level == ui::QualityMgr::QualityLevel::High);
    }
}

// Adds up the keys that the levels of one restaurant give. The restaurant is the level's number
// without its last three digits, so level 1005 would belong to 1.
int KeysOfRestaurant(int mapId) {
    int keys = 0;
    for (const auto& map : MapConfigManager::Instance().MapConfigSets)
        for (const CopyConfig& level : map->CopyConfigs())
            if (level.LevelId / 1000 == mapId) keys += level.UnlockFragment;
    return keys;
}

TEST(Content, TheKeysOfEachRestaurantPayForItsArea) {
    TownGame game;
    for (const auto& [areaId, area] : DecoWorld::AreaLib()) {
        int keys = area->IsEmpty() ? 0 : KeysOfRestaurant(area->Config.mapIds.front());
        // A restaurant without keys has nothing to compare, so its area is passed over.
        if (keys > 0) EXPECT_LE(area->GetUnlockedNodeKeysCount(), keys) << areaId;
    }
}

// Who has few keys would find nothing that he can build.
TEST(Content, WhatIsFreeIsSuggestedBeforeWhatCostsSeveralKeys) {
    TownGame game;
    for (const auto& [freeId, free] : DecoWorld::NodeLib()) {
        if (free->Config.defaultOwned == 0) continue;
        // Prices of one or two keys are left out on purpose: a free place may come after those,
        // but not after a dearer one.
        for (Ref<DecoNode> other : free->Area().Nodes())
            if (other->Config.price > 2) EXPECT_LE(free->Config.suggestLevel, other->Config.suggestLevel) << freeId;
    }
}

TEST(Content, TheWholeTownCanBeBuiltFromItsBubblesWithFreeLooks) {
    TownGame game;
    for (const auto& [worldId, world] : DecoWorld::WorldLib()) {
        world->TryUnlock();
        // ShowBubble fills the list of suggestions anew in each round. Building a suggested place
        // opens others, and the loop ends when nothing more is offered.
        for (world->ShowBubble(false); !DecoWorld::SuggestNode().empty(); world->ShowBubble(false)) {
            DecoNode& node = *DecoWorld::SuggestNode().back();
            ASSERT_THAT(node.Config.itemList, testing::SizeIs(testing::AllOf(testing::Ge(1), testing::Le(8))));
            DebugBuildNode(node);
            // DebugBuildNode chooses the look by itself, and that look must cost nothing and come
            // from no event.
            EXPECT_TRUE(node.CurrentItem()->Config.price == 0 && node.CurrentItem()->Data.IsNomalItem()) << node.Id;
        }
        // A place that was never suggested would leave its world unfinished and show up here.
        EXPECT_TRUE(world->IsFinish()) << worldId;
    }
}

}  // namespace deco::town_content_test
