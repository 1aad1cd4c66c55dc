// A game with a save, for tests of the restaurants' tables. They are the shipped ones, but for those that a test ships.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/analytics/plugins/sdk.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/core/firebase_state.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/support/fake_services.h"
#include "tests/support/test_game.h"

namespace config {

// Brings a remote value through the steps of a real start: the service is marked as ready, the
// value is fetched and then activated. A manager sees it only at its next InitConfigs, so call
// this before loading.
inline void SetRemoteText(TestGame& game, const Text& key, const Text& text) {
    game.services.settings.values[key] = text;
    game.assets.Put("PluginsConfig.txt", EncryptDecrypt::Encrypt("{}"));  // no plugin starts the service anew
    analytics::HubHooks::StartAds.Enter({});
    FirebaseState::Instance().Initialized = true;
    (void)game.services.settings.Fetch(0);
    // Game time has to pass after the fetch and again after the activation, as both are answered
    // later and their results are dropped here.
    game.Run(0.2f);
    (void)game.services.settings.Activate();
    game.Run(0.2f);
}

// The managers outlive a test, while the game and its files are made anew for each one. A test
// therefore ships its documents first and loads afterwards.
class CookingTablesTest : public testing::Test {
protected:
    CookingTablesTest() {
        StorageManager::Instance().Init();
        // Lines written while the storage starts would otherwise count in LinesWith and in checks
        // for an empty log.
        game.log.clear();
    }

    void Ship(TextView document, TextView text) { game.assets.Put(FileOf(document), text); }
    void Lose(TextView document) { game.assets.Lose(FileOf(document)); }
    void SetRemote(const Text& key, const Text& text) { SetRemoteText(game, key, text); }
    // Rounds and worlds come before the maps, which are loaded for the worlds known by then.
    // Result brings a failure of the map loading out as an exception.
    void Load() {
        GameConfigManager::Instance().InitConfigs();
        WorldConfigManager::Instance().InitConfigs();
        MapConfigManager::Instance().InitConfigs().Result();
    }
    // Counts lines, not occurrences: a line that holds the part twice adds one.
    int LinesWith(TextView part) const {
        int count = 0;
        for (const Text& line : game.log) count += Contains(line, part);
        return count;
    }
    // This is the live save, so a test that writes to it changes what the game's functions read
    // next.
    static StorageCook& Cook() { return GetStorage<StorageCook>(); }
    static Text FileOf(TextView document) { return Format("Configs/Cooking/{0}.json", document); }

    TestGame game;
};

}  // namespace config
