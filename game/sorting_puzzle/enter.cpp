// How the sorting puzzle is tied into the second game. Its state is registered with the others, in launch.
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/puzzle_hooks.h"
#include "game/sorting_puzzle/control/play_one_host.h"
#include "game/sorting_puzzle/control/tessart_data.h"

namespace sorting_puzzle {

void EnterFeature() {
    PuzzleHooks::Theme.Enter(&TessartData::Theme);
    PuzzleHooks::DifficultyMark.Enter(&TessartData::DifficultyMark);
    PuzzleHooks::ItemName.Enter(&TessartBi::ItemName);
    PuzzleHooks::BoosterIcon.Enter([](int itemId) {
        std::optional<BoosterKind> kind = TessartBoosters::TryKindOfItem(itemId);
        return kind ? ResTool::GetSprite(TessartBoosters::IconAtlas, TessartBoosters::IconName(*kind)) : nullptr;
    });
    PuzzleHooks::ChargeAbandonedLevelOnce.Enter(&TessartPlayOneHost::ChargeAbandonedLevelOnce);
}

}  // namespace sorting_puzzle
