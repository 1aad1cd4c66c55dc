// Adds up what the game reports to analytics of coins, gems and keys, over all its runs, and holds that against what
// the player owns.
#pragma once

#include <array>

#include "engine/base/list.h"
#include "game/core/resource_id.h"

namespace launch {

class Ledger {
public:
    // In each run of the game, before it is launched.
    void Listen();
    // Answers whether anything was reported in it.
    bool EndFrame();
    // What the game reported in its last moment may not have reached the disk.
    void GameDied() { mayLackTheLatest = true; }
    // In the last frame: the next player already got his first coins there.
    void AccountDeleted();

    // Once the save is read: a sentence for each currency that doesn't add up.
    List<Text> Audit();

private:
    static constexpr ResourceId Currencies[] = {ResourceId::Coin, ResourceId::Gem, ResourceId::RedGem, ResourceId::Key,
                                                ResourceId::NewKey};
    using Sums = std::array<int64_t, std::size(Currencies)>;

    Sums sums{}, atFrameEnd{}, aFrameBefore{};
    bool mayLackTheLatest = false;
};

}  // namespace launch
