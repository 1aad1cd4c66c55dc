// Names every atlas line that points nowhere, and every table row whose sprite is missing.
#include <gmock/gmock.h>

#include <pugixml.hpp>

#include "engine/base/json.h"
#include "engine/draw/atlas.h"
#include "game/assets/resources_manager.h"
#include "tests/support/test_game.h"

namespace assets::table_sprites_test {

// Says which columns of a table name sprites of one atlas. With the document
// Cooking/WorldConfig/world and the table world1, the rows are the member world1 of
// Configs/Cooking/WorldConfig/world.
struct SpriteColumns {
    const char* atlas;
    const char* document;  // below Configs/
    const char* table;     // its member; empty when the document is the table
    std::vector<const char*> columns;
};

// Atlases and documents may occur more than once, since a line covers one pair of atlas and table:
// the rows of world1 name sprites in LoadingAtlas, MapUIAtlas and UIRewardAtlas. A column is
// checked only if it is listed here, so a new one that names sprites needs an entry.
const SpriteColumns AllSpriteColumns[] = {
    {"BeginnerSignInAtlas", "GlobalAndDecoration/beginnersignin", "", {"icon"}},
    {"AreaIconAtlas", "GlobalAndDecoration/activityareastage", "", {"stageIcon"}},
    {"AreaIconAtlas", "GlobalAndDecoration/areas", "", {"icon"}},
    {"AreaIconAtlas", "GlobalAndDecoration/festivaltheme", "", {"icon"}},
    {"DressUI", "GlobalAndDecoration/bodyslotconfig", "", {"iconName"}},
    {"ModelView", "GlobalAndDecoration/model", "", {"modelIcon", "shadowIcon"}},
    {"ModelView", "GlobalAndDecoration/theme", "", {"collectRewardIcon"}},
    {"UIPremiumDecoration", "GlobalAndDecoration/special", "", {"icon"}},
    {"BuildingIconAtlas", "GlobalAndDecoration/item", "", {"buildingIcon"}},
    {"CommonGameAtlas", "GlobalAndDecoration/globalitem", "", {"pic_res", "pic_res_big", "pic_res_special"}},
    {"HeadIconAtlas", "GlobalAndDecoration/playerhead", "", {"Icon"}},
    {"LoadingAtlas", "GlobalAndDecoration/loadingtransitionconfig", "", {"outFrame", "innerFrame"}},
    {"LoadingAtlas", "Cooking/WorldConfig/world", "world1", {"LoadingPic"}},
    {"LuckyBundleAtlas", "GlobalAndDecoration/luckybundleshopconfig", "", {"icon"}},
    {"Map1Atlas", "Cooking/Map1Config/upgrade", "", {"Image"}},
    {"Map2Atlas", "Cooking/Map2Config/upgrade", "", {"Image"}},
    {"Map3Atlas", "Cooking/Map3Config/upgrade", "", {"Image"}},
    {"Map4Atlas", "Cooking/Map4Config/upgrade", "", {"Image"}},
    {"Map5Atlas", "Cooking/Map5Config/upgrade", "", {"Image"}},
    {"MapUIAtlas", "Cooking/WorldConfig/world", "world1", {"MapIcon", "MapIconLock"}},
    {"SpecialOfferAtlas", "GlobalAndDecoration/specialsaleconfig", "", {"icon"}},
    {"SpecialOfferAtlas", "GlobalAndDecoration/starterpack", "", {"icon"}},
    {"UIDailyBonusAtlas", "GlobalAndDecoration/dailybonus", "", {"image"}},
    {"UIIconAllAtlas", "Cooking/WorldConfig/world", "worlds", {"LevelTopCoinImage"}},
    {"UIRestaurantListAtlas", "GlobalAndDecoration/cooking_room", "", {"BgPic", "IconPic"}},
    {"UIRewardAtlas", "Cooking/WorldConfig/world", "world1", {"MapUnlockImage"}},
    {"UIStoreAtlas", "Cooking/CommonConfig/game", "boosts", {"Image"}},
    {"UpgradeCommonAtlas", "Cooking/WorldConfig/world", "worlds", {"UpgradeCoinIconImage"}},
    {"WorldCommonAtlas", "Cooking/WorldConfig/world", "worlds", {"NewWorldEntranceBg"}},
};

// Without a table name the whole document is returned as the rows. The document has to exist,
// because its content is read without a check.
Json RowsOf(TextView document, TextView table = {}) {
    Json all = Json::Parse(Assets::Current().Load<TextAsset>(Text("Configs/") + document)->content);
    return table.empty() ? all : all[table];
}

// An empty name means that the row has no sprite, which is allowed. The lookup is a quiet one, as
// the message here already names the atlas, the sprite and the whole row.
void ExpectSprite(const char* atlas, const Text& name, const char* document, const Json& row) {
    if (name.IsEmpty()) return;
    EXPECT_TRUE(ResourcesManager::Instance().GetSpriteVariant(atlas, name, false, true))
        << atlas << " has no " << name.View() << " for " << document << " " << row.ToText().View();
}

TEST(Content, EverySpriteThatARowNamesIsInItsAtlas) {
    TestGame game;
    for (const auto& [atlas, document, table, columns] : AllSpriteColumns) {
        Json rows = RowsOf(document, table);
        for (const char* column : columns) {
            // Guards the check itself: if a column were renamed in the table, its names would come
            // out empty and pass unnoticed. At least one row has to have the column, so an empty
            // table fails too.
            EXPECT_TRUE(std::ranges::any_of(rows, [&](const Json& row) { return !row[column].IsNone(); }))
                << document << " has no column " << column;
            for (const Json& row : rows) ExpectSprite(atlas, row[column].AsText(), document, row);
        }
    }
    // This table holds keys and values, so the key decides whether the value is a sprite name.
    for (const Json& row : RowsOf("GlobalAndDecoration/global_config_string")) {
        Text key = row["key"].AsText();
        // A key such as loading_map_pic counts and loading_map_text does not. The two parts may
        // share their underscore, so loading_pic counts as well.
        if (key.View().starts_with("loading_") && key.View().ends_with("_pic"))
            ExpectSprite("LoadingAtlas", row["value"].AsText(), "global_config_string", row);
    }
}

TEST(Content, EveryNameInAnAtlasLeadsToADrawing) {
    TestGame game;
    for (const Text& file : Assets::Current().ListFiles("sprites/")) {
        // The folder holds drawings and other files too; only the atlas files have aliases.
        if (!file.View().ends_with(".atlas")) continue;
        pugi::xml_document index;
        index.load_string(Assets::Current().ReadFile(file)->c_str());
        // Looks up the name that the game uses, but reports the drawing it should lead to, as that
        // is the part to correct. An atlas without aliases passes, because pugixml then gives an
        // empty range.
        for (pugi::xml_node alias : index.child("atlas").children("alias"))
            EXPECT_TRUE(Assets::Current().Load<Atlas>(file)->Find(alias.attribute("name").value()))
                << file.View() << ": there is no " << alias.attribute("is").value();
    }
}

TEST(Content, AGameNameAndItsDrawingAreOneSpriteAlsoAfterUnloading) {
    TestGame game;
    Assets& all = Assets::Current();
    // The second round repeats the loads after the atlas was unloaded, when name and drawing have
    // to meet in one sprite again.
    for (int round = 0; round < 2; ++round) {
        Ref<Sprite> named = all.Load<Sprite>("CommonGameAtlas/icon_checked2");
        ASSERT_TRUE(named);
        // Compares the sprites themselves, not their looks: the alias must not produce a second
        // object for the same drawing.
        EXPECT_EQ(named, all.Load<Sprite>("icons/check_mark"));
        all.Unload(all.Load<Atlas>("sprites/icons"));
    }
    // The alias leads back to itself: "a" in the atlas ring is ring/a, which is "a" in the atlas
    // ring again. The search has to end with nothing instead of going round for ever.
    game.assets.Put("sprites/ring.atlas", R"(<atlas><alias name="a" is="ring/a"/></atlas>)");
    EXPECT_FALSE(all.Load<Sprite>("ring/a"));
}

}  // namespace assets::table_sprites_test
