// A game whose save has been read, for the tests of anything that is saved.
#pragma once

#include "game/save/storage_manager.h"
#include "tests/support/test_game.h"

namespace save {

struct SavedGame : TestGame {
    SavedGame() { Storage().Init(); }

    static StorageManager& Storage() { return StorageManager::Instance(); }

    void Restart() {
        TestGame::Restart();
        Storage().Init();
    }
    // The game dies without a word, and is started again.
    void Crash() {
        files.CrashNow();
        Restart();
    }
};

}  // namespace save
