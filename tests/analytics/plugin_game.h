// A game whose hub has started the plugins of the shipped configuration, and has had their first answers.
#pragma once

#include <gtest/gtest.h>

#include "game/analytics/plugins/sdk.h"
#include "game/core/firebase_state.h"
#include "tests/support/fake_services.h"
#include "tests/support/saved_game.h"

namespace analytics {

class PluginGame : public testing::Test, public SavedGame {
protected:
    using SavedGame::Run;

    static SDK& Hub() { return SDK::GetInstance(); }
    void StartHub() {
        Hub().Initialize(false);
        FirebaseState::Instance().Initialized = true;
        Run(0.3f);
    }
};

}  // namespace analytics
