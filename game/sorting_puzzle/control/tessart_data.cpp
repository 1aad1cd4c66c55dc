/*
 * Loads the level database when it is first asked for, and answers questions on a level's theme
 * and coins from it. Both have a fallback, so callers get an answer without a database too.
 */
#include "game/sorting_puzzle/control/tessart_data.h"

#include "game/second_game/framework/res_tool.h"

namespace sorting_puzzle {

constexpr int CoinsWithoutDatabase = 10;

std::shared_ptr<const GameDatabase> TessartData::Database() {
    if (Instance().database) return Instance().database;
    Ref<TextAsset> text = ResTool::Load<TextAsset>(LevelDataPath);
    auto read = std::make_shared<GameDatabase>();
    // Kept only after a successful read, so a half-read database is never handed out.
    if (text && read->Read(text->content)) Instance().database = read;
    return Instance().database;
}

Text TessartData::Theme(int level) {
    const LevelDef* found = Database() ? Database()->Level(level) : nullptr;
    // An unknown level and one without a theme both count as "D".
    return found && !found->theme.IsNone() ? found->theme : Text("D");
}

int TessartData::WinCoins(int level) {
    // Must come first, as the economy below is read from the database.
    if (!Database()) return CoinsWithoutDatabase;
    const EconomyDef& economy = Database()->economy;
    return Theme(level) == "S" ? economy.superhard : Theme(level) == "H" ? economy.hard : economy.win;
}

}  // namespace sorting_puzzle
