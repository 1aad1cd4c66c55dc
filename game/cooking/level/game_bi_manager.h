// Holds what analytics are told of the current play. The parts of the level fill it, and the score sheet sends it.
#pragma once

#include "game/core/singletons.h"
#include "game/net/messages/level_info.h"

namespace cooking {

class GameBIManager : public Singleton<GameBIManager> {
public:
    // For every button that starts a level or a retry: begins a new record, and counts the entry.
    void EnterLevel(int levelId, bool isRetry);

    net::LevelInfo LevelInfo;
};

}  // namespace cooking
