/*
 * Finds the text id for a level's difficulty mark, adds up the props used in a level, and takes
 * down the facade when its host dies.
 */
#include "game/second_game/level/play_one.h"

#include "game/second_game/config/brenvik_config.h"

namespace second_game {

int IPlayOneLevel::GetDifficultMarkTextId() const {
    const Brenvik::Global* global = BrenvikConfig::GameConfig().GlobalConfig();
    int mark = GetDifficultMark();
    // Marks count from 1 and the list from 0, so mark 2 reads entry 1. A mark outside the list, or
    // no global row, gives 0.
    return global && mark >= 1 && mark <= global->LevelDiffMarkText.size() ? global->LevelDiffMarkText[mark - 1] : 0;
}

IPlayOneHost::~IPlayOneHost() {
    // Only the host that is installed now clears the facade. An old host that dies after its
    // successor was installed leaves the new one in place.
    if (PlayOne::Host() == this) PlayOne::SetHost(nullptr);
}

int PlayOne::UseItemNum() const {
    int used = 0;
    for (const auto& [effect, counts] : Props) used += counts.used;
    return used;
}

}  // namespace second_game
