/*
 * Checks the texts that events add to the game's own: rows are merged into one map per supported
 * language, key by key, and a lookup in a language without a text gives the English one.
 */
#include "game/config/replace_local_config_manager.h"

#include <gtest/gtest.h>

#include "game/config/config_document.h"
#include "game/config/supported_locales.h"
#include "tests/support/test_game.h"

namespace config {

TEST(EventTexts, LaterTextsWinAndEmptyOnesChangeNothing) {
    TestGame game;
    auto& manager = ReplaceLocalConfigManager::Instance();
    auto add = [&](TextView rows) { manager.AddedI18nConfigs(ConfigDocument(rows).Rows<AddedI18nConfig>()); };
    add(R"([{"key": "pie", "en": "Pie", "de": "Kuchen", "zht": "派", "it": "Torta"}])");
    // The empty German text doesn't wipe out "Kuchen", while the English one is replaced.
    add(R"([{"key": "pie", "en": "Tart", "de": ""}])");

    const auto& texts = manager.GetLocaleConfigs();
    EXPECT_EQ(texts.at("en").Get("pie"), "Tart");
    EXPECT_EQ(texts.at("de").Get("pie"), "Kuchen");
    EXPECT_EQ(texts.at("zht").Get("pie"), "派");
    // A language without texts still has its map, so at() doesn't throw.
    EXPECT_TRUE(texts.at("fr").empty());
    EXPECT_EQ(texts.size(), std::size(SupportedLocales)) << "of languages that the game doesn't speak, nothing is kept";
    EXPECT_EQ((AddedI18nConfig{.En = "Pie"}).GetI18nString("ko"), "Pie");
}

}  // namespace config
