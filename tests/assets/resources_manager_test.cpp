#include "game/assets/resources_manager.h"

#include <gmock/gmock.h>

#include "engine/draw/atlas.h"
#include "tests/support/test_game.h"

namespace assets::resources_manager_test {

TEST(ResourcesManager, MissingSpritesAreLoggedUnlessThatIsUnwanted) {
    TestGame game;
    ResourcesManager& resources = ResourcesManager::Instance();
    EXPECT_TRUE(resources.GetSpriteVariant("food", "burger"));
    EXPECT_FALSE(resources.GetSpriteVariant("food", "brick", false, true));
    EXPECT_FALSE(resources.GetSpriteVariant("tools", "brick", false, true));
    EXPECT_THAT(game.log, testing::IsEmpty());

    resources.GetSpriteVariant("food", "brick");
    EXPECT_THAT(game.log.back().ToString(), testing::HasSubstr("atlas : food, sprite name : brick"));
}

}  // namespace assets::resources_manager_test
